/*
 * Shows one post with its comments and the input beneath them. `usePost` takes the post from the
 * store or looks it up, and its result selects between post, spinner and retry page. A lookup ends
 * in one of three ways: an id selects the post, undefined counts as a failure that can be retried,
 * and null means the post is gone and closes the screen.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { FlatList } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../app/hooks/useAppDispatch';
import { useRetry } from '../app/hooks/useRetry';
import { useCloseScreen } from '../app/hooks/useCloseScreen';
import { useRouteParams } from '../app/hooks/useRouteParams';
import { getCurrentEvent } from '../app/selectors';
import type { AppState } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import { setSnackbarMessage } from '../app/uiState';
import { useNavigationModalOptions } from '../components/header/useNavigationModalOptions';
import { ActivityIndicator } from '../components/icons/ActivityIndicator';
import { Container } from '../components/screen/Container';
import { ErrorBoundary } from '../components/screen/ErrorBoundary';
import { NotLoaded } from '../components/screen/NotLoaded';
import { Palette } from '../components/theme/palette';
import { KeyboardAvoider } from '../platform/screen/keyboard';
import { CommentInput } from './CommentInput';
import { CommentItem } from './CommentItem';
import { Post } from './Post';
import { getPostByObjectId } from './wallActions';
import { getPost } from './wallSelectors';

/** Tries until it has the post. Its screen closes when there is none any more. */
function usePost() {
  const { postId, named } = useRouteParams<'PostDetail'>();
  const { id: ownerId } = useSelector(getCurrentEvent);
  const [foundId, setFoundId] = useState(postId);
  const [hasFailed, setHasFailed] = useState(false);
  const post = useSelector((state: AppState) => getPost(state, foundId));
  // Outlives the post: once the store has lost it, `??` keeps the last known object id, with which
  // it can be looked up again.
  const object = useRef<string>(undefined);
  const dispatch = useAppDispatch();
  const close = useCloseScreen();
  useEffect(() => {
    object.current = post?.object ?? object.current;
  }, [post]);

  const find = useEffectEvent(async (isWanted: () => boolean) => {
    // An object id learnt from the post wins over `named` from the route. With neither there is
    // nothing to ask for, and the post counts as gone.
    const wanted = object.current ? { objectId: object.current, ownerId } : named;
    const id = wanted ? await dispatch(getPostByObjectId(wanted)) : null;
    // During the wait the screen may have closed or another try begun. A late answer must then
    // neither set state nor close anything.
    if (!isWanted()) return;
    if (id) return setFoundId(id);
    if (id === undefined) return setHasFailed(true);
    dispatch(setSnackbarMessage(translate('socialWallPostGoneMessage')));
    close();
  });
  const [tries, setTries] = useState(0);
  // A boolean in place of the post, so that a new like or comment does not run the effect below
  // again.
  const isHeld = !!post;
  const isRemoved = useSelector(
    ({ socialFeed }: AppState) => !!foundId && socialFeed.removedIds.includes(foundId),
  );
  // Looks the post up whenever it is not held. One listed in `removedIds` closes the screen
  // without a request or a message.
  useEffect(() => {
    if (isHeld) return;
    if (isRemoved) return close();
    let isOpen = true;
    void find(() => isOpen);
    return () => {
      isOpen = false;
    };
  }, [isHeld, isRemoved, close, tries]);
  // A message about the post that is open already brings what it tells of.
  const bringNews = useEffectEvent(() => {
    if (isHeld && named) void dispatch(getPostByObjectId(named));
  });
  // Runs on mount too, which refreshes a named post that is already held. One not held is left to
  // the lookup above.
  useEffect(() => bringNews(), [named]);
  const retry = () => {
    // Clearing the flag brings back the spinner; the raised count is what makes the effect run
    // again.
    setHasFailed(false);
    setTries((count) => count + 1);
  };
  useRetry(hasFailed && !isHeld, retry);
  return { post, hasFailed, retry };
}

/** A post with all its comments. */
export function PostDetail() {
  const { post, hasFailed, retry } = usePost();
  const list = useRef<FlatList<number>>(null);
  useNavigationModalOptions({ title: translate('socialWallDetailsTitle') });
  // The delay gives the new comment time to be laid out, as the scroll could otherwise stop at the
  // old end. The list may be gone by then, hence the `?.`.
  const showLast = () => setTimeout(() => list.current?.scrollToEnd(), 200);
  return (
    <Container navBarColor={Palette.WHITE} backgroundColor={Palette.WHITE}>
      {!post && (hasFailed ? <NotLoaded onRefresh={retry} /> : <ActivityIndicator />)}
      {post && (
        <KeyboardAvoider style={{ flex: 1 }}>
          <FlatList
            ref={list}
            data={post.comments}
            keyExtractor={String}
            renderItem={({ item }) => (
              <ErrorBoundary instead={null}>
                <CommentItem id={item} postId={post.id} />
              </ErrorBoundary>
            )}
            ListHeaderComponent={<Post postId={post.id} />}
            keyboardShouldPersistTaps="handled"
          />
          <CommentInput post={post} onSent={showLast} />
        </KeyboardAvoider>
      )}
    </Container>
  );
}
