import { useLayoutEffect, useRef } from 'react';
import { getStoredNow, isToday } from '../../app/dates/dates';
import type { GridScrollerHandle } from './gridScrollerTypes';
import { calculateXOffset, type GridTimes } from './gridTimes';

const DAY = 24 * 60;

/**
 * Today opens a little before now, unless all is over. Another day shows the hours that the last
 * one showed.
 */
export function useGridOpening(date: string, times: GridTimes, hourWidth: number) {
  const scroller = useRef<GridScrollerHandle>(null);
  const last = useRef<{ date: string; times: GridTimes }>(undefined);
  useLayoutEffect(() => {
    const before = last.current;
    last.current = { date, times };
    if (before?.date !== date && isToday(date)) {
      const now = getStoredNow();
      if (times.latest && now.isAfter(times.latest)) return;
      scroller.current?.scrollToLeft(calculateXOffset(now, times, hourWidth) - hourWidth);
    } else if (before) {
      const later = (before.times.begin % DAY) - (times.begin % DAY);
      // Days mostly begin alike, and asking costs a layout.
      if (later) {
        scroller.current?.scrollToLeft(scroller.current.getLeft() + (later * hourWidth) / 60);
      }
    }
  }, [date, times, hourWidth]);
  return scroller;
}
