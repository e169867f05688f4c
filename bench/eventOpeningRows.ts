import { chromium, type Page } from '@playwright/test';

import { EVENT_IDS } from '../demo/society/events.ts';
import { prepareBuild } from '../scripts/prepareBuild.mjs';
import { bigEventTile, installBigEvent } from './bigEvent.ts';
import { median, type Row } from './rows.ts';
import { runSociety } from './society.ts';
import { exportApp, serve } from './webBuild.ts';

/** TypeScript doesn't know it yet. */
declare const scheduler: {
  postTask(task: () => void, options: { priority: 'user-blocking' }): void;
};

const WARM_UP = 2;
const RUNS = 9;

/** The list of the event's 15,000 persons. */
const LIST = 'participants';
const TAB = 'Everyone';

/** Installs the big event with its list of persons as the first page behind the news. */
async function installEvent(page: Page, url: string): Promise<void> {
  const changes = /\/changes\//;
  await page.route(changes, async (route) => {
    const response = await route.fetch();
    const text = await response.text();
    const tab = /"screen":"speakers","label":"Speakers"/;
    const body = text.replace(tab, `"screen":"${LIST}","label":"${TAB}"`);
    await route.fulfill({ response, body });
  });
  await installBigEvent(page, url);
  await page.unroute(changes);
}

/**
 * Runs in the page: presses the list's tab as soon as it is there, and answers when that was and when
 * its first row was drawn, in milliseconds after the tap.
 */
function watchOpening(tab: string): Promise<{ tabs: number; row: number }> {
  let tap = 0;
  let tabs = 0;
  addEventListener('pointerup', () => (tap = performance.now()), { capture: true, once: true });
  return new Promise((resolve) => {
    new MutationObserver((_, observer) => {
      const button = document.querySelector<HTMLElement>(`[role=tab][aria-label="${tab}"]`);
      if (button && !tabs) {
        tabs = performance.now() - tap;
        button.click();
      }
      if (!tabs || !document.querySelector('[aria-label="Save"]')) return;
      observer.disconnect();
      const tell = () => resolve({ tabs, row: performance.now() - tap });
      // Comes right after the frame, before whatever else waits.
      requestAnimationFrame(() => scheduler.postTask(tell, { priority: 'user-blocking' }));
    }).observe(document, { subtree: true, childList: true });
  });
}

/** Runs in the page: reads the event's persons and parses them. */
async function readPersons(file: string): Promise<number> {
  const answer = <T>(request: IDBRequest<T>) =>
    new Promise<T>((resolve, reject) => {
      request.onsuccess = () => resolve(request.result);
      request.onerror = () => reject(request.error);
    });
  const start = performance.now();
  const database = await answer(indexedDB.open(file));
  const store = database.transaction('part').objectStore('part');
  const range = IDBKeyRange.bound(['Person'], ['Person', []]);
  const texts = await answer<Uint8Array[]>(store.getAll(range));
  const decoder = new TextDecoder();
  const persons = texts.flatMap((text) => JSON.parse(decoder.decode(text)) as object[]);
  const time = performance.now() - start;
  database.close();
  if (persons.length < 14_000) throw new Error(`The event has only ${persons.length} persons.`);
  return time;
}

async function openOnce(page: Page, url: string) {
  await page.goto(url);
  await bigEventTile(page).waitFor();
  // On a first visit, and without a service worker each one is, the event's code comes after a while.
  await page.waitForTimeout(4000);
  const opening = page.evaluate(watchOpening, TAB);
  // Online, the app first asks for a newer release.
  await page.context().setOffline(true);
  await bigEventTile(page).click();
  const times = await opening;
  await page.context().setOffline(false);
  // The app still has work of its own.
  await page.waitForTimeout(500);
  const persons = await page.evaluate(readPersons, `${EVENT_IDS.congress}.realm`);
  return { ...times, persons };
}

type Times = Awaited<ReturnType<typeof openOnce>>;

/** Medians, once the browser has compiled the app. */
async function openOften(page: Page, url: string): Promise<Times> {
  const runs: Times[] = [];
  for (let count = 0; count < WARM_UP + RUNS; count++) runs.push(await openOnce(page, url));
  const of = (name: keyof Times) => median(runs.slice(WARM_UP).map((times) => times[name]));
  return { tabs: of('tabs'), row: of('row'), persons: of('persons') };
}

function* rowsOf({ tabs, row, persons }: Times, bar?: number): Generator<Row> {
  yield { name: 'tap to its tabs', ours: tabs };
  yield { name: 'tap to the first of 15,000 persons', ours: row, bare: persons, bar };
}

export async function* measure(): AsyncGenerator<Row | string> {
  yield 'An installed event in a browser';
  await prepareBuild({});
  const society = await runSociety();
  const app = await serve(await exportApp('ours', {}));
  const browser = await chromium.launch({ executablePath: process.env.BROWSER_PATH });
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  await installEvent(page, app.url);
  yield* rowsOf(await openOften(page, app.url), 2);
  yield 'The same with a processor slowed 4 times';
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  yield* rowsOf(await openOften(page, app.url));
  await browser.close();
  app.server.close();
  await society.demo?.close();
}
