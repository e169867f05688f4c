/** A well-mixed 32-bit number of some whole numbers: the same ones always give the same. */
export function mix(...values: number[]): number {
  let hash = 0x9e3779b9;
  for (const value of values) {
    hash = Math.imul(hash ^ value, 0x85ebca6b);
    hash = Math.imul(hash ^ (hash >>> 13), 0xc2b2ae35);
    hash ^= hash >>> 16;
  }
  return hash >>> 0;
}

export const pick = <T>(list: readonly T[], number: number): T => list[number % list.length];

/** The parts of a text between semicolons. */
export const listOf = (text: string): string[] => text.trim().split(/\s*;\s*/);
