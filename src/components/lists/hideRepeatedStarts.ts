import { OBJECT_KIND } from '../../app/constants';
import type { ContentItem } from '../rows/contentItem';

const TIMED: (string | null | undefined)[] = [OBJECT_KIND.TIMESLOT, OBJECT_KIND.APPOINTMENT];

/** Of neighbours that start together only the first shows when. Marks the given items. */
export function markItemsWithHiddenStartDate<T extends ContentItem>(items: T[]): T[] {
  if (!items.some(({ kind }) => TIMED.includes(kind))) return items;
  items.forEach((item, index) => {
    item.hideStart = index > 0 && (item.start ?? null) === (items[index - 1].start ?? null);
  });
  return items;
}
