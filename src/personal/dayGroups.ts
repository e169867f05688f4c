/*
 * Collects items by day in one pass, then sorts the items within each day and finally the days
 * themselves.
 */
import type { Day, EventClock, Timed } from '../app/dates/eventClock';
import { sortBy } from '../platform/objectDatabase/sortBy';

type Dated = Timed & { orderingName?: string | null; name?: string | null };

export type DayGroup<Item> = { day: Day; data: Item[] };

/** By the days of the event's programme, earliest first; `otherwise` has those without a start. */
export function groupByDay<Item extends Dated>(
  items: readonly Item[],
  clock: EventClock,
  otherwise?: Day,
): DayGroup<Item>[] {
  const days = new Map<Day, (Dated & { item: Item; start: number })[]>();
  for (const item of items) {
    const day = clock.programmeDayOf(item) || otherwise;
    // An item without a programme day is left out of the result unless the caller names a day in
    // `otherwise`.
    if (!day) continue;
    const { orderingName, name } = item;
    // Keeps the sort keys beside the item, which is unwrapped again after sorting.
    const entry = { item, start: clock.instantOf(item), orderingName, name };
    const entries = days.get(day);
    if (entries) entries.push(entry);
    else days.set(day, [entry]);
  }
  const groups = Array.from(days, ([day, entries]) => ({
    day,
    data: sortBy(entries, 'start', 'orderingName', 'name').map(({ item }) => item),
  }));
  return sortBy(groups, 'day');
}
