/** Letters that no accent turns into a basic one. */
const LETTERS: Record<string, string> = {
  Æ: 'Ae',
  Ð: 'D',
  Ø: 'O',
  Þ: 'Th',
  ß: 'ss',
  æ: 'ae',
  ð: 'd',
  ø: 'o',
  þ: 'th',
  Đ: 'D',
  đ: 'd',
  Ħ: 'H',
  ħ: 'h',
  ı: 'i',
  Ĳ: 'IJ',
  ĳ: 'ij',
  ĸ: 'k',
  Ŀ: 'L',
  ŀ: 'l',
  Ł: 'L',
  ł: 'l',
  ŉ: "'n",
  Ŋ: 'N',
  ŋ: 'n',
  Œ: 'Oe',
  œ: 'oe',
  Ŧ: 'T',
  ŧ: 't',
  ſ: 's',
};

/** Letters of Latin-1 and Latin Extended-A, and marks that stand on their own. */
const ACCENTED = /[\u00c0-\u00d6\u00d8-\u00f6\u00f8-\u017f]|[\u0300-\u036f]/g;

const foldOne = (letter: string) =>
  letter >= '\u0300' ? '' : (LETTERS[letter] ?? letter.normalize('NFD')[0]);

/** Most texts have none, and to see that is quicker than to replace nothing. */
const HAS_ACCENTS = /[\u00c0-\u036f]/;

export const foldAccents = (text: string): string =>
  HAS_ACCENTS.test(text) ? text.replace(ACCENTED, foldOne) : text;

type Named = { name?: unknown; subNameList?: unknown; subNameDetail?: unknown };

const foldedIfChanged = (text: unknown) => {
  if (typeof text !== 'string') return undefined;
  const folded = foldAccents(text);
  return folded === text ? undefined : folded;
};

/** What a search without accents needs beside the names themselves. */
export function searchableText({ name, subNameList, subNameDetail }: Named): string {
  const further = [subNameList, subNameDetail].map(foldedIfChanged);
  return [foldedIfChanged(name) ?? '', ...further.filter((text) => text !== undefined)].join(' ');
}
