/*
 * Measures how soon the first tile is drawn in a browser, for the real app and for the bare one,
 * and yields a title and then a row with both medians. Each side keeps one page for all its runs.
 * A script inside the page logs the moment, and the test waits for that message.
 */
import { chromium, type Page } from '@playwright/test';

import { prepareBuild } from '../scripts/prepareBuild.mjs';
import { median, type Row } from './rows.ts';
import { runSociety } from './society.ts';
import { exportApp, serve } from './webBuild.ts';

const WARM_UP = 4;
const RUNS = 15;

async function firstTileOf(url: string): Promise<string> {
  const grid = await (await fetch(`${url}/api/events/latest/grid`)).json();
  return grid.find(({ kind }: { kind: string }) => kind === 'event').name;
}

/** Runs in the page: tells when the frame with the first tile has been drawn. */
function watchFirstTile(name: string) {
  // The script runs before the page has a body, so it watches the document itself.
  new MutationObserver((_, observer) => {
    if (!document.body?.textContent?.includes(name)) return;
    observer.disconnect();
    // A frame callback runs before the drawing; the timeout set in it runs after.
    requestAnimationFrame(() => setTimeout(() => console.log('first tile', performance.now())));
  }).observe(document, { subtree: true, childList: true });
}

async function openOnce(page: Page, url: string): Promise<number> {
  await page.goto('about:blank');
  // Asking the page would run the testing tool's script in the middle of the start.
  const told = page.waitForEvent('console', (message) => message.text().startsWith('first tile'));
  // The wait above must exist before this call, since the tile can be drawn before `goto` returns.
  // A message `first tile 812.4` gives 812.4.
  await page.goto(url);
  const time = Number((await told).text().split(' ').at(-1));
  // The stored state is written after the first frame.
  await page.waitForTimeout(500);
  return time;
}

export async function* measure(): AsyncGenerator<Row | string> {
  yield 'start in a browser';
  await prepareBuild({});
  const society = await runSociety();
  const tile = await firstTileOf(society.url);
  // One after the other: they share the bundler's cache.
  const ours = await serve(await exportApp('ours', {}));
  const bare = await serve(await exportApp('bare', { APP_ENTRY: 'bench/start/bareApp.tsx' }));
  const browser = await chromium.launch({ executablePath: process.env.BROWSER_PATH });
  const sides = [ours.url, `${bare.url}/?demo=${society.url}`].map((url) => ({ url, times: [0] }));
  const pages = await Promise.all(
    sides.map(async () => {
      // A context of its own gives each side its own storage and cache, which last from run to
      // run.
      const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
      await context.addInitScript(watchFirstTile, tile);
      return context.newPage();
    }),
  );
  // The sides take turns, so a slow spell of the machine touches both.
  for (let count = 0; count < WARM_UP + RUNS; count++)
    for (const [index, { url, times }] of sides.entries())
      times.push(await openOnce(pages[index]!, url));
  // Each list starts with a 0 and gets 19 times; dropping 1 + 4 entries leaves the 15 that count.
  const [own, least] = sides.map(({ times }) => median(times.slice(1 + WARM_UP)));
  yield { name: 'first tile of the stored grid', ours: own!, bare: least!, bar: 1.5 };
  await browser.close();
  ours.server.close();
  bare.server.close();
  await society.demo?.close();
}
