/*
 * Kills a writing program again and again, in Node and in Chromium, and looks at what is left.
 * Each round opens the same folder, checks the state that the round before left, writes on for a
 * given time and is killed. Confirmed writes are counted outside the killed process, so the number
 * survives and serves as the lower bound for the next check.
 */
import { spawn } from 'node:child_process';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { createInterface } from 'node:readline';

import { expect, test } from '@playwright/test';

import { mix } from '../../demo/content/random.ts';
import { kill, leaveHalfEntry, startBrowser, wait } from '../killableBrowser';
import type { Program } from './page';
import { nodeProgram, servePage } from './programs';
import type { State } from './writer';

declare const program: Program;

const SEED = 1;
/**
 * Twenty waits from 0 to 249 ms. They come from a fixed seed, so a failure can be repeated with
 * the same moments.
 */
const MOMENTS = Array.from({ length: 20 }, (_, index) => mix(SEED, index) % 250);

// A trace cannot outlive its browser.
test.use({ trace: 'off' });

/** Whole writes only, and at least what had been confirmed. */
function check(state: State, saved: number, moment: number): void {
  // More than `saved` is allowed, because a write may be stored before its confirmation gets out.
  expect(state.broken, `killed after ${moment} ms`).toEqual([]);
  expect(state.last, `killed after ${moment} ms`).toBeGreaterThanOrEqual(saved);
}

let folder: string;
test.beforeEach(() => void (folder = mkdtempSync(path.join(os.tmpdir(), 'killed-'))));
test.afterEach(() => rmSync(folder, { recursive: true, maxRetries: 5 }));

test('in Node, a killed app keeps whole writes and all that was saved', async () => {
  const file = path.join(folder, 'program.mjs');
  writeFileSync(file, await nodeProgram());
  const node = path.join(__dirname, '../../node_modules/.bin/node');
  const env = { ...process.env, DATABASE_FOLDER: folder };
  let saved = 0;
  // The additional round at the end checks what the last of the twenty kills left.
  for (const moment of [...MOMENTS, 0]) {
    const child = spawn(node, [file, 'write'], { env, detached: true });
    // One iterator serves the whole output: its first line is the state that was found, the later
    // ones are numbers of confirmed writes.
    const lines = createInterface(child.stdout)[Symbol.asyncIterator]();
    check(JSON.parse((await lines.next()).value!), saved, moment);
    await wait(moment);
    await kill(child);
    // Read after the kill, so confirmations still in the pipe count too; the last line wins.
    for await (const line of lines) saved = Number(line);
  }
  // Guards against a run in which hardly anything was written and the checks had nothing to find.
  expect(saved).toBeGreaterThan(MOMENTS.length);
});

test('in Chromium, a killed browser keeps whole writes and all that was saved', async () => {
  const server = await servePage();
  let saved = 0;
  for (const moment of [...MOMENTS, 0]) {
    const { child, page } = await startBrowser(folder);
    await page.exposeFunction('report', (write: number) => void (saved = write));
    await page.goto(server.url);
    await page.waitForFunction(() => 'program' in globalThis);
    check(await page.evaluate(() => program.readState()), saved, moment);
    // `void` keeps the promise from being returned; `evaluate` would otherwise wait for the
    // writing to end.
    await page.evaluate(() => void program.writeOn((globalThis as never as Reporter).report));
    await wait(moment);
    await kill(child);
    // Done between the kill and the next start, while no browser has the folder open.
    leaveHalfEntry(folder);
  }
  server.close();
  expect(saved).toBeGreaterThan(MOMENTS.length);
});

type Reporter = { report(saved: number): void };
