import { sortBy } from '../../content/queries/ordering';
import type { Timeslot } from '../../content/schemas';

/** Those that begin on the day of `now`, which is written as their starts are; in their order. */
export function todaysSessions(sessions: readonly Timeslot[], now: string): Timeslot[] {
  const today = now.slice(0, 10);
  return sortBy(
    sessions.filter(({ start }) => start?.startsWith(today)),
    'start',
    'orderingName',
    'name',
  );
}
