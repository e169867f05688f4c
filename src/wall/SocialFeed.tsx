/*
 * Shows the open event's wall as a list that grows at its end, below a row that opens the editor.
 * One effect empties the wall state and loads the first posts whenever the event or the sign-in
 * changes. Further pages come when the list nears its end, and a full refresh serves the pull
 * gesture, the retry and the view for a failed load. All parts read the same wall state from the
 * store, so the footer, the retry and the paging go by the same loading and error flags.
 */
import { useEffect } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../app/hooks/useAppDispatch';
import { useRetry } from '../app/hooks/useRetry';
import { tellFailure } from '../app/requests/tellFailure';
import { getCurrentEvent } from '../app/selectors';
import { translate } from '../app/texts/TranslationService';
import { getIsAuthenticated } from '../auth/authState';
import { Touchable } from '../components/buttons/Touchable';
import { ActivityIndicator } from '../components/icons/ActivityIndicator';
import { ImageAssets } from '../components/images/ImageAssets';
import { useNextPage } from '../components/lists/useNextPage';
import { AvatarPersonal } from '../components/people/AvatarPersonal';
import { Container } from '../components/screen/Container';
import { ErrorBoundary } from '../components/screen/ErrorBoundary';
import { EmptyView } from '../components/screen/EmptyView';
import { NotLoaded } from '../components/screen/NotLoaded';
import { MediumText } from '../components/text/texts';
import { elevation, radii, readableColumn, spacing } from '../components/theme/layout';
import { Palette } from '../components/theme/palette';
import { PullToRefresh } from '../platform/screen/PullToRefresh';
import { toPostEditor } from './openWall';
import { Post } from './Post';
import { socialFeedApi } from './socialFeedApi';
import { loadPosts } from './wallActions';
import { getWall, selectAllPosts } from './wallSelectors';
import { resetState } from './wallState';

/** The wall is the open event's, and its reader's. */
function useWall(): void {
  const isAuthenticated = useSelector(getIsAuthenticated);
  const { id: eventId } = useSelector(getCurrentEvent);
  const dispatch = useAppDispatch();
  useEffect(() => {
    // The reset comes before loading, so posts of the previous event or reader are gone before new
    // ones are asked for.
    dispatch(resetState());
    // Without an open event there is nothing to load, and the wall stays empty.
    if (!eventId) return;
    // Reported already; who may not write can still read.
    if (isAuthenticated) socialFeedApi.registerUser({ eventId }).catch(() => undefined);
    void dispatch(loadPosts());
    // Runs on leaving the screen and also before the effect runs anew, so no posts outlive the
    // event or the sign-in they were loaded for.
    return () => void dispatch(resetState());
  }, [dispatch, eventId, isAuthenticated]);
}

function useMore(): () => void {
  const { lastPostId, postIds, loading, refreshing } = useSelector(getWall);
  const dispatch = useAppDispatch();
  return useNextPage({
    last: postIds.at(-1),
    isLoading: loading || refreshing,
    // Without a lastPostId nothing is requested and the answer is true. Otherwise the answer tells
    // whether loadPosts brought a result, so a failed page answers false.
    load: async () => !lastPostId || !!(await dispatch(loadPosts())),
  });
}

function WriteRow() {
  return (
    <View style={styles.top}>
      <Touchable onPress={() => void toPostEditor()} style={styles.write}>
        <AvatarPersonal size={40} iconName="account-circle" tintColor={Palette.BLACK_54} disabled />
        <View style={styles.box}>
          <MediumText text={translate('socialWallPostPlaceholder')} style={styles.placeholder} />
        </View>
      </Touchable>
    </View>
  );
}

/**
 * The foot of the list. The order of the checks matters: the spinner shows while loading even
 * below posts, then posts or a running refresh leave the foot empty, and what remains is an empty
 * wall, which either failed to load or has no posts.
 */
function WallEnd({ onRefresh }: { onRefresh: () => void }) {
  const { postIds, loading, refreshing, error } = useSelector(getWall);
  if (loading) return <ActivityIndicator style={styles.waiting} />;
  if (postIds.length || refreshing) return null;
  return error ? (
    <NotLoaded onRefresh={onRefresh} />
  ) : (
    <EmptyView
      imageSource={ImageAssets.noSocialFeedPosts}
      subtitle={translate('socialWallNoPosts')}
      showTapToRefresh={false}
      style={styles.empty}
    />
  );
}

/** An event's social wall. */
export function SocialFeed() {
  const postIds = useSelector(selectAllPosts);
  const { refreshing, loading, error } = useSelector(getWall);
  const dispatch = useAppDispatch();
  // Loads the wall from its start. The alert comes just when posts are on the screen, because the
  // footer shows a failure in place of an empty list.
  const refresh = async () => {
    const isLoaded = !!(await dispatch(loadPosts(true)));
    // An empty wall says it itself.
    if (!isLoaded && postIds.length) await tellFailure();
  };
  // Retrying is wanted only for a wall that failed and shows nothing. With posts on the screen, or
  // a request still running, the condition is false.
  useRetry(!!error && !loading && !refreshing && !postIds.length, () => void refresh());
  const loadMore = useMore();
  useWall();
  return (
    <Container backgroundColor={Palette.LIGHTGRAY1}>
      <WriteRow />
      <FlatList
        data={postIds}
        keyExtractor={(id) => id}
        renderItem={({ item }) => (
          <ErrorBoundary instead={null}>
            <Post postId={item} preview />
          </ErrorBoundary>
        )}
        ListFooterComponent={<WallEnd onRefresh={() => void refresh()} />}
        refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={() => void refresh()} />}
        onEndReached={loadMore}
        onEndReachedThreshold={0.3}
        contentContainerStyle={styles.list}
      />
    </Container>
  );
}

/**
 * Later siblings are drawn over earlier ones, so the zIndex of the top row keeps it above the list
 * that follows it.
 */
const styles = StyleSheet.create({
  top: { backgroundColor: Palette.WHITE, zIndex: 1, ...elevation.card },
  write: {
    ...readableColumn,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingVertical: spacing.s,
    paddingHorizontal: spacing.l,
  },
  box: {
    flex: 1,
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: spacing.l,
    borderWidth: 1,
    borderColor: Palette.GRAY1,
    borderRadius: radii.pill,
  },
  placeholder: { color: Palette.BLACK_60 },
  list: { ...readableColumn, paddingBottom: spacing.l },
  waiting: { padding: spacing.xl },
  empty: { paddingTop: 100 },
});
