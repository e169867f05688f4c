import moment from 'moment-timezone';
import { getStoredNow, getUtcToSelectedTimezone } from '../../app/dates/dates';

/** Today's day of an event that stores wall times, else its first one. */
export function getInitialSelectedDate(rootItems: readonly { start: string | null }[]): string {
  const now = getStoredNow();
  const today = rootItems.find(({ start }) => start && moment.utc(start).isSame(now, 'day'));
  return (today ?? rootItems[0]).start ?? '';
}

/** Today's day of an event that stores instants, else its first one. `days` are their starts. */
export function getInitialSelectedDateStudio(days: readonly string[]): string {
  const now = moment();
  // On the days on which clocks change, a day has 23 or 25 hours.
  const endOf = (day: string) => getUtcToSelectedTimezone(day).add(1, 'day');
  return days.find((day) => now.isSameOrAfter(day) && now.isBefore(endOf(day))) ?? days[0];
}

/** The day that has most of a chosen one, whose midnight may be another clock's. */
export function getMatchingDay(days: readonly string[], chosen: string): string | undefined {
  const noon = moment.utc(chosen).add(12, 'hours').toISOString();
  return days.findLast((day) => day <= noon);
}
