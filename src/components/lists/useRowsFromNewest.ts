import {
  useCallback,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
  useSyncExternalStore,
  type ComponentRef,
} from 'react';
import type { ScrollView, View } from 'react-native';

import { FAR_AWAY } from './newestListParts';
import { RowHeights } from './rowHeights';
import { covers, DrawnSpan } from './rowSpan';

const FIRST_GUESS = 60;
const FIRST_ROWS = 25;

/** Points drawn beyond the screen on either side, and how few of them do. */
const DRAWN = 1500;
const NEEDED = 800;
/** In visible heights of the list. */
const NEAR = 1;
/** Who is no farther from the newest entry goes on to the next one. */
const FOLLOWS = 100;

const elementOf = (view: unknown) => view as HTMLElement;
/** Newest first, as everywhere; on the page they stand the other way round. */
const rowsIn = (list: HTMLElement) => [...list.children].slice(1, -1).reverse();

type Held = { key: string; bottom: number };

/**
 * Virtualisation: which entries are drawn, and how much room the others take. Distances count from
 * below.
 */
export function useRowsFromNewest(keys: readonly string[], onNearOldest?: () => void) {
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const rows = useRef<ComponentRef<typeof View>>(null);
  const [heights] = useState(() => new RowHeights(FIRST_GUESS));
  const [span] = useState(() => new DrawnSpan({ first: 0, last: FIRST_ROWS }));
  const [isAway, setIsAway] = useState(false);
  heights.take(keys);
  const shown = useSyncExternalStore(span.subscribe, span.get, span.get);
  const last = Math.min(shown.last, keys.length);
  const first = Math.min(shown.first, last);
  /** The lowest visible row keeps its place, but for a user who is near the newest entry. */
  const held = useRef<Held | null>(null);
  const toldOf = useRef<readonly string[]>(null);

  const update = useCallback(() => {
    const box = elementOf(scroller.current);
    const places = rowsIn(elementOf(rows.current)).map((row) => row.getBoundingClientRect());
    heights.measure(
      first,
      places.map(({ height }) => height),
    );
    const distance = -box.scrollTop;
    const edge = box.getBoundingClientRect().bottom;
    const lowest = places.findIndex(({ top }) => top < edge);
    held.current =
      distance > FOLLOWS && lowest >= 0
        ? { key: keys[first + lowest], bottom: places[lowest].bottom }
        : null;
    setIsAway(distance > FAR_AWAY);

    const isNear = box.scrollHeight - box.clientHeight - distance <= NEAR * box.clientHeight;
    // Older ones may have been lost on the way: whoever comes back asks again.
    if (!isNear) toldOf.current = null;
    if (isNear && keys.length > 0 && toldOf.current !== keys) {
      toldOf.current = keys;
      onNearOldest?.();
    }
    const around = (reach: number) =>
      heights.within(distance - reach, distance + box.clientHeight + reach);
    if (!covers({ first, last }, around(NEEDED))) span.set(around(DRAWN));
  }, [first, last, heights, keys, onNearOldest, span]);

  useLayoutEffect(() => {
    const { key, bottom } = held.current ?? {};
    const index = key === undefined ? -1 : keys.indexOf(key);
    const row = rowsIn(elementOf(rows.current))[index - first];
    if (!row || bottom === undefined) return;
    elementOf(scroller.current).scrollTop += row.getBoundingClientRect().bottom - bottom;
  }, [keys, first, last]);

  const newest = keys[0];
  useLayoutEffect(() => {
    if (!held.current) elementOf(scroller.current).scrollTop = 0;
  }, [newest]);

  const updateLatest = useEffectEvent(update);
  useEffect(() => {
    const box = elementOf(scroller.current);
    // Chromium would move the rows once more.
    box.style.setProperty('overflow-anchor', 'none');
    const onScroll = () => updateLatest();
    box.addEventListener('scroll', onScroll, { passive: true });
    return () => box.removeEventListener('scroll', onScroll);
  }, []);
  useEffect(() => {
    const frame = requestAnimationFrame(update);
    return () => cancelAnimationFrame(frame);
  }, [update]);

  const toNewest = useCallback(() => {
    held.current = null;
    elementOf(scroller.current).scrollTop = 0;
  }, []);

  const above = heights.between(last, keys.length);
  const below = heights.between(0, first);
  return { scroller, rows, first, last, above, below, isAway, toNewest, update };
}
