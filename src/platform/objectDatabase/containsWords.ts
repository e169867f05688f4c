/** Whether the text holds every word, ignoring case. An empty text holds none. */
export function containsWords(text: string | null | undefined, words: readonly string[]): boolean {
  if (!text) return false;
  const lower = text.toLowerCase();
  return words.every((word) => lower.includes(word.toLowerCase()));
}
