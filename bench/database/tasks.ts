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

export const tasks: Tasks = JSON.parse(readFileSync(process.argv[2], 'utf8'));

export const readRelease = () => readFileSync(tasks.file, 'utf8');

const results: Record<string, number> = {};
let start = 0;

export const begin = () => void (start = performance.now());

/** Time since `begin`. */
export const mark = (name: string) => void (results[name] = performance.now() - start);

const ROUNDS = 15;
const LONG_ENOUGH = 150;

/** The median of many calls: one alone is too short to measure. */
export function repeat(name: string, work: (round: number) => unknown): void {
  const times: number[] = [];
  for (let all = 0; times.length < ROUNDS || all < LONG_ENOUGH; all += times.at(-1)!) {
    const before = performance.now();
    work(times.length);
    times.push(performance.now() - before);
  }
  results[name] = median(times);
}

/** Both sides must have found the same. */
export const count = (name: string, found: number) => void (results[`${name} found`] = found);

export function finish(): void {
  results.memory = process.resourceUsage().maxRSS / 1024;
  console.log(JSON.stringify(results));
}
