import { useCallback, useEffect, useMemo, useRef } from 'react';
import { whenIdle } from '../../app/hooks/whenIdle';
import { covers, joined, useDrawnSpan, type Span } from '../../components/lists/rowSpan';
import type { ScrollHandler } from './gridScrollerTypes';

/** Points above and below the screen. Whoever scrolls quickly finds these rows drawn. */
const NEAR = 4000;
/** What the next frame may bring into sight. */
const NEXT = 150;
/** Rows that are drawn in one go while nothing else happens. */
const STEP = 3;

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

/** A few rows more at each end, and none beyond `near`. */
const nextStep = ({ first, last }: Span, near: Span): Span => ({
  first: Math.max(near.first, first - STEP),
  last: Math.min(near.last, last + STEP),
});

/**
 * Virtualisation of rows whose heights are known: those in sight are drawn at once, those around
 * them bit by bit.
 */
export function useNearRows(heights: readonly number[], screenHeight: number) {
  const ends = useMemo(() => endsOf(heights), [heights]);
  const opening = () => rowsWithin(ends, 0, screenHeight);
  const { span, first, last } = useDrawnSpan(ends.length, opening);
  const screen = useRef({ top: 0, height: screenHeight });
  const around = useCallback(
    (reach: number) => {
      const { top, height } = screen.current;
      return rowsWithin(ends, top - reach, top + height + reach);
    },
    [ends],
  );

  // After each step the next one.
  useEffect(() => {
    const near = around(NEAR);
    const drawn = { first, last };
    return covers(drawn, near) ? undefined : whenIdle(() => span.set(nextStep(drawn, near)));
  }, [around, first, last, span]);

  const onScroll: ScrollHandler = ({ nativeEvent: { contentOffset, layoutMeasurement } }) => {
    screen.current = { top: contentOffset.y, height: layoutMeasurement.height };
    const next = around(NEXT);
    if (!covers(span.get(), next)) span.set(joined(span.get(), next));
  };
  return { first, last, before: ends[first - 1] ?? 0, height: ends.at(-1) ?? 0, onScroll };
}
