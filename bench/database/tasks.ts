import { createReadStream, readFileSync } from 'node:fs';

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
  /** Of the day's sessions: those of one of the classifiers, with both words. */
  filter: { words: [string, string]; classifiers: [string, string] };
  favourite: string;
}

export const tasks: Tasks = JSON.parse(readFileSync(process.argv[2], 'utf8'));

/** In pieces, as the app reads what it has downloaded. */
export const readRelease = (): AsyncIterable<string> =>
  createReadStream(tasks.file, { encoding: 'utf8', highWaterMark: 250_000 });

const times: Record<string, number[]> = {};
const found: Record<string, number> = {};
let start = 0;

export const begin = () => void (start = performance.now());

/** Time since `begin`. */
export const mark = (name: string) => void (times[name] ??= []).push(performance.now() - start);

/** Plain SQLite is done with some work only when it is safe on disk. */
export const same = (name: string, other: string) => void (times[other] = times[name]);

const LONG_ENOUGH = 150;

/** Numbers the rounds of the same work: one alone may be too short to measure. */
export function* rounds(least: number): Generator<number> {
  const first = performance.now();
  for (let round = 0; round < least || performance.now() - first < LONG_ENOUGH; round++)
    yield round;
}

export function repeat(name: string, work: (round: number) => unknown): void {
  for (const round of rounds(15)) {
    begin();
    work(round);
    mark(name);
  }
}

/** Both sides must have found the same. */
export const count = (name: string, objects: number) => void (found[`${name} found`] = objects);

export function finish(): void {
  const medians = Object.entries(times).map(([name, all]) => [name, median(all)]);
  console.log(JSON.stringify({ ...Object.fromEntries(medians), ...found }));
}
