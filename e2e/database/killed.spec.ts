import { spawn, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { createInterface } from 'node:readline';

import { chromium, expect, test } from '@playwright/test';

import { mix } from '../../demo/content/random.ts';
import type { Program } from './page';
import { nodeProgram, servePage } from './programs';
import type { State } from './writer';

declare const program: Program;

const SEED = 1;
const MOMENTS = Array.from({ length: 20 }, (_, index) => mix(SEED, index) % 250);

// A trace cannot outlive its browser.
test.use({ trace: 'off' });

const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time));

/** Whole writes only, and at least what had been confirmed. */
function check(state: State, saved: number, moment: number): void {
  expect(state.broken, `killed after ${moment} ms`).toEqual([]);
  expect(state.last, `killed after ${moment} ms`).toBeGreaterThanOrEqual(saved);
}

async function kill(child: ChildProcess): Promise<void> {
  const ended = once(child, 'exit');
  process.kill(-child.pid!, 'SIGKILL');
  await ended;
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
  for (const moment of [...MOMENTS, 0]) {
    const child = spawn(node, [file, 'write'], { env, detached: true });
    const lines = createInterface(child.stdout)[Symbol.asyncIterator]();
    check(JSON.parse((await lines.next()).value!), saved, moment);
    await wait(moment);
    await kill(child);
    for await (const line of lines) saved = Number(line);
  }
  expect(saved).toBeGreaterThan(MOMENTS.length);
});

const FLAGS = ['--headless', '--no-sandbox', '--no-startup-window', '--remote-debugging-port=0'];

/** Chromium on a profile of its own, as a process that can be killed. */
async function startBrowser(profile: string) {
  const portFile = path.join(profile, 'DevToolsActivePort');
  rmSync(portFile, { force: true });
  const program = process.env.BROWSER_PATH ?? chromium.executablePath();
  const flags = [...FLAGS, `--user-data-dir=${profile}`];
  const child = spawn(program, flags, { detached: true, stdio: 'ignore' });
  let port: string | undefined;
  while (!port) {
    await wait(10);
    if (existsSync(portFile)) [, port] = /^(\d+)\n/.exec(readFileSync(portFile, 'utf8')) ?? [];
  }
  const browser = await chromium.connectOverCDP(`http://127.0.0.1:${port}`);
  return { child, page: await browser.contexts()[0].newPage() };
}

test('in Chromium, a killed browser keeps whole writes and all that was saved', async () => {
  const server = await servePage();
  let saved = 0;
  for (const moment of [...MOMENTS, 0]) {
    const { child, page } = await startBrowser(folder);
    await page.exposeFunction('report', (write: number) => void (saved = write));
    await page.goto(server.url);
    await page.waitForFunction(() => 'program' in globalThis);
    check(await page.evaluate(() => program.readState()), saved, moment);
    await page.evaluate(() => void program.writeOn((globalThis as never as Reporter).report));
    await wait(moment);
    await kill(child);
  }
  server.close();
  expect(saved).toBeGreaterThan(MOMENTS.length);
});

type Reporter = { report(saved: number): void };
