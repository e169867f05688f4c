import { execFile } from 'node:child_process';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { promisify } from 'node:util';

import { eventLines, type EventLine } from '../demo/content/generateEvent.ts';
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
  ['memory', 'peak memory'],
];

type Results = Record<string, number>;

function tasksOf(lines: EventLine[], folder: string): Omit<Tasks, 'folder'> {
  const file = path.join(folder, 'release.jsonl');
  writeFileSync(file, lines.map((line) => JSON.stringify(line)).join('\n'));
  const timeslots = lines.filter(({ objectClass }) => objectClass === 'Timeslot');
  const persons = lines.filter(({ objectClass }) => objectClass === 'Person');
  const looked = Array.from({ length: 1000 }, (_, n) => persons[(n * 7919) % persons.length]._id);
  const [day] = timeslots;
  const favourite = timeslots[timeslots.length >> 1]._id;
  const classifierOf = (name: string) =>
    lines.find(({ objectClass, data }) => objectClass === 'Classifier' && data!.name === name)!._id;
  const filter: Tasks['filter'] = {
    words: ['tides', 'evidence'],
    classifiers: [classifierOf('Session'), classifierOf('Workshop')],
  };
  return { file, day: day._id, persons: looked, words: ['coast', 'harbour'], filter, favourite };
}

async function measureSide(program: string, tasks: Omit<Tasks, 'folder'>): Promise<Results> {
  const folder = mkdtempSync(path.join(path.dirname(tasks.file), 'run-'));
  const file = path.join(folder, 'tasks.json');
  writeFileSync(file, JSON.stringify({ ...tasks, folder }));
  const { stdout } = await run(process.execPath, [program, file]);
  rmSync(folder, { recursive: true });
  return JSON.parse(stdout.trim().split('\n').at(-1)!);
}

const middle = (runs: Results[], name: string) => median(runs.map((results) => results[name]));

function checkAnswers(ours: Results, bare: Results): void {
  for (const name of Object.keys(bare))
    if (name.endsWith(' found') && ours[name] !== bare[name])
      throw new Error(`${name}: ${ours[name]} objects, and ${bare[name]} in plain SQLite`);
}

async function measureSides(size: EventSize, [ours, bare]: string[]) {
  const folder = mkdtempSync(path.join(os.tmpdir(), 'bench-'));
  const runs: Record<'ours' | 'bare', Results[]> = { ours: [], bare: [] };
  try {
    const tasks = tasksOf([...eventLines({ seed: 1, size, release: 1 })], folder);
    for (let round = 0; round < RUNS; round++) {
      runs.ours.push(await measureSide(ours, tasks));
      runs.bare.push(await measureSide(bare, tasks));
      checkAnswers(runs.ours[round], runs.bare[round]);
    }
  } finally {
    rmSync(folder, { recursive: true });
  }
  return runs;
}

async function* measureEvent(size: EventSize, programs: string[]): AsyncGenerator<Row> {
  const { ours, bare } = await measureSides(size, programs);
  for (const [name, title, bar] of BARS)
    yield {
      name: title,
      ours: middle(ours, name),
      bare: name in bare[0] ? middle(bare, name) : undefined,
      bar,
      unit: name === 'memory' ? 'MB' : 'ms',
    };
}

export async function* measure(): AsyncGenerator<Row | string> {
  const programs = [
    await bundleForNode('database/ours.ts'),
    await bundleForNode('database/bare.ts'),
  ];
  yield 'Database, small event';
  yield* measureEvent('small', programs);
  yield 'Database, big event';
  yield* measureEvent('big', programs);
}
