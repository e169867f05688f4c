import type { EventObject } from '../../content/queries/detailSections';
import { containsWords } from '../../platform/objectDatabase/objectDatabase';

/** Where a text is looked for. Items found in an earlier field come first. */
const FIELDS: ((item: EventObject) => string | null | undefined)[] = [
  ({ name }) => name,
  ({ subNameDetail }) => subNameDetail,
  ({ subNameList }) => subNameList,
  ({ params }) => params?.searchableText,
  ({ info }) => info,
];

/** The items that hold all words of the text in one of their fields. */
export function advancedSearch(items: readonly EventObject[], text: string): EventObject[] {
  const words = text.split(' ').filter((word) => word && word !== '.');
  const found: EventObject[][] = FIELDS.map(() => []);
  for (const item of items) {
    const place = FIELDS.findIndex((read) => containsWords(read(item), words));
    if (place >= 0) found[place].push(item);
  }
  return found.flat();
}
