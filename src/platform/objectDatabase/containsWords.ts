let known: readonly string[] = [];
let patterns: RegExp[] = [];

// Unlike texts in lower case, patterns need no copy of every text that is searched.
const patternOf = (word: string) => new RegExp(word.replace(/[$()*+.?[\\\]^{|}/]/g, '\\$&'), 'iu');

/** A search asks for the same words in thousands of texts. */
function patternsOf(words: readonly string[]): RegExp[] {
  let isKnown = words.length === known.length;
  for (let index = 0; isKnown && index < words.length; index++)
    isKnown = words[index] === known[index];
  if (!isKnown) {
    known = [...words];
    patterns = words.map(patternOf);
  }
  return patterns;
}

/** Whether the text holds every word, ignoring case. An empty text holds none. */
export function containsWords(text: string | null | undefined, words: readonly string[]): boolean {
  if (!text) return false;
  for (const pattern of patternsOf(words)) if (!pattern.test(text)) return false;
  return true;
}
