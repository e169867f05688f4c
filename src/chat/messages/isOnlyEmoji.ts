const RANGES: [number, number][] = [
  [0x1f000, 0x1faff],
  [0x2600, 0x27bf],
  [0x2b00, 0x2bff],
  [0x2190, 0x21ff],
];
// Joiner, keycap, the choice of a look: parts of the sign before them.
const JOINERS = [0x200d, 0x20e3, 0xfe0f];
const MOST = 3;

const isEmoji = (code: number) => RANGES.some(([from, to]) => code >= from && code <= to);

/** Up to three signs without words may be large. */
export function isOnlyEmoji(text: string): boolean {
  if (text.length > 40) return false;
  const codes = [...text.replace(/\s/g, '')].map((sign) => sign.codePointAt(0)!);
  const signs = codes.filter(
    (code, place) =>
      !JOINERS.includes(code) &&
      codes[place - 1] !== 0x200d &&
      // Colours of skin.
      !(code >= 0x1f3fb && code <= 0x1f3ff),
  );
  // Flags are made of two letters.
  const flags = signs.filter((code) => code >= 0x1f1e6 && code <= 0x1f1ff).length / 2;
  return signs.length > 0 && signs.length - flags <= MOST && signs.every(isEmoji);
}
