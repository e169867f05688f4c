import { execFile } from 'node:child_process';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { promisify } from 'node:util';

import { eventLines } from '../demo/content/generateEvent.ts';
import type { EventSize } from '../demo/content/sizes.ts';
import { bundleForNode } from './bundle.ts';
import type { Tasks } from './database/tasks.ts';
import { median, type Row } from './rows.ts';

const RUNS = 5;
const run = promisify(execFile);

/** Most bars hold for our time as a share of plain SQLite's. */
const BARS: [name: string, title: string, bar?: number][] = [
  ['import', 'import until usable', 2],
  ['importSafe', 'import until safe on disk', 3],
  ['open', 'open', 1.2],
  ['firstUse', 'first use of all kinds'],
  ['day', 'one programme day', 1],
  ['lookups', '1,000 lookups', 0.5],
  ['byName', 'all persons by name', 1],
  ['search', 'two-word search', 1],
  ['filter', 'a filter over a programme day', 1],
  ['favourite', 'a favourite with its listener', 1],
  ['favouriteSafe', 'a favourite until safe on disk'],
];

/** What may take longer in an event of 100,000 objects than in one of 26,000, and what must not. */
const GROWTH: [name: string, title: string, grows: boolean, bar?: number][] = [
  ['import', 'import until usable', true, 1.2],
  ['importSafe', 'import until safe on disk', true, 1.2],
  // What no longer fits into the processor's cache is slower to read.
  ['search', 'two-word search', true, 1.5],
  ['open', 'open', false, 1.2],
  // Takes all sessions out of the file: the list of days needs them, too, and so do reminders.
  ['firstDay', 'first programme day', true, 1.5],
  ['day', 'one programme day', false, 1.2],
];

type Results = Record<string, number>;

type Release = { objects: number; tasks: Omit<Tasks, 'folder'> };

function makeRelease(size: EventSize, folder: string): Release {
  const lines = [...eventLines({ seed: 1, size, release: 1 })];
  const file = path.join(folder, `${size}.jsonl`);
  writeFileSync(file, lines.map((line) => JSON.stringify(line)).join('\n'));
  const ofKind = (kind: string) => lines.filter(({ objectClass }) => objectClass === kind);
  const [timeslots, persons] = [ofKind('Timeslot'), ofKind('Person')];
  const looked = Array.from({ length: 1000 }, (_, n) => persons[(n * 7919) % persons.length]._id);
  const classifierOf = (name: string) =>
    ofKind('Classifier').find(({ data }) => data!.name === name)!._id;
  const tasks = {
    file,
    day: timeslots[0]._id,
    persons: looked,
    words: ['coast', 'harbour'],
    filter: {
      words: ['tides', 'evidence'],
      classifiers: [classifierOf('Session'), classifierOf('Workshop')],
    },
    favourite: timeslots[timeslots.length >> 1]._id,
  } satisfies Release['tasks'];
  return { objects: lines.length, tasks };
}

async function measureSide(
  { program, release: { tasks } }: Side,
  options: string[] = [],
): Promise<Results> {
  const folder = mkdtempSync(path.join(path.dirname(tasks.file), 'run-'));
  const file = path.join(folder, 'tasks.json');
  writeFileSync(file, JSON.stringify({ ...tasks, folder }));
  try {
    const { stdout } = await run(process.execPath, [...options, program, file]);
    return JSON.parse(stdout.trim().split('\n').at(-1)!);
  } finally {
    rmSync(folder, { recursive: true });
  }
}

/** In MB. */
const MOST = 256;

/**
 * In MB: the smallest heap in which all the work can be done. What Node takes when it may have more
 * tells of the machine, not of the work.
 */
async function findLeastMemory(side: Side): Promise<number> {
  let [tooLittle, enough] = [0, MOST];
  while (enough - tooLittle > 4) {
    const size = (tooLittle + enough) / 2;
    const limits = [`--max-old-space-size=${size}`, '--max-semi-space-size=1'];
    if (await measureSide(side, limits).catch(() => undefined)) enough = size;
    else tooLittle = size;
  }
  if (enough === MOST) throw new Error(`${side.program} needs more than ${MOST} MB, or fails.`);
  return enough;
}

const middle = (runs: Results[], name: string) => median(runs.map((results) => results[name]));

type Side = { program: string; release: Release };

/** By turns: what slows the machine down slows both. */
async function measureSides(ours: Side, bare: Side) {
  const runs: Record<'ours' | 'bare', Results[]> = { ours: [], bare: [] };
  for (let round = 0; round < RUNS; round++) {
    runs.ours.push(await measureSide(ours));
    runs.bare.push(await measureSide(bare));
  }
  return runs;
}

function checkAnswers(ours: Results, bare: Results): void {
  for (const name of Object.keys(bare))
    if (name.endsWith(' found') && ours[name] !== bare[name])
      throw new Error(`${name}: ${ours[name]} objects, and ${bare[name]} in plain SQLite`);
}

async function* compare([own, plain]: Side[]): AsyncGenerator<Row> {
  const { ours, bare } = await measureSides(own, plain);
  checkAnswers(ours[0], bare[0]);
  for (const [name, title, bar] of BARS)
    yield {
      name: title,
      ours: middle(ours, name),
      bare: name in bare[0] ? middle(bare, name) : undefined,
      bar,
    };
}

/** We keep what was read in memory, where plain SQLite reads it again: an alarm, not a goal. */
async function compareMemory([own, plain]: Side[]): Promise<Row> {
  const ours = await findLeastMemory(own);
  return { name: 'least memory', ours, bare: await findLeastMemory(plain), bar: 3, unit: 'MB' };
}

/** Compared with what the smaller event takes: as many times that, where the time may grow. */
async function* measureGrowth(big: Release, huge: Release, program: string): AsyncGenerator<Row> {
  const { ours, bare } = await measureSides({ program, release: huge }, { program, release: big });
  for (const [name, title, grows, bar] of GROWTH) {
    const expected = middle(bare, name) * (grows ? huge.objects / big.objects : 1);
    yield { name: title, ours: middle(ours, name), bare: expected, bar };
  }
}

export async function* measure(): AsyncGenerator<Row | string> {
  const programs = [
    await bundleForNode('database/ours.ts'),
    await bundleForNode('database/bare.ts'),
  ];
  const folder = mkdtempSync(path.join(os.tmpdir(), 'bench-'));
  try {
    const sidesOf = (release: Release) => programs.map((program) => ({ program, release }));
    const big = makeRelease('big', folder);
    yield 'Database, small event';
    yield* compare(sidesOf(makeRelease('small', folder)));
    yield 'Database, big event';
    yield* compare(sidesOf(big));
    yield await compareMemory(sidesOf(big));
    yield 'Database, four times as big';
    yield* measureGrowth(big, makeRelease('huge', folder), programs[0]);
  } finally {
    rmSync(folder, { recursive: true });
  }
}
