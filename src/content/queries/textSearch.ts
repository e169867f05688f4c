import { wordTest } from '../../platform/objectDatabase/objectDatabase';
import { mayReadText } from './contentLocks';
import { foldAccents } from './searchableText';

type Text = string | null | undefined;
type Named = { name?: Text; params?: { searchableText?: Text } | null };
type Searched = Named & {
  id?: Text;
  kind?: Text;
  type?: Text;
  subNameDetail?: Text;
  subNameList?: Text;
  info?: Text;
  /** The text of an information page is in one of these. */
  body?: Text;
  html?: Text;
};

/** Finds the objects of which one field holds all words of a text. */
export function textSearch(text: string) {
  const words = text
    .normalize()
    .split(/\s+/)
    .filter((word) => word && word !== '.');
  const holdsWords = wordTest(words);
  const holdsFoldedWords = wordTest(words.map(foldAccents));
  const nameFields: ((item: Named) => boolean)[] = [
    ({ name }) => holdsWords(name),
    // The names in it have no accents: whoever types one finds them too.
    ({ params }) => holdsFoldedWords(params?.searchableText),
  ];
  const fields: ((item: Searched) => boolean)[] = [
    nameFields[0],
    ({ subNameDetail }) => holdsWords(subNameDetail),
    ({ subNameList }) => holdsWords(subNameList),
    nameFields[1],
    (item) => holdsWords(item.info) && mayReadText(item),
    (item) => (holdsWords(item.body) || holdsWords(item.html)) && mayReadText(item),
  ];
  return {
    isEmpty: words.length === 0,
    finds: (item: Searched) => fields.some((holds) => holds(item)),
    findsName: (item: Named) => nameFields.some((holds) => holds(item)),
    /** Those found in an earlier field come first. */
    findIn<Item extends Searched>(items: readonly Item[]): Item[] {
      const found: Item[][] = fields.map(() => []);
      for (const item of items) found[fields.findIndex((holds) => holds(item))]?.push(item);
      return found.flat();
    },
  };
}
