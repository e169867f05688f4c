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

/** Latin letters beyond the basic ones, and marks that stand on their own. */
const ACCENTED = /[\u00c0-\u00d6\u00d8-\u00f6\u00f8-\u024f\u1e00-\u1eff]|[\u0300-\u036f]/g;

const MARK = /[\u0300-\u036f]/;

const foldOne = (letter: string) =>
  MARK.test(letter) ? '' : (LETTERS[letter] ?? letter.normalize('NFD')[0]);

/** Most texts have none, and to see that is quicker than to replace nothing. */
const HAS_ACCENTS = /[\u00c0-\u036f\u1e00-\u1eff]/;

export const foldAccents = (text: string): string =>
  HAS_ACCENTS.test(text) ? text.replace(ACCENTED, foldOne) : text;

const IS_BASIC = /^[\u0000-\u007f]*$/;

/** Where people look for a text in a list: "Łukasz" between "Lucy" and "Lydia". */
export const placeInAlphabet = (text: string): string =>
  IS_BASIC.test(text) ? text : foldAccents(text.normalize('NFD'));
