// Unlike texts in lower case, patterns need no copy of every text that is searched.
const patternOf = (word: string) => new RegExp(word.replace(/[$()*+.?[\\\]^{|}/]/g, '\\$&'), 'iu');

/** Tests whether a text holds every word, ignoring case. An empty text holds none. */
export function wordTest(words: readonly string[]) {
  const patterns = words.map(patternOf);
  return (text: string | null | undefined): boolean => {
    if (!text) return false;
    for (const pattern of patterns) if (!pattern.test(text)) return false;
    return true;
  };
}
