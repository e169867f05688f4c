/*
 * Draws the details of one object and chooses what stands on the screen: an exhibitor's profile
 * for a booth, a scrolling page for other objects, or a message once loading has ended without an
 * item. While loading, the container stays empty. The page works out the schedule and the poster
 * in one place and hands them down to the header and the tabs. Scroll offset, viewport height and
 * content height are kept in refs, so scrolling does not itself render the page again until more
 * rows are due.
 */
import { memo, useEffect, useMemo, useRef, useState } from 'react';
import {
  ScrollView,
  StyleSheet,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';

import { OBJECT_KIND } from '../../app/constants';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useIsIdle } from '../../app/hooks/useIsIdle';
import { whenIdle } from '../../app/hooks/whenIdle';
import { translate } from '../../app/texts/TranslationService';
import { Container } from '../../components/screen/Container';
import { EmptyView } from '../../components/screen/EmptyView';
import { readableColumn, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useHasAccess } from '../../components/useHasAccess';
import type { DetailItem } from '../../content/queries/detailItem';
import { isBooth, lockOfTab } from '../../content/queries/detailTabs';
import { GAMIFICATION } from '../../gamification/achievementTypes';
import { trackAchievementUser } from '../../gamification/gamificationActions';
import { useLiveSession } from '../../live/useLiveSession';
import { ExhibitorProfile } from '../booth/ExhibitorProfile';
import { Header } from '../headers/Header';
import { scheduleOf, type ScheduleEntry } from './itemTabs';
import { ItemTabs } from './ItemTabs';
import { PlaceContents } from './PlaceContents';
import { NO_POSTER, useItemPoster } from './useItemPoster';

type ItemDetailsProps = {
  item?: DetailItem;
  /** Without an item: it may still come. */
  isLoading: boolean;
  isGone?: boolean;
  /** Told whenever the object's name scrolls out of view, or back. */
  onNameHidden?: (isHidden: boolean) => void;
};

const { TIMESLOT, PROGRAM_ELEMENT, INSTITUTION, PLACE } = OBJECT_KIND;
/**
 * Typed wider than its two entries, so that `includes` accepts an item's kind even when it is null
 * or undefined.
 */
const SESSIONS: (string | null | undefined)[] = [TIMESLOT, PROGRAM_ELEMENT];

/** Tells the backend that the member looked at a session or an exhibitor. */
function useViewReport({ id, kind }: { id?: string; kind?: string | null }) {
  const dispatch = useAppDispatch();
  useEffect(() => {
    const { VIEW_EXHIBITOR, VIEW_SCHEDULE_ITEM } = GAMIFICATION.types;
    // Program elements and places get no type here, so looking at them reports nothing.
    const type =
      kind === INSTITUTION ? VIEW_EXHIBITOR : kind === TIMESLOT ? VIEW_SCHEDULE_ITEM : undefined;
    if (!id || !type) return undefined;
    // What `whenIdle` returns becomes the effect's cleanup, which React runs when the id or the
    // kind changes and on unmount.
    return whenIdle(() => void dispatch(trackAchievementUser(type, id)));
  }, [dispatch, id, kind]);
}

/** All about one object of the event. */
export const ItemDetails = memo(function ItemDetails(props: ItemDetailsProps) {
  const { item, isLoading, isGone, onNameHidden } = props;
  const isIdle = useIsIdle();
  // Joining waits for the first idle moment and for an item that is a session. Until then the hook
  // below still runs, as hooks must, but with an undefined id.
  const hasRoom = isIdle && !!item && SESSIONS.includes(item.kind);
  useLiveSession({ id: hasRoom ? item.id : undefined });
  useViewReport(item ?? {});
  // Both branches are keyed by the item's id: another object mounts a new page, which starts again
  // with ten rows and no measured heights.
  return (
    <Container backgroundColor={Palette.WHITE}>
      {!!item && isBooth(item) && <ExhibitorProfile key={item.id} exhibitor={item} />}
      {!!item && !isBooth(item) && <Page key={item.id} item={item} onNameHidden={onNameHidden} />}
      {!item && !isLoading && (
        <EmptyView
          title={translate(isGone ? 'itemGoneMessage' : 'screenErrorMessage')}
          showTapToRefresh={false}
        />
      )}
    </Container>
  );
});

const lengthOf = ({ items }: ScheduleEntry) => items.length;

const FIRST_ROWS = 10;
const MORE_ROWS = 6;
/** Distance to the end of the page at which a long schedule grows. */
const NEAR_END = 250;

/** Infinite scroll: long schedules grow while the end of the page is near. */
function useGrowingRows(total: number) {
  const [shownRows, setShownRows] = useState(FIRST_ROWS);
  // An infinite height marks a viewport that has not been laid out yet. It is a ref because these
  // numbers change with scrolling and are not drawn.
  const place = useRef({ offset: 0, height: Infinity, content: 0 });
  const move = (now: Partial<typeof place.current>) => {
    Object.assign(place.current, now);
    const { offset, height, content } = place.current;
    // With 2000 of content, a height of 700 and an offset of 1100, 200 remain, which is below 250,
    // so 10 rows become 16. The taller content calls `move` again, and this repeats until the end
    // is far enough away or the total is reached. For a total of 20 the count stops at 22, which
    // slicing tolerates.
    if (content - height - offset < NEAR_END && height !== Infinity)
      setShownRows((rows) => (rows < total ? rows + MORE_ROWS : rows));
  };
  return { shownRows, move };
}

type PageProps = Pick<ItemDetailsProps, 'onNameHidden'> & { item: DetailItem };

function Page({ item, onNameHidden }: PageProps) {
  const { poster, counter } = useItemPoster(item);
  // The poster shares the lock of the Resources tab. Without access the header gets the empty
  // poster and the page counter isn't mounted; the tabs get the real one, since they check the
  // lock themselves.
  const hasPoster = useHasAccess().hasAccessToGroup(lockOfTab('RESOURCES', item.objectType));
  const isIdle = useIsIdle();
  // Kept between renders so that the memoized tabs see the same array and can skip rendering.
  const schedule = useMemo(() => scheduleOf(item), [item]);
  // The longest list decides how far the rows may grow. The leading 0 covers an empty schedule,
  // for which `Math.max` would otherwise give -Infinity.
  const { shownRows, move } = useGrowingRows(Math.max(0, ...schedule.map(lengthOf)));
  const headerHeight = useRef(Infinity);
  const isNameHidden = useRef(false);

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const offset = nativeEvent.contentOffset.y;
    // Until the header is laid out its height is infinite, so the name counts as visible.
    const isHidden = offset >= headerHeight.current;
    if (isHidden !== isNameHidden.current) onNameHidden?.(isHidden);
    isNameHidden.current = isHidden;
    move({ offset });
  };
  return (
    <ScrollView
      onScroll={onScroll}
      scrollEventThrottle={16}
      onLayout={({ nativeEvent }) => move({ height: nativeEvent.layout.height })}
      onContentSizeChange={(_, content) => move({ content })}
    >
      <View onLayout={({ nativeEvent }) => (headerHeight.current = nativeEvent.layout.height)}>
        <Header data={item} posterPdf={hasPoster ? poster : NO_POSTER} />
      </View>
      {isIdle && hasPoster && counter}
      <View style={styles.column}>
        <ItemTabs item={item} schedule={schedule} poster={poster} shownRows={shownRows} />
        {item.kind === PLACE && <PlaceContents place={item} />}
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  column: {
    ...readableColumn,
    paddingBottom: spacing.xxl,
  },
});
