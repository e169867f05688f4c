import { useCallback, useEffect, useMemo, useRef, useState, useSyncExternalStore } from 'react';
import { covers, DrawnSpan, type Span } from '../../components/lists/rowSpan';
import type { ScrollHandler } from './gridScrollerTypes';

/** Points above and below the screen: rows are drawn so far, and again when less is left. */
const DRAWN = 1600;
const NEEDED = 1000;

/** The places of the rows' lower edges. */
function endsOf(heights: readonly number[]): number[] {
  const ends: number[] = [];
  for (const height of heights) ends.push((ends.at(-1) ?? 0) + height);
  return ends;
}

function rowsWithin(ends: readonly number[], top: number, bottom: number): Span {
  const first = ends.findIndex((end) => end > top);
  const last = ends.findIndex((end) => end >= bottom);
  return { first: Math.max(0, first), last: last < 0 ? ends.length : last + 1 };
}

/** Which rows of known heights are drawn: at first those on the screen, then also those around it. */
export function useNearRows(heights: readonly number[], screenHeight: number) {
  const ends = useMemo(() => endsOf(heights), [heights]);
  const [span] = useState(() => new DrawnSpan(rowsWithin(ends, 0, screenHeight)));
  const shown = useSyncExternalStore(span.subscribe, span.get, span.get);
  const screen = useRef({ top: 0, height: screenHeight });

  const update = useCallback(() => {
    const { top, height } = screen.current;
    const around = (reach: number) => rowsWithin(ends, top - reach, top + height + reach);
    if (!covers(span.get(), around(NEEDED))) span.set(around(DRAWN));
  }, [ends, span]);

  useEffect(() => {
    // Once these are seen.
    let frame = requestAnimationFrame(() => (frame = requestAnimationFrame(update)));
    return () => cancelAnimationFrame(frame);
  }, [update]);

  const onScroll: ScrollHandler = ({ nativeEvent: { contentOffset, layoutMeasurement } }) => {
    screen.current = { top: contentOffset.y, height: layoutMeasurement.height };
    update();
  };
  const last = Math.min(shown.last, ends.length);
  const first = Math.min(shown.first, last);
  return { first, last, before: ends[first - 1] ?? 0, height: ends.at(-1) ?? 0, onScroll };
}
