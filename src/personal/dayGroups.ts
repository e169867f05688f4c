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

type Options<Item> = {
  /** By what an entry stands in its day, when it is not its own start. */
  startOf?: (item: Item) => string | null | undefined;
  /** Where those without a start stand. */
  otherwise?: number;
};

/** By the UTC day of their start, earliest first. */
export function groupByDay<Item extends Dated>(
  items: readonly Item[],
  { startOf = ({ start }) => start, otherwise = NaN }: Options<Item> = {},
): DayGroup<Item>[] {
  const days = new Map<string, (Dated & { item: Item })[]>();
  for (const item of items) {
    const start = startOf(item);
    const day = dayOf(start || NaN) ?? dayOf(otherwise);
    if (!day) continue;
    const entry = { item, start, orderingName: item.orderingName, name: item.name };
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
