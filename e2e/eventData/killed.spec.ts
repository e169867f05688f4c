/*
 * Kills a browser again and again while it installs an event, and checks after each restart what
 * its storage holds. Every round opens the same profile folder, compares the state with the
 * recorded releases and saved items, starts an installation, saves a note in the middle of it and
 * kills the process. A last installation runs undisturbed and must be complete after one more
 * kill.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';

import { expect, test } from '@playwright/test';

import { mix } from '../../demo/content/random.ts';
import { startDemo } from '../demoServer';
import { kill, leaveHalfEntry, startBrowser, wait } from '../killableBrowser';
import type { Program } from './page';
import { servePage } from './servePage';

declare const program: Program;

const EVENT = '6a11c0a57e00000000000003';
const SEED = 3;
/**
 * Waits below 900 ms, half of each before the save and half after it: 500 means 250 ms, the save,
 * then 250 ms until the kill.
 */
const MOMENTS = Array.from({ length: 20 }, (_, index) => mix(SEED, index) % 900);

// A trace cannot outlive its browser.
test.use({ trace: 'off' });
test.setTimeout(120_000);

test('a killed browser keeps the old event or the new one, and what the user saved', async () => {
  const folder = mkdtempSync(path.join(os.tmpdir(), 'killed-'));
  const demo = await startDemo();
  const server = await servePage();
  const notes: string[] = [];
  const favourites: string[] = [];
  // Release 0 stands for a device without the event; `empty` is what the page's `readState` gives
  // as content then.
  const releases = [{ release: 0, content: 'empty' }];
  const seen = new Set<string>();

  const open = async () => {
    const { child, page } = await startBrowser(folder);
    await page.goto(`${server.url}?demo=${demo.url}`);
    await page.waitForFunction(() => 'program' in globalThis);
    await page.evaluate(() => program.start());
    return { child, page };
  };

  for (const [index, moment] of MOMENTS.entries()) {
    const { child, page } = await open();
    const state = await page.evaluate((id) => program.readState(id), EVENT);
    const context = `killed after ${moment} ms`;
    // At least what is recorded, and nothing in between two releases.
    const possible = releases.filter(({ release }) => release >= state.release);
    // Content may be ahead of the recorded release but not behind it: with releases 0, 2 and 3 and
    // a record of 2, the content of 2 or 3 passes, that of 0 or a mixture does not.
    expect(
      possible.map(({ content }) => content),
      context,
    ).toContain(state.content);
    expect(state.notes, context).toEqual(notes);
    expect(state.favourites, context).toEqual(expect.arrayContaining(favourites));
    seen.add(state.content);

    // Round 0 records the release that is there, odd rounds make a new one, and the other even
    // rounds install the latest once more.
    if (index === 0 || index % 2) {
      if (index > 0) await demo.release(EVENT);
      releases.push(await page.evaluate((id) => program.latest(id), EVENT));
    }
    // `void` lets the call return at once, so the installation is still running during the waits
    // and the save.
    await page.evaluate((id) => void program.install(id), EVENT);
    await wait(moment / 2);
    const note = `note ${index}`;
    // Awaited, unlike the installation: what it has confirmed must outlast the kill.
    const favourite = await page.evaluate(([id, name]) => program.save(id, name), [EVENT, note]);
    notes.push(note);
    if (favourite) favourites.push(favourite);
    await wait(moment / 2);
    await kill(child);
    leaveHalfEntry(folder);
  }

  const { child, page } = await open();
  await demo.release(EVENT);
  releases.push(await page.evaluate((id) => program.latest(id), EVENT));
  expect(await page.evaluate((id) => program.install(id), EVENT)).toBeNull();
  await kill(child);
  // What is installed counts as that from then on.
  const last = await open();
  const state = await last.page.evaluate((id) => program.readState(id), EVENT);
  expect(state).toMatchObject(releases.at(-1)!);
  // Guards the test itself: if the kills had left only a few different contents, the rounds would
  // have proved little.
  expect(seen.size).toBeGreaterThan(3);
  await kill(last.child);
  server.close();
  demo.close();
  rmSync(folder, { recursive: true, maxRetries: 5 });
});
