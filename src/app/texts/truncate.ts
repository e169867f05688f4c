/** Cuts only where the dots make the text no longer than it was. */
export const truncate = <T extends string | null | undefined>({
  input,
  maxLength = 20,
}: {
  input: T;
  maxLength?: number;
}): T | string => {
  // An emoji is more than one place in the text.
  const letters = Array.from(input ?? '');
  return letters.length > maxLength + 3 ? `${letters.slice(0, maxLength).join('')}...` : input;
};
