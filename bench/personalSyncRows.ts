/*
 * Compares a sync of saved objects in the app's code with the same work in plain SQLite. `measure`
 * writes a generated event into a temporary folder and runs the bundled program on it in a process
 * of its own. The medians come back as JSON in the last line of its output.
 */
import { execFile } from 'node:child_process';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { promisify } from 'node:util';

import { eventLines } from '../demo/content/generateEvent.ts';
import { bundleForNode } from './bundle.ts';
import type { Row } from './rows.ts';

type Times = Record<'rows' | 'apply' | 'safe', number>;

export async function* measure(): AsyncGenerator<Row | string> {
  const program = await bundleForNode('personalSync/sync.ts');
  const folder = mkdtempSync(path.join(os.tmpdir(), 'bench-'));
  const file = path.join(folder, 'release.jsonl');
  const lines = [...eventLines({ seed: 1, size: 'big', release: 1 })];
  writeFileSync(file, lines.map((line) => JSON.stringify(line)).join('\n'));
  const { stdout } = await promisify(execFile)(process.execPath, [program, file, folder]);
  rmSync(folder, { recursive: true });
  const { ours, bare }: Record<'ours' | 'bare', Times> = JSON.parse(
    stdout.trim().split('\n').at(-1)!,
  );
  yield 'Sync of 2,000 saved objects';
  yield { name: 'rows for the backend', ours: ours.rows, bare: bare.rows, bar: 1 };
  yield { name: 'an answer that changes all', ours: ours.apply, bare: bare.apply, bar: 1 };
  // The bare time of `apply` already contains its COMMIT, so it serves here as well. Without a bar
  // the row can't fail.
  yield { name: 'the same until safe on disk', ours: ours.safe, bare: bare.apply };
}
