/*
 * Sorts content items into titled groups by day, initial letter or classifier. Each item gets a
 * title, items with the same title share a group, and the groups are then ordered by a place
 * worked out from the chosen grouping. Items without a fitting title are gathered in one group
 * that stands before the others.
 */
import type { EventClock } from '../../app/dates/eventClock';
import { placeInAlphabet } from '../../platform/objectDatabase/foldAccents';
import type { Classifier } from '../../content/schemas';
import type { ContentItem } from '../rows/contentItem';

/**
 * The union type below is derived from this list, so a new grouping is added here; `titleOf`
 * treats whatever it doesn't name as 'classifier'.
 */
export const GROUPINGS = ['day', 'initial', 'initialOrdering', 'classifier'] as const;
export type Grouping = (typeof GROUPINGS)[number];
export type Group = { title: string; items: ContentItem[] };

/** Title of the items that fit no other group. */
const OTHERS = '-';

export type GroupingOptions = {
  clock: EventClock;
  dateFormat: string;
  /** In the order of their groups. */
  classifiers: readonly Pick<Classifier, 'id' | 'name'>[];
};

/** É goes with E, and Ø with O. */
function initialOf(name?: string | null): string {
  // Reads a whole code point, so a character outside the basic plane isn't cut in half. An empty
  // or blank name has none.
  const first = placeInAlphabet((name ?? '').trim()).codePointAt(0);
  return first === undefined ? OTHERS : String.fromCodePoint(first).toUpperCase();
}

function titleOf(item: ContentItem, by: Grouping, options: GroupingOptions): string {
  if (by === 'day') return options.clock.textOf(item, options.dateFormat) || OTHERS;
  if (by === 'initial') return initialOf(item.name);
  if (by === 'initialOrdering') return initialOf(item.orderingName || item.name);
  // The order of `classifiers` decides, not that of the item's own tags: with classifiers 1 and 2,
  // an item tagged 2 and 1 goes to 1. An item without classifications gets an empty set and
  // matches nothing.
  const tags = new Set(item.classifications?.map(({ _id }) => _id));
  return options.classifiers.find(({ id }) => tags.has(id))?.name || OTHERS;
}

type Place = string | number;

function placeOf(group: Group, by: Grouping, { clock, classifiers }: GroupingOptions): Place {
  const { title, items } = group;
  // A group is created with its first item, so there is one here, and it speaks for the whole
  // group.
  if (by === 'day') return clock.dayOf(items[0]);
  return by === 'classifier' ? classifiers.findIndex(({ name }) => name === title) : title;
}

/** Items keep their order in their group. */
export function groupItems(
  items: readonly ContentItem[],
  by: Grouping,
  options: GroupingOptions,
): Group[] {
  const groups = new Map<string, Group>();
  for (const item of items) {
    const title = titleOf(item, by, options);
    const group = groups.get(title);
    if (group) group.items.push(item);
    else groups.set(title, { title, items: [item] });
  }
  // Taken out before sorting, so that its place is never asked for; it goes first in any grouping.
  // By initial, the names Bea, an empty one and Anna give '-', 'A', 'B'.
  const others = groups.get(OTHERS);
  groups.delete(OTHERS);
  // Works out each place once. Groups with equal places compare as 0 and keep the order in which
  // they first appeared.
  const sorted = [...groups.values()]
    .map((group) => ({ group, place: placeOf(group, by, options) }))
    .sort((one, other) => (one.place < other.place ? -1 : Number(one.place > other.place)))
    .map(({ group }) => group);
  return others ? [others, ...sorted] : sorted;
}
