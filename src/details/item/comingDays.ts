import type { Timeslot } from '../../content/schemas';
import { groupByDay } from '../../personal/dayGroups';

/** From today on, while anything is still to come. Talks stand inside their session. */
export function comingDays(sessions: readonly Timeslot[], now: Date) {
  const ids = new Set(sessions.map(({ id }) => id));
  const days = groupByDay(sessions.filter(({ parent }) => !parent || !ids.has(parent)));
  const today = now.toISOString().slice(0, 10);
  const coming = days.filter(({ day }) => day.slice(0, 10) >= today);
  return coming.length > 0 ? coming : days;
}
