/*
 * Groups sessions by programme day and gives the group of the day that holds `now`, or an empty
 * list.
 */
import type { EventClock } from '../../app/dates/eventClock';
import type { Timeslot } from '../../content/schemas';
import { groupByDay } from '../../personal/dayGroups';

export const todaysSessions = (sessions: readonly Timeslot[], clock: EventClock, now: number) =>
  groupByDay(sessions, clock).find(({ day }) => day === clock.programmeDayAt(now))?.data ?? [];
