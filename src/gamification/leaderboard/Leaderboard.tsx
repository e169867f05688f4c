/*
 * Shows the ranking as a paged list and works out from the scroll position when to fetch more and
 * when to repeat the member's own row at the bottom. Scroll and layout events go into useSight,
 * which turns them into two flags: isNearEnd drives useNextPages, and isOwnVisible decides about
 * the pinned row. Pages come back through the Redux store, so a longer list leads to new flags,
 * and loading goes on until enough rows lie below the screen or the list is complete.
 */
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import {
  StyleSheet,
  View,
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRetry } from '../../app/hooks/useRetry';
import { translate } from '../../app/texts/TranslationService';
import { getCurrentUser } from '../../auth/authState';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { LongList } from '../../components/lists/LongList';
import { EmptyView } from '../../components/screen/EmptyView';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { CONTENT_WIDTH, elevation } from '../../components/theme/layout';
import { loadLeaderboard } from '../gamificationActions';
import { getLeaderboard, type LeaderboardEntry } from '../gamificationState';
import { defaultRowHeight, LeaderboardItem } from './LeaderboardItem';

/** Rows beyond the screen for which the next page is asked. */
const AHEAD = 10;

/** What of the list is in sight; it changes only when the answer does. */
function useSight(count: number, own: number, rowHeight: number) {
  // Kept in a ref, as the offset changes with each scroll event while a render is only needed when
  // a flag flips.
  const place = useRef({ top: 0, height: 0 });
  const [sight, setSight] = useState({ isOwnVisible: false, isNearEnd: true });
  const look = useCallback(() => {
    const { top, height } = place.current;
    // The whole row has to be in view: with rows of 72 and a height of 600, row 5 spans 360 to 432
    // and counts as visible for offsets from 0 to 360.
    const isOwnVisible = own * rowHeight >= top && (own + 1) * rowHeight <= top + height;
    // With 50 rows of 72 the mark is at 40 * 72 = 2880, so a view 600 high reaches it at an offset
    // of 2280. Ten rows or fewer put the mark at zero or below, so a short or empty list is near
    // its end from the start.
    const isNearEnd = top + height >= (count - AHEAD) * rowHeight;
    // Handing back the same object lets React skip the render.
    setSight((last) =>
      last.isOwnVisible === isOwnVisible && last.isNearEnd === isNearEnd
        ? last
        : { isOwnVisible, isNearEnd },
    );
  }, [count, own, rowHeight]);
  // A new page moves the mark without any scroll event. Without this, isNearEnd would stay true
  // and page after page would load until the next scroll.
  useEffect(look, [look]);
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    place.current.height = nativeEvent.layout.height;
    look();
  };
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    place.current.top = nativeEvent.contentOffset.y;
    look();
  };
  return { ...sight, onLayout, onScroll };
}

type LeaderboardProps = { listItemHeight?: number };

/** The event's members by points; the member's own row stays in sight once it is known. */
export function Leaderboard({ listItemHeight = defaultRowHeight() }: LeaderboardProps) {
  const { data, isComplete, error } = useSelector(getLeaderboard);
  const { items } = data;
  const { id: ownId } = useSelector(getCurrentUser);
  // Stays -1 until the member's entry is among the loaded pages, and nothing is pinned until then.
  const own = items.findIndex(({ user }) => user.id === ownId);
  const sight = useSight(items.length, own, listItemHeight);
  const loadNext = useNextPages(sight.isNearEnd);
  const entries = useMemo(() => items.map((entry, index) => ({ entry, index })), [items]);
  // Rows are computed, not measured, so the list and useSight must share listItemHeight. The
  // footer adds one row's height, so that the last entry can be scrolled clear of the pinned row.
  return (
    <View style={styles.page} onLayout={sight.onLayout}>
      {!items.length && <NoRows {...{ isComplete, error }} onReload={loadNext} />}
      {items.length > 0 && (
        <LongList
          entries={entries}
          keyOf={keyOf}
          typeOf={() => 'member'}
          renderEntry={({ entry, index }) => (
            <LeaderboardItem
              data={entry}
              height={listItemHeight}
              rankForced={index + 1}
              isCurrentUser={index === own}
            />
          )}
          onScroll={sight.onScroll}
          footer={<View style={{ height: listItemHeight }} />}
        />
      )}
      {own >= 0 && !sight.isOwnVisible && (
        <View style={styles.pinned}>
          <LeaderboardItem data={items[own]!} height={listItemHeight} isCurrentUser />
        </View>
      )}
    </View>
  );
}

type NoRowsProps = { isComplete: boolean; error: string | null; onReload: () => void };

function NoRows({ isComplete, error, onReload }: NoRowsProps) {
  // A complete list without rows is truly empty, so this goes before any error.
  if (isComplete)
    return (
      <EmptyView
        iconName="emoji-events"
        title={translate('gamificationLeaderboardEmpty')}
        showTapToRefresh={false}
      />
    );
  return error ? <NotLoaded onRefresh={onReload} /> : <ActivityIndicator />;
}

const keyOf = ({ entry }: { entry: LeaderboardEntry }) => String(entry.user.id);

/** Infinite scroll with retry: one page after the other. */
function useNextPages(isNearEnd: boolean) {
  const { loading, error, page, isComplete } = useSelector(getLeaderboard);
  const dispatch = useAppDispatch();
  useEffect(() => void dispatch(loadLeaderboard()), [dispatch]);
  // Waiting for loading to end keeps these requests one at a time; its end also sets off the next
  // page if the end is still near.
  const isWanted = !loading && isNearEnd && !isComplete;
  const loadNext = useCallback(
    () => void dispatch(loadLeaderboard({ page: page + 1 })),
    [dispatch, page],
  );
  // The cleanup drops a request that is no longer wanted, such as when loading has begun before
  // the timer fires.
  useEffect(() => {
    if (!isWanted || error) return;
    // The first load of all is under way by then.
    const timer = setTimeout(loadNext);
    return () => clearTimeout(timer);
  }, [isWanted, error, loadNext]);
  // Takes over from the timer once there is an error, so the two never ask for the same page
  // together.
  useRetry(isWanted && !!error, loadNext);
  return loadNext;
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  pinned: {
    position: 'absolute',
    bottom: 0,
    alignSelf: 'center',
    width: '100%',
    maxWidth: CONTENT_WIDTH,
    ...elevation.floating,
  },
});
