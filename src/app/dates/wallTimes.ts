import moment, { type Moment } from 'moment-timezone';

import type { EventClock } from './eventClock';

// What a clock shows, to be calculated with: a member chooses days and hours by it. It is kept in UTC,
// so that no change of summer time moves it.

export const toWallTime = (instant: number, clock: EventClock): Moment =>
  moment.utc(clock.wallTimeAt(instant));

export const toInstant = (wallTime: Moment, clock: EventClock): number =>
  clock.instantAt(wallTime.valueOf());

export const anHourAfter = (wallTime: Moment): Moment => wallTime.clone().add(1, 'hour');

/** Midnight of the day on which the text's date is in UTC. */
export const startOfDay = (text: string): Moment => moment.utc(text).startOf('day');
