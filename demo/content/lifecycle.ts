import type { Context } from './context.ts';
import { mix } from './random.ts';

type Course = { born: number; gone: number };

/**
 * Releases 2 to 4 each add and remove some records, and every release after the first changes
 * some. Which ones depends on the seed alone, so that a change file needs no earlier file.
 */
export function lifecycle({ seed, plan }: Pick<Context, 'seed' | 'plan'>, salt: number) {
  const every = plan.changes;

  const courseOf = (index: number): Course => {
    const number = mix(seed, salt, index);
    const release = 2 + ((number >>> 20) % 3);
    if (number % (every * 3) === 1) return { born: release, gone: Infinity };
    if (number % (every * 3) === 2) return { born: 1, gone: release };
    return { born: 1, gone: Infinity };
  };
  const changesIn = (index: number, release: number) =>
    mix(seed, salt, index, release) % every === 0;

  return {
    exists(index: number, release: number): boolean {
      const { born, gone } = courseOf(index);
      return born <= release && release < gone;
    },
    changed(index: number, from: number, to: number): boolean {
      const last = Math.max(from, to);
      for (let release = Math.min(from, to) + 1; release <= last; release++) {
        if (changesIn(index, release)) return true;
      }
      return false;
    },
    /** The release that last changed the record; 1 for none. */
    version(index: number, release: number): number {
      let version = release;
      while (version > 1 && !changesIn(index, version)) version--;
      return version;
    },
  };
}
