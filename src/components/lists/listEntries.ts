import type { ContentItem } from '../rows/contentItem';
import { markItemsWithHiddenStartDate } from './hideRepeatedStarts';

/** What a list draws below each other. */
export type ListEntry =
  | { type: 'heading'; key: string; title: string }
  | { type: 'group'; key: string; title: string; isOpen: boolean }
  | { type: 'row'; key: string; item: ContentItem; hideStart?: boolean }
  | { type: 'cards'; key: string; items: ContentItem[] };

/** Of items that stand in a list by themselves: the first always shows its start. */
export function rowsOf(given: readonly ContentItem[], isGrid = false, place = ''): ListEntry[] {
  const items = markItemsWithHiddenStartDate([...given]);
  const seen = new Set<string>();
  const keyOf = ({ id }: ContentItem, index: number) => {
    const key = `${place}${id}`;
    const isNew = !!id && !seen.has(key);
    seen.add(key);
    return isNew ? key : `${key} ${index}`;
  };
  if (!isGrid) {
    return items.map((item, index) => ({
      type: 'row',
      key: keyOf(item, index),
      item,
      hideStart: item.hideStart,
    }));
  }
  const pairs = Array.from({ length: Math.ceil(items.length / 2) }, (_, index) => index * 2);
  return pairs.map((index) => ({
    type: 'cards',
    key: keyOf(items[index], index),
    items: items.slice(index, index + 2),
  }));
}

export const sectionEntries = (
  sections: Record<string, readonly ContentItem[]>,
  isGrid: boolean,
): ListEntry[] =>
  Object.entries(sections).flatMap(([title, items]) => [
    { type: 'heading', key: `heading ${title}`, title: title.toUpperCase() },
    ...rowsOf(items, isGrid, `${title} `),
  ]);
