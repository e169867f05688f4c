import moment, { type Moment } from 'moment-timezone';

import { getUtcToSelectedTimezone } from '../../app/dates/dates';
import { wallTimeToInstant } from '../../app/dates/realInstant';
import { getTimezoneInfo, getTimezoneSettings } from '../../app/dates/timezoneState';
import { store } from '../../app/store';

// A wall time is what the clock shows that the member goes by: the event's, or the device's own. It
// is kept in UTC, so that no change of summer time moves it.

export const toWallTime = (instant: string | number | Date): Moment =>
  getUtcToSelectedTimezone(instant).utc(true);

export function toInstant(wallTime: Moment): string {
  const state = store.getState();
  const instant = getTimezoneSettings(state)
    ? moment(wallTime.format(moment.HTML5_FMT.DATETIME_LOCAL))
    : wallTimeToInstant(wallTime, getTimezoneInfo(state));
  return instant.toISOString();
}

export const anHourAfter = (wallTime: Moment): Moment => wallTime.clone().add(1, 'hour');

/** Midnight of the event's first day, or of today. */
export const getFirstDay = (event?: { start?: string; end?: string } | null): Moment =>
  (event?.start && event.end ? moment.utc(event.start) : toWallTime(new Date())).startOf('day');
