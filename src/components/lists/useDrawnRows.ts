import {
  useCallback,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
  type ComponentRef,
} from 'react';
import type { ScrollView, View } from 'react-native';
import { whenPainted } from '../../app/hooks/whenIdle';
import type { EntryInFront } from './FrontLabel';
import { RowHeights } from './rowHeights';
import { covers, joined, useDrawnSpan } from './rowSpan';

const FIRST_GUESS = 61;

/** Points beyond the screen: where the user is going, and where they come from. */
const DRAWN = { ahead: 2000, behind: 400 };
/** With less than this, more rows are drawn. */
const NEEDED = { ahead: 1600, behind: 200 };
const VISIBLE = { ahead: 0, behind: 0 };

/** Who is no farther from the newest entry of a list that begins below goes on to the next one. */
const FOLLOWS = 100;

type Options = {
  /** The first row is the lowest one, as in chats, and the list opens there. */
  isFromBelow?: boolean;
  initialNumToRender?: number;
  /** The row at which the list opens. */
  initialIndex?: number;
  onEndReached?: () => void;
  /** In visible lengths of the list. */
  onEndReachedThreshold?: number;
};

const elementOf = (view: unknown) => view as HTMLElement;

/** The last rows alone would not fill the screen. */
function firstSpan(count: number, { initialIndex = 0, initialNumToRender = 20 }: Options) {
  const first = Math.max(0, Math.min(initialIndex, count - initialNumToRender));
  return { first, last: first + initialNumToRender };
}

/**
 * Virtualises a list in the browser: only the rows near the screen are drawn, in the flow of the page,
 * between two empty boxes as high as the others. Distances count from the edge where the list begins.
 */
export function useDrawnRows(keys: readonly string[], options: Options) {
  const { isFromBelow = false, initialIndex } = options;
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const rows = useRef<ComponentRef<typeof View>>(null);
  const [heights] = useState(() => new RowHeights(FIRST_GUESS));
  const { span, first, last } = useDrawnSpan(keys.length, () => firstSpan(keys.length, options));
  heights.take(keys);
  const tellEnd = useEndReached(keys, options);
  const lastOffset = useRef(0);
  /** The first visible row stays where it is while others come and go. */
  const held = useRef(initialIndex ? { key: keys[initialIndex], start: 0 } : null);

  const startOf = (element: Element) => {
    const box = elementOf(scroller.current).getBoundingClientRect();
    const place = element.getBoundingClientRect();
    return isFromBelow ? box.bottom - place.bottom : place.top - box.top;
  };
  const drawnRows = () => {
    const drawn = [...elementOf(rows.current).children].slice(1, -1);
    return isFromBelow ? drawn.reverse() : drawn;
  };
  const toStart = () => {
    held.current = null;
    elementOf(scroller.current).scrollTop = 0;
  };

  /**
   * Notes how high the drawn rows are and which of them stays in place. Answers how far the screen is
   * from the first row, with all rows as high as is known by now.
   */
  const measure = () => {
    const places = drawnRows().map((row) => ({
      start: startOf(row),
      height: row.getBoundingClientRect().height,
    }));
    heights.measure(
      first,
      places.map(({ height }) => height),
    );
    const seen = places.findIndex(({ start, height }) => start + height > 0);
    const isAtStart =
      Math.abs(elementOf(scroller.current).scrollTop) <= (isFromBelow ? FOLLOWS : 0);
    held.current =
      seen < 0 || isAtStart ? null : { key: keys[first + seen], start: places[seen].start };
    return places.length
      ? heights.between(0, first) - places[0].start
      : -startOf(elementOf(rows.current));
  };

  const entryInFront = (): EntryInFront | undefined => {
    const drawn = drawnRows();
    const seen = drawn.findIndex((row) => startOf(row) + row.getBoundingClientRect().height > 0);
    if (seen < 0) return undefined;
    const top = startOf(drawn[seen]);
    const nextTop = top + drawn[seen].getBoundingClientRect().height;
    return { index: first + seen, top, nextTop };
  };

  /** Draws the rows that are seen, and then those that `drawsAhead` asks for. */
  const update = (drawsAhead: boolean) => {
    // The browser may tell of a change after the list has gone.
    if (!scroller.current || !rows.current) return;
    const box = elementOf(scroller.current);
    tellEnd(box);
    const offset = measure();
    const isBack = offset < lastOffset.current;
    lastOffset.current = offset;
    const around = ({ ahead, behind }: typeof DRAWN) =>
      heights.within(
        offset - (isBack ? ahead : behind),
        offset + box.clientHeight + (isBack ? behind : ahead),
      );
    const drawn = { first, last };
    // At first, and after a jump, the user waits for no more than they see.
    const visible = around(VISIBLE);
    if (!covers(drawn, visible)) span.set(joined(drawn, visible));
    else if (drawsAhead && !covers(drawn, around(NEEDED))) span.set(around(DRAWN));
  };

  const hold = useEffectEvent(() => {
    if (!held.current) return;
    const { key, start } = held.current;
    const row = drawnRows()[keys.indexOf(key) - first];
    const moved = row ? startOf(row) - start : 0;
    // Most browsers have put it back by then; Safari has not.
    if (Math.abs(moved) >= 1) elementOf(scroller.current).scrollTop += isFromBelow ? -moved : moved;
  });
  useLayoutEffect(() => hold(), [keys, first, last]);

  const newest = isFromBelow ? keys[0] : undefined;
  const follow = useEffectEvent(() => held.current ?? toStart());
  useLayoutEffect(() => {
    if (newest !== undefined) follow();
  }, [newest]);

  // Always with the rows that stand on the page now.
  const updateLatest = useEffectEvent(update);
  useEffect(() => {
    const box = elementOf(scroller.current);
    const onScroll = () => updateLatest(true);
    box.addEventListener('scroll', onScroll, { passive: true });
    // Comes before the first rows are painted: it must not draw what nobody sees yet.
    const sizes = new ResizeObserver(() => updateLatest(false));
    sizes.observe(box);
    return () => {
      box.removeEventListener('scroll', onScroll);
      sizes.disconnect();
    };
  }, []);
  useEffect(() => whenPainted(() => updateLatest(true)), [keys, first, last]);

  const before = heights.between(0, first);
  const after = heights.between(last, keys.length);
  return { scroller, rows, first, last, before, after, toStart, entryInFront };
}

/** Tells once for each set of rows that the user comes near its end, and each time they come back. */
function useEndReached(keys: readonly string[], options: Options) {
  const { onEndReached, onEndReachedThreshold = 0.7 } = options;
  const toldOf = useRef<readonly string[]>(null);
  return useCallback(
    ({ scrollHeight, scrollTop, clientHeight }: HTMLElement) => {
      const left = scrollHeight - clientHeight - Math.abs(scrollTop);
      const isNear = left <= onEndReachedThreshold * clientHeight;
      // The next rows may have been lost on the way.
      if (!isNear) toldOf.current = null;
      if (!isNear || !keys.length || toldOf.current === keys) return;
      toldOf.current = keys;
      onEndReached?.();
    },
    [keys, onEndReached, onEndReachedThreshold],
  );
}
