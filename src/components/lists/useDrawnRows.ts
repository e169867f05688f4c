import {
  useCallback,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
  type ComponentRef,
} from 'react';
import type { ScrollView, View } from 'react-native';
import type { LongListProps } from './longListTypes';
import { RowHeights, type Span } from './rowHeights';

const FIRST_GUESS = 61;

/** Points drawn beyond the screen where the user is going, and where they come from. */
const AHEAD = 1200;
const BEHIND = 400;
/** With less than this ahead, more rows are drawn. */
const RESERVE = 800;

/** Safari lets the visible rows jump when those above turn out higher than guessed. */
const holdsRows = () => CSS.supports('overflow-anchor', 'auto');

const elementOf = (view: unknown) => view as HTMLElement;
const rowsIn = (list: HTMLElement) => [...list.children].slice(1, -1);

const within = ({ first, last }: Span, outer: Span) => first >= outer.first && last <= outer.last;

type Options = Pick<
  LongListProps<never>,
  'initialNumToRender' | 'onEndReached' | 'onEndReachedThreshold'
>;

/** Which rows of a long list in the browser are drawn, and how much room the others take. */
export function useDrawnRows(keys: readonly string[], options: Options) {
  const { initialNumToRender = 20, onEndReached, onEndReachedThreshold = 0.7 } = options;
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const rows = useRef<ComponentRef<typeof View>>(null);
  const [heights] = useState(() => new RowHeights(FIRST_GUESS));
  heights.take(keys);
  const [wanted, setWanted] = useState<Span>({ first: 0, last: initialNumToRender });
  const last = Math.min(wanted.last, keys.length);
  const first = Math.min(wanted.first, last);

  const lastTop = useRef(0);
  const endReachedWith = useRef<readonly string[]>(null);
  const held = useRef<{ index: number; top: number }>(null);

  const update = useCallback(() => {
    const box = elementOf(scroller.current);
    const list = elementOf(rows.current);
    const drawn = { first, last };
    const places = rowsIn(list).map((row) => row.getBoundingClientRect());
    heights.measure(
      drawn,
      places.map(({ height }) => height),
    );

    const toEnd = box.scrollHeight - box.scrollTop - box.clientHeight;
    const isNearEnd = keys.length > 0 && toEnd <= onEndReachedThreshold * box.clientHeight;
    if (isNearEnd && endReachedWith.current !== keys) {
      endReachedWith.current = keys;
      onEndReached?.();
    }

    const top = box.scrollTop - list.offsetTop;
    const bottom = top + box.clientHeight;
    const isUp = top < lastTop.current;
    lastTop.current = top;
    const needed = heights.within(top - (isUp ? RESERVE : 0), bottom + (isUp ? 0 : RESERVE));
    if (within(needed, drawn)) return;
    const seen = places.findIndex((place) => place.bottom > box.getBoundingClientRect().top);
    held.current = seen < 0 ? null : { index: first + seen, top: places[seen].top };
    setWanted(heights.within(top - (isUp ? AHEAD : BEHIND), bottom + (isUp ? BEHIND : AHEAD)));
  }, [first, last, keys, heights, onEndReached, onEndReachedThreshold]);

  useLayoutEffect(() => {
    const { index, top } = held.current ?? { index: -1, top: 0 };
    held.current = null;
    const row = rowsIn(elementOf(rows.current))[index - first];
    if (row && !holdsRows()) {
      elementOf(scroller.current).scrollTop += row.getBoundingClientRect().top - top;
    }
  }, [first, last]);

  // Rows may be lower than guessed, and leave room for more.
  useEffect(() => {
    const frame = requestAnimationFrame(update);
    return () => cancelAnimationFrame(frame);
  }, [update]);

  const before = heights.between(0, first);
  const after = heights.between(last, keys.length);
  return { scroller, rows, first, last, before, after, update };
}
