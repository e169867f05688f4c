import {
  useCallback,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
  useSyncExternalStore,
  type ComponentRef,
} from 'react';
import type { ScrollView, View } from 'react-native';
import type { LongListProps } from './longListTypes';
import { RowHeights } from './rowHeights';
import { covers, DrawnSpan, joined } from './rowSpan';

const FIRST_GUESS = 61;

/** Points beyond the screen: where the user is going, and where they come from. */
const DRAWN = { ahead: 2000, behind: 400 };
/** With less than this, more rows are drawn. */
const NEEDED = { ahead: 1600, behind: 200 };
const VISIBLE = { ahead: 0, behind: 0 };

/** Safari lets the visible rows jump when those above turn out higher than guessed. */
const holdsRows = () => CSS.supports('overflow-anchor', 'auto');

const elementOf = (view: unknown) => view as HTMLElement;
const rowsIn = (list: HTMLElement) => [...list.children].slice(1, -1);

type Options = Pick<
  LongListProps<never>,
  'initialNumToRender' | 'initialIndex' | 'onEndReached' | 'onEndReachedThreshold'
>;

/** A row that stays where it is while others change. Without `top` it stands at the upper edge. */
type HeldRow = { index: number; top?: number };

/** The last rows alone would not fill the screen. */
function firstSpan(count: number, { initialIndex = 0, initialNumToRender = 20 }: Options) {
  const first = Math.max(0, Math.min(initialIndex, count - initialNumToRender));
  return { first, last: first + initialNumToRender };
}

/**
 * Virtualisation: which rows of a long list in the browser are drawn, and how much room the others
 * take.
 */
export function useDrawnRows(keys: readonly string[], options: Options) {
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const rows = useRef<ComponentRef<typeof View>>(null);
  const [heights] = useState(() => new RowHeights(FIRST_GUESS));
  const [span] = useState(() => new DrawnSpan(firstSpan(keys.length, options)));
  heights.take(keys);
  const shown = useSyncExternalStore(span.subscribe, span.get, span.get);
  const last = Math.min(shown.last, keys.length);
  const first = Math.min(shown.first, last);
  const tellEnd = useEndReached(keys, options);
  const lastTop = useRef(0);
  const held = useRef<HeldRow | null>(
    options.initialIndex ? { index: options.initialIndex } : null,
  );

  const update = useCallback(() => {
    // A layout may be told after the list has gone.
    if (!scroller.current || !rows.current) return;
    const box = elementOf(scroller.current);
    const list = elementOf(rows.current);
    const places = rowsIn(list).map((row) => row.getBoundingClientRect());
    heights.measure(
      first,
      places.map(({ height }) => height),
    );
    tellEnd(box);

    const top = box.scrollTop - list.offsetTop;
    const isUp = top < lastTop.current;
    lastTop.current = top;
    const around = ({ ahead, behind }: typeof DRAWN) =>
      heights.within(
        top - (isUp ? ahead : behind),
        top + box.clientHeight + (isUp ? behind : ahead),
      );
    const drawn = { first, last };
    if (covers(drawn, around(NEEDED))) return;
    const edge = box.getBoundingClientRect().top;
    const opening = held.current && places[held.current.index - first];
    // Until the user scrolls, the list stays where it opened.
    if (!opening || Math.abs(opening.top - edge) > 1) {
      const seen = places.findIndex(({ bottom }) => bottom > edge);
      held.current = seen < 0 ? null : { index: first + seen, top: places[seen].top };
    }
    // At first, and after a jump, the user waits for no more than they see.
    const visible = around(VISIBLE);
    span.set(covers(drawn, visible) ? around(DRAWN) : joined(drawn, visible));
  }, [first, last, heights, span, tellEnd]);

  useLayoutEffect(() => {
    const { index, top } = held.current ?? { index: -1 };
    const row = rowsIn(elementOf(rows.current))[index - first];
    const box = elementOf(scroller.current);
    if (top !== undefined) held.current = null;
    if (!row || (top !== undefined && holdsRows())) return;
    box.scrollTop += row.getBoundingClientRect().top - (top ?? box.getBoundingClientRect().top);
  }, [first, last]);

  useEffect(() => {
    const box = elementOf(scroller.current);
    box.addEventListener('scroll', update, { passive: true });
    // There may be room for more rows, once these are seen.
    let frame = requestAnimationFrame(() => (frame = requestAnimationFrame(update)));
    return () => {
      box.removeEventListener('scroll', update);
      cancelAnimationFrame(frame);
    };
  }, [update]);

  const before = heights.between(0, first);
  const after = heights.between(last, keys.length);
  return { scroller, rows, first, last, before, after, update };
}

/**
 * Infinite scroll: tells once for each set of rows that the user comes near its end, and each time
 * they come back.
 */
function useEndReached(keys: readonly string[], options: Options) {
  const { onEndReached, onEndReachedThreshold = 0.7 } = options;
  const toldOf = useRef<readonly string[]>(null);
  return useCallback(
    ({ scrollHeight, scrollTop, clientHeight }: HTMLElement) => {
      const isNear =
        scrollHeight - scrollTop - clientHeight <= onEndReachedThreshold * clientHeight;
      // The next rows may have been lost on the way.
      if (!isNear) toldOf.current = null;
      if (!isNear || !keys.length || toldOf.current === keys) return;
      toldOf.current = keys;
      onEndReached?.();
    },
    [keys, onEndReached, onEndReachedThreshold],
  );
}
