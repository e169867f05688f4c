import { sortBy } from '../../content/queries/ordering';
import type { Timeslot } from '../../content/schemas';

/** Those that begin on the day of `now` in UTC, in their order. */
export function todaysSessions(sessions: readonly Timeslot[], now: Date): Timeslot[] {
  const today = now.toISOString().slice(0, 10);
  return sortBy(
    sessions.filter(({ start }) => start?.startsWith(today)),
    'start',
    'orderingName',
    'name',
  );
}
