import { spawn, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { appendFileSync, existsSync, globSync, readFileSync, rmSync } from 'node:fs';
import path from 'node:path';

import { chromium } from '@playwright/test';

const FLAGS = ['--headless', '--no-sandbox', '--no-startup-window', '--remote-debugging-port=0'];

export const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time));

/** Ends a process that leads its own group, and all that it started, at once. */
export async function kill(child: ChildProcess): Promise<void> {
  const ended = once(child, 'exit');
  process.kill(-child.pid!, 'SIGKILL');
  await ended;
}

/** Chromium on a profile of its own, as a process that can be killed. */
export async function startBrowser(profile: string) {
  const portFile = path.join(profile, 'DevToolsActivePort');
  rmSync(portFile, { force: true });
  const program = process.env.BROWSER_PATH ?? chromium.executablePath();
  const flags = [...FLAGS, `--user-data-dir=${profile}`];
  const child = spawn(program, flags, { detached: true, stdio: 'ignore' });
  // A test that fails kills nothing more.
  const end = () => void kill(child);
  process.once('exit', end);
  child.once('exit', () => process.off('exit', end));
  let port: string | undefined;
  while (!port) {
    await wait(10);
    if (existsSync(portFile)) [, port] = /^(\d+)\n/.exec(readFileSync(portFile, 'utf8')) ?? [];
  }
  const browser = await chromium.connectOverCDP(`http://127.0.0.1:${port}`);
  return { child, page: await browser.contexts()[0].newPage() };
}

/**
 * What a kill between two of the browser's own writes leaves: the head of an entry in its log. Newer
 * browsers keep some profiles' databases without one.
 */
export function leaveHalfEntry(profile: string): void {
  const logs = globSync(path.join(profile, 'Default/IndexedDB/*/*.log')).sort();
  if (logs.length) appendFileSync(logs.at(-1)!, Buffer.from([1, 2, 3, 4, 100, 0, 1]));
}
