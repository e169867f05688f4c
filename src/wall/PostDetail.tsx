import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { FlatList } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../app/hooks/useAppDispatch';
import { useRouteParams } from '../app/hooks/useRouteParams';
import type { AppState } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import { useNavigationModalOptions } from '../components/header/useNavigationModalOptions';
import { ActivityIndicator } from '../components/icons/ActivityIndicator';
import { Container } from '../components/screen/Container';
import { Palette } from '../components/theme/palette';
import { KeyboardAvoider } from '../platform/screen/keyboard';
import { CommentInput } from './CommentInput';
import { CommentItem } from './CommentItem';
import { Post } from './Post';
import { getPostByObjectId } from './wallActions';
import { getPost } from './wallSelectors';

const CLOSE_DELAY = 100;

/** The post, as long as there is one: after that its screen closes. */
function usePost() {
  const { postId, named } = useRouteParams<'PostDetail'>();
  const [foundId, setFoundId] = useState<string>();
  const post = useSelector((state: AppState) => getPost(state, postId ?? foundId));
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const find = useEffectEvent(async () => named && dispatch(getPostByObjectId(named)));
  const isHeld = !!post;
  useEffect(() => {
    if (isHeld) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    let isOpen = true;
    void find().then((id) => {
      if (!isOpen) return;
      if (id) setFoundId(id);
      else timer = setTimeout(() => navigation.goBack(), CLOSE_DELAY);
    });
    return () => {
      isOpen = false;
      clearTimeout(timer);
    };
  }, [isHeld, navigation]);
  return { post, isLoading: !post && !!named };
}

/** A post with all its comments. */
export function PostDetail() {
  const { post, isLoading } = usePost();
  const list = useRef<FlatList<number>>(null);
  useNavigationModalOptions({ title: translate('socialWallDetailsTitle') });
  const showLast = () => setTimeout(() => list.current?.scrollToEnd(), 200);
  return (
    <Container navBarColor={Palette.WHITE} backgroundColor={Palette.WHITE}>
      {isLoading && <ActivityIndicator />}
      {post && (
        <KeyboardAvoider style={{ flex: 1 }}>
          <FlatList
            ref={list}
            data={post.comments}
            keyExtractor={String}
            renderItem={({ item }) => <CommentItem id={item} postId={post.id} />}
            ListHeaderComponent={<Post postId={post.id} />}
            keyboardShouldPersistTaps="handled"
          />
          <CommentInput post={post} onSent={showLast} />
        </KeyboardAvoider>
      )}
    </Container>
  );
}
