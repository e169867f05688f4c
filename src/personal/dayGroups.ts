import { sortBy } from '../content/queries/ordering';

type Dated = { start?: string | null; orderingName?: string | null; name?: string | null };

/** `day` is the ISO text of the midnight, in UTC, with which the day begins. */
export type DayGroup<Item> = { day: string; data: Item[] };

/** Undefined when the text is no time. */
function dayOf(time: string | number): string | undefined {
  const date = new Date(time);
  if (isNaN(date.getTime())) return undefined;
  date.setUTCHours(0, 0, 0, 0);
  return date.toISOString();
}

/** By the UTC day of their start, earliest first. What has none stands under `otherwise`. */
export function groupByDay<Item extends Dated>(
  items: readonly Item[],
  otherwise?: number,
): DayGroup<Item>[] {
  const days = new Map<string, Item[]>();
  for (const item of items) {
    const day = dayOf(item.start || NaN) ?? dayOf(otherwise ?? NaN);
    if (!day) continue;
    const data = days.get(day);
    if (data) data.push(item);
    else days.set(day, [item]);
  }
  const groups = Array.from(days, ([day, data]) => ({
    day,
    data: sortBy(data, 'start', 'orderingName', 'name'),
  }));
  return sortBy(groups, 'day');
}
