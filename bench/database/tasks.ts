import { readFileSync } from 'node:fs';

import { median } from '../rows.ts';

/** What both sides are asked to do. Each side is a process of its own, started anew every time. */
export interface Tasks {
  /** The release as the server sends it: a JSON line for each record. */
  file: string;
  /** An empty folder for the database. */
  folder: string;
  /** The timeslot that stands for the day. */
  day: string;
  /** Persons to look up, one after another. */
  persons: string[];
  words: [string, string];
  favourite: string;
}

export const tasks: Tasks = JSON.parse(process.argv[2]);

export const readRelease = () => readFileSync(tasks.file, 'utf8');

const results: Record<string, number> = {};
let start = 0;

export const begin = () => void (start = performance.now());

/** Time since `begin`. */
export const mark = (name: string) => void (results[name] = performance.now() - start);

/** The median of many calls: one alone is too short to measure. */
export function repeat(name: string, work: (round: number) => unknown, rounds = 15): void {
  const times = Array.from({ length: rounds }, (_, round) => {
    const before = performance.now();
    work(round);
    return performance.now() - before;
  });
  results[name] = median(times);
}

/** Both sides must have found the same. */
export const count = (name: string, found: number) => void (results[`${name} found`] = found);

export function finish(): void {
  results.memory = process.resourceUsage().maxRSS / 1024;
  console.log(JSON.stringify(results));
}
