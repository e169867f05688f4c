/*
 * Compares how long the same number of changed lines takes in a big event and in a small one. For
 * each run it writes a generated release into a new folder and starts the bundled update program
 * in a process of its own, which answers with its medians as JSON on the last line. The big
 * event's times become `ours` and the small one's `bare`, each the median over three runs.
 */
import { execFile } from 'node:child_process';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { promisify } from 'node:util';

import { eventLines } from '../demo/content/generateEvent.ts';
import type { EventSize } from '../demo/content/sizes.ts';
import { bundleForNode } from './bundle.ts';
import { median, type Row } from './rows.ts';

const RUNS = 3;
const run = promisify(execFile);

type Times = Record<'usable' | 'safe' | 'opened', number>;

async function measureEvent(program: string, size: EventSize): Promise<Times> {
  const folder = mkdtempSync(path.join(os.tmpdir(), 'bench-'));
  const file = path.join(folder, 'release.jsonl');
  const lines = [...eventLines({ seed: 1, size, release: 1 })];
  writeFileSync(file, lines.map((line) => JSON.stringify(line)).join('\n'));
  const { stdout } = await run(process.execPath, [program, file, path.join(folder, 'database')]);
  rmSync(folder, { recursive: true });
  return JSON.parse(stdout.trim().split('\n').at(-1)!);
}

/** The bar holds for the big event's time as a multiple of the small one's. */
export async function* measure(): AsyncGenerator<Row | string> {
  const program = await bundleForNode('eventUpdate/update.ts');
  const big: Times[] = [];
  const small: Times[] = [];
  // By turns, so that a slower spell of the machine falls on both sizes.
  for (let round = 0; round < RUNS; round++) {
    small.push(await measureEvent(program, 'small'));
    big.push(await measureEvent(program, 'big'));
  }
  // With a bar of 3, a small event's 20 ms allow the big one 60 ms.
  const row = (name: string, time: keyof Times, bar?: number): Row => ({
    name,
    ours: median(big.map((times) => times[time])),
    bare: median(small.map((times) => times[time])),
    bar,
  });
  yield 'Update, 200 lines: big, small event';
  yield row('usable', 'usable', 3);
  yield row('safe on disk', 'safe', 3);
  yield row('safe, with the first use of the event', 'opened');
}
