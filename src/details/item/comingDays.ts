import type { EventClock } from '../../app/dates/eventClock';
import type { Timeslot } from '../../content/schemas';
import { groupByDay } from '../../personal/dayGroups';

/** From today on, while anything is still to come. Talks stand inside their session. */
export function comingDays(sessions: readonly Timeslot[], clock: EventClock, now = Date.now()) {
  const ids = new Set(sessions.map(({ id }) => id));
  const outer = sessions.filter(({ parent }) => !parent || !ids.has(parent));
  const days = groupByDay(outer, clock);
  const coming = days.filter(({ day }) => day >= clock.programmeDayAt(now));
  return coming.length > 0 ? coming : days;
}
