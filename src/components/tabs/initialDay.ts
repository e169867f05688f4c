import type { Day, EventClock } from '../../app/dates/eventClock';

/** Today when it is one of them, else the first one. */
export function getInitialDay(days: readonly Day[], clock: EventClock): Day {
  const today = clock.programmeDayAt(Date.now());
  return days.includes(today) ? today : days[0];
}

/** The chosen day; when another clock has taken its sessions to other days, the one before it. */
export const getMatchingDay = (days: readonly Day[], chosen: Day): Day =>
  days.findLast((day) => day <= chosen) ?? days[0];
