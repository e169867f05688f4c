import { useLayoutEffect, useRef } from 'react';
import type { Day } from '../../app/dates/eventClock';
import type { GridScrollerHandle } from './gridScrollerTypes';
import { calculateXOffset, type GridTimes } from './gridTimes';

const DAY = 24 * 60;

/** Where most of a day begins, when little is on at the hour `shown`; hours count from the left. */
export function findBusyHour(counts: readonly number[], shown: number): number | undefined {
  const most = Math.max(...counts);
  const isQuiet = counts.slice(shown, shown + 2).every((count) => count < most / 3);
  // The opening talk stands alone before the first sessions.
  return isQuiet ? Math.max(0, counts.findIndex((count) => count >= most / 2) - 1) : undefined;
}

/** How far right the same hour lies; of one day the same sessions, whose clock may have changed. */
const minutesBetween = (times: GridTimes, before: GridTimes, isNewDay: boolean) =>
  isNewDay ? (before.begin % DAY) - (times.begin % DAY) : (before.origin - times.origin) / 60_000;

/**
 * Today opens a little before now, until all is over. Another day shows the hours that the last one
 * showed, unless most of it is at others: in the evening members plan the next morning.
 */
export function useGridOpening(date: Day, times: GridTimes, hourWidth: number) {
  const scroller = useRef<GridScrollerHandle>(null);
  const last = useRef<{ date: Day; times: GridTimes }>(undefined);
  useLayoutEffect(() => {
    const before = last.current;
    last.current = { date, times };
    const grid = scroller.current;
    if (!grid) return;
    const isNewDay = before?.date !== date;
    const now = Date.now();
    const isToday = times.clock.programmeDayAt(now) === date;
    if (isNewDay && isToday && now <= times.latest) {
      grid.scrollToLeft(calculateXOffset(now, times, hourWidth) - hourWidth);
      return;
    }
    const later = before ? minutesBetween(times, before.times, isNewDay) : 0;
    if (!isNewDay && !later) return;
    const left = grid.getLeft() + (later * hourWidth) / 60;
    const busy = isNewDay ? findBusyHour(times.counts, Math.round(left / hourWidth)) : undefined;
    if (busy !== undefined) grid.scrollToLeft(busy * hourWidth);
    else if (later) grid.scrollToLeft(left);
  }, [date, times, hourWidth]);
  return scroller;
}
