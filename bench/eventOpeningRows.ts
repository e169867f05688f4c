import { chromium, type Page } from '@playwright/test';

import { EVENT_IDS } from '../demo/society/events.ts';
import { prepareBuild } from '../scripts/prepareBuild.mjs';
import { median, type Row } from './rows.ts';
import { runSociety } from './society.ts';
import { exportApp, serve } from './webBuild.ts';

const WARM_UP = 2;
const RUNS = 9;

/** The list of the event's 15,000 persons. */
const LIST = 'participants';
const TAB = 'Everyone';

const tile = (page: Page) => page.getByRole('button', { name: /Coast & Ocean Congress/ }).first();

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
  await page.goto(url);
  await tile(page).click();
  await page.getByRole('button', { name: 'Install' }).click();
  await page.getByRole('button', { name: 'Use event timezone' }).click({ timeout: 60_000 });
  await page.unroute(changes);
  // The last of the installation is written.
  await page.waitForTimeout(3000);
}

/** Runs in the page: presses the list's tab as soon as it is there, and notes its first row. */
function watchOpening(tab: string) {
  addEventListener('pointerup', () => performance.mark('tap'), { capture: true, once: true });
  let isPressed = false;
  new MutationObserver((_, observer) => {
    const button = document.querySelector<HTMLElement>(`[role=tab][aria-label="${tab}"]`);
    if (button && !isPressed) {
      isPressed = true;
      performance.mark('tabs');
      button.click();
    }
    if (!isPressed || !document.querySelector('[aria-label="Save"]')) return;
    observer.disconnect();
    requestAnimationFrame(() => setTimeout(() => performance.mark('row')));
  }).observe(document, { subtree: true, childList: true });
}

/**
 * Runs in the page: reads the event's file, whole as the app must to answer its screens at once, and
 * parses the persons.
 */
async function readPersons(file: string) {
  const answer = <T>(request: IDBRequest<T>) =>
    new Promise<T>((resolve, reject) => {
      request.onsuccess = () => resolve(request.result);
      request.onerror = () => reject(request.error);
    });
  const start = performance.now();
  const database = await answer(indexedDB.open(file));
  const store = database.transaction('part').objectStore('part');
  const keys = await answer(store.getAllKeys());
  const texts = await answer<Uint8Array[]>(store.getAll());
  const decoder = new TextDecoder();
  const parse = (text: Uint8Array) => JSON.parse(decoder.decode(text)) as object[];
  const ofPersons = texts.filter((_, index) => (keys[index] as string[])[0] === 'Person');
  const persons = ofPersons.flatMap(parse);
  const time = performance.now() - start;
  database.close();
  if (persons.length < 14_000) throw new Error(`The event has only ${persons.length} persons.`);
  return time;
}

async function openOnce(page: Page, url: string) {
  await page.goto(url);
  await tile(page).waitFor();
  // Nobody taps at once.
  await page.waitForTimeout(1000);
  await page.evaluate(watchOpening, TAB);
  // Online, the app first asks for a newer release.
  await page.context().setOffline(true);
  await tile(page).click();
  const marks = await page.waitForFunction(() => {
    const [tap, tabs, row] = ['tap', 'tabs', 'row'].map(
      (name) => performance.getEntriesByName(name)[0]?.startTime,
    );
    return row && { tabs: tabs! - tap!, row: row - tap! };
  });
  const times = (await marks.jsonValue()) as { tabs: number; row: number };
  await page.context().setOffline(false);
  return { ...times, bare: await page.evaluate(readPersons, `${EVENT_IDS.congress}.realm`) };
}

export async function* measure(): AsyncGenerator<Row | string> {
  yield 'an installed event in a browser';
  await prepareBuild({});
  const society = await runSociety();
  const app = await serve(await exportApp('ours', {}));
  const browser = await chromium.launch({ executablePath: process.env.BROWSER_PATH });
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  await installEvent(page, app.url);
  const runs: Awaited<ReturnType<typeof openOnce>>[] = [];
  for (let count = 0; count < WARM_UP + RUNS; count++) runs.push(await openOnce(page, app.url));
  const of = (name: 'tabs' | 'row' | 'bare') =>
    median(runs.slice(WARM_UP).map((times) => times[name]));
  yield { name: 'tap to its tabs', ours: of('tabs') };
  yield { name: 'tap to the first of 15,000 persons', ours: of('row'), bare: of('bare'), bar: 3 };
  await browser.close();
  app.server.close();
  await society.demo?.close();
}
