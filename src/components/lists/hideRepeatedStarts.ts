import { OBJECT_KIND } from '../../app/constants';
import type { EventClock } from '../../app/dates/eventClock';
import type { ContentItem } from '../rows/contentItem';

const TIMED: (string | null | undefined)[] = [OBJECT_KIND.TIMESLOT, OBJECT_KIND.APPOINTMENT];

/** Of neighbours that start together only the first shows when. Marks the given items. */
export function markItemsWithHiddenStartDate<T extends ContentItem>(
  items: T[],
  clock: EventClock,
): T[] {
  if (!items.some(({ kind }) => TIMED.includes(kind))) return items;
  let last: number | undefined;
  for (const item of items) {
    const start = clock.instantOf(item);
    item.hideStart = Object.is(start, last);
    last = start;
  }
  return items;
}
