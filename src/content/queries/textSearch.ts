import { wordsIn } from '../../app/texts/plainText';
import { foldAccents } from '../../platform/objectDatabase/foldAccents';
import { wordTest } from '../../platform/objectDatabase/objectDatabase';
import { mayReadText } from './contentLocks';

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

/** Words may have letters that are written as entities, or raised and lowered ones. */
const HIDES_LETTERS = /&|<su[bp]/i;

/** Finds the objects of which one field holds all words of a text. */
export function textSearch(text: string) {
  const words = text
    .normalize()
    .split(/\s+/)
    .filter((word) => word && word !== '.');
  const holdsWords = wordTest(words);
  const holdsFoldedWords = wordTest(words.map(foldAccents));
  /** Most texts are out before their markup has to go. */
  const holdsInText = (html: Text) =>
    !!html && (holdsWords(html) || HIDES_LETTERS.test(html)) && holdsWords(wordsIn(html));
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
    (item) => holdsInText(item.info) && mayReadText(item),
    (item) => (holdsInText(item.body) || holdsInText(item.html)) && mayReadText(item),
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
