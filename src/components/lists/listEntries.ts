import type { EventClock } from '../../app/dates/eventClock';
import type { ContentItem } from '../rows/contentItem';
import { markItemsWithHiddenStartDate } from './hideRepeatedStarts';

/** What a list draws below each other. */
export type ListEntry =
  | { type: 'heading'; key: string; title: string }
  | { type: 'group'; key: string; title: string; isOpen: boolean }
  | { type: 'row'; key: string; item: ContentItem; hideStart?: boolean }
  | { type: 'cards'; key: string; items: ContentItem[] };

/** Fills each row of a grid; a large card takes two places. Entries without an id are nothing. */
function fillRows(items: readonly ContentItem[], columns: number): ContentItem[][] {
  const rows: ContentItem[][] = [];
  let free = 0;
  for (const item of items) {
    if (!item.id) continue;
    const places = item.params?.isLargeCard ? 2 : 1;
    if (places > free) {
      rows.push([]);
      free = columns;
    }
    rows.at(-1)!.push(item);
    free -= places;
  }
  return rows;
}

/**
 * Of items that stand in a list by themselves: the first always shows its start. With `columns` they
 * are cards.
 */
export function rowsOf(
  given: readonly ContentItem[],
  clock: EventClock,
  { columns = 0, place = '' } = {},
): ListEntry[] {
  const items = markItemsWithHiddenStartDate([...given], clock);
  const seen = new Set<string>();
  const keyOf = ({ id }: ContentItem, index: number) => {
    const key = `${place}${id}`;
    const isNew = !!id && !seen.has(key);
    seen.add(key);
    return isNew ? key : `${key} ${index}`;
  };
  if (!columns) {
    return items.map((item, index) => ({
      type: 'row',
      key: keyOf(item, index),
      item,
      hideStart: item.hideStart,
    }));
  }
  return fillRows(items, columns).map((cards, index) => ({
    type: 'cards',
    key: keyOf(cards[0]!, index),
    items: cards,
  }));
}

export const sectionEntries = (
  sections: Record<string, readonly ContentItem[]>,
  clock: EventClock,
  columns: number,
): ListEntry[] =>
  Object.entries(sections).flatMap(([title, items]) => [
    { type: 'heading', key: `heading ${title}`, title: title.toUpperCase() },
    ...rowsOf(items, clock, { columns, place: `${title} ` }),
  ]);
