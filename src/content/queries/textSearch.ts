import { wordTest } from '../../platform/objectDatabase/objectDatabase';
import type { EventObject } from './detailSections';
import { foldAccents } from './searchableText';

type Searched = Pick<Partial<EventObject>, 'name' | 'params'>;
type Field<Item> = (item: Item) => boolean;

/** Finds the objects of which one field holds all words of a text. */
export function textSearch(text: string) {
  const words = text
    .normalize()
    .split(/\s+/)
    .filter((word) => word && word !== '.');
  const holdsWords = wordTest(words);
  const holdsFoldedWords = wordTest(words.map(foldAccents));
  const nameFields: Field<Searched>[] = [
    ({ name }) => holdsWords(name),
    // The names in it have no accents: whoever types one finds them too.
    ({ params }) => holdsFoldedWords(params?.searchableText),
  ];
  const fields: Field<EventObject>[] = [
    nameFields[0],
    ({ subNameDetail }) => holdsWords(subNameDetail),
    ({ subNameList }) => holdsWords(subNameList),
    nameFields[1],
    ({ info }) => holdsWords(info),
    ({ body }) => holdsWords(body),
  ];
  return {
    isEmpty: words.length === 0,
    finds: (item: EventObject) => fields.some((holds) => holds(item)),
    findsName: (item: Searched) => nameFields.some((holds) => holds(item)),
    /** Those found in an earlier field come first. */
    findIn(items: readonly EventObject[]): EventObject[] {
      const found: EventObject[][] = fields.map(() => []);
      for (const item of items) found[fields.findIndex((holds) => holds(item))]?.push(item);
      return found.flat();
    },
  };
}
