/*
 * Measures how soon the programme of a big event shows sessions, when its tab is opened and when
 * the day is changed, against a plain script that reads sessions from IndexedDB and draws simple
 * rows. `measureOnce` loads the app anew and takes all figures, `measureOften` reduces many such
 * runs to medians, and `rowsOf` turns those into table rows. The event has to be installed in the
 * page before the first run. The second table repeats everything in the same page with a slowed
 * processor.
 */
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

/**
 * Runs in the page: presses a tab, and answers how long it takes until the programme shows sessions
 * that were not there before.
 */
function pressTab(tab: HTMLElement | SVGElement): Promise<number> {
  const rows = () => [...document.querySelectorAll('[role=tabpanel] [aria-label="Save"]')];
  // Keeps the elements themselves, not their number, so that another day counts even if it has as
  // many rows. When the tab is first opened and no rows are there, any row is new.
  const old = new Set(rows());
  return new Promise((resolve) => {
    const start = performance.now();
    // The observer is in place before the click, so that even a change made during the click is
    // seen. It disconnects at the first new row, so later changes can't start a second report.
    new MutationObserver((_, observer) => {
      if (!rows().some((row) => !old.has(row))) return;
      observer.disconnect();
      const tell = () => resolve(performance.now() - start);
      // Comes right after the frame, before whatever else waits.
      requestAnimationFrame(() => scheduler.postTask(tell, { priority: 'user-blocking' }));
    }).observe(document, { subtree: true, childList: true });
    (tab as HTMLElement).click();
  });
}

type Slot = { id: string; name: string; start: string; parent?: string };

/** Runs in the page: reads the sessions of a day from the event's file and draws a plain row of each. */
async function readAndDraw({ file, day }: { file: string; day: number }): Promise<number> {
  // Turns an IndexedDB request into a promise.
  const answer = <T>(request: IDBRequest<T>) =>
    new Promise<T>((resolve, reject) => {
      request.onsuccess = () => resolve(request.result);
      request.onerror = () => reject(request.error);
    });
  const begin = performance.now();
  const database = await answer(indexedDB.open(file));
  const store = database.transaction('part').objectStore('part');
  // Covers every key that begins with 'Timeslot' and has a number or string next. IndexedDB sorts
  // a shorter array before its longer continuations, and arrays after numbers and strings, so the
  // empty array is an upper end.
  const range = IDBKeyRange.bound(['Timeslot'], ['Timeslot', []]);
  const texts = await answer<Uint8Array[]>(store.getAll(range));
  const decoder = new TextDecoder();
  // The first entry of a page holds numbers.
  const slots = texts.flatMap((text) => (JSON.parse(decoder.decode(text)) as Slot[]).slice(1));
  // Slots without a parent are the days, sorted by start. `day` counts from zero, so 1 means the
  // second.
  const root = slots.filter(({ parent }) => !parent).sort((a, b) => (a.start < b.start ? -1 : 1));
  // Slots form three levels: a day, the parts directly below it, and the sessions below a part.
  // Here the ids of the chosen day's parts are collected, and the next step keeps the slots whose
  // parent is one of them.
  const parts = new Set(slots.flatMap(({ id, parent }) => (parent === root[day].id ? id : [])));
  const sessions = slots.filter(({ parent }) => parent && parts.has(parent));
  // Sorts by start and then by name, since the joined text differs first in the start.
  sessions.sort((a, b) => (a.start + a.name < b.start + b.name ? -1 : 1));
  const list = document.createElement('div');
  list.style.cssText = 'position:fixed;inset:0;overflow:auto;background:white';
  for (const { start, name } of sessions) {
    const row = list.appendChild(document.createElement('div'));
    // Cuts hours and minutes out of an ISO time: '2027-03-04T09:21:00.000Z' gives '09:21'.
    row.appendChild(document.createElement('span')).textContent = start.slice(11, 16);
    row.appendChild(document.createElement('span')).textContent = name;
  }
  document.body.append(list);
  // Waits for the frame in the same way as `pressTab`, so that both times end at the same point.
  await new Promise<void>((resolve) =>
    requestAnimationFrame(() => scheduler.postTask(resolve, { priority: 'user-blocking' })),
  );
  const time = performance.now() - begin;
  // The plain list would otherwise cover the app and be counted among the elements.
  list.remove();
  database.close();
  // Makes sure that the bare side had a full day to draw; with few sessions its time would be too
  // low to compare with.
  if (sessions.length < 150) throw new Error(`The day has only ${sessions.length} sessions.`);
  return time;
}

/**
 * One run from a fresh load. The pauses between the steps keep work left over from one step out of
 * the time of the next.
 */
async function measureOnce(page: Page, url: string) {
  await page.goto(url);
  await bigEventTile(page).click();
  const programme = page.getByRole('tab', { name: 'Programme' });
  await programme.waitFor();
  // Nobody taps at once.
  await page.waitForTimeout(2000);
  // Playwright sends the function's source to the page, so `pressTab` and `readAndDraw` can use
  // only their argument, their own variables and the page's globals.
  const opening = await programme.evaluate(pressTab);
  await page.waitForTimeout(1000);
  // Matches tabs named like 'Thu 4': a capital, two small letters, a space and digits.
  const days = page.getByRole('tab', { name: /^[A-Z][a-z]{2} \d+$/ });
  const change = await days.nth(2).evaluate(pressTab);
  await page.waitForTimeout(500);
  const file = `${EVENT_IDS.congress}.realm`;
  return {
    opening,
    change,
    bareOpening: await page.evaluate(readAndDraw, { file, day: 1 }),
    bareChange: await page.evaluate(readAndDraw, { file, day: 2 }),
    elements: await page.evaluate(() => document.querySelectorAll('*').length),
  };
}

type Times = Awaited<ReturnType<typeof measureOnce>>;

/** Medians, once the browser has compiled the app. */
async function measureOften(page: Page, url: string): Promise<Times> {
  const runs: Times[] = [];
  // Runs follow one another in one page, 11 in all; the medians leave out the first 2.
  for (let count = 0; count < WARM_UP + RUNS; count++) runs.push(await measureOnce(page, url));
  // The names come from the first run, so a figure added to `measureOnce` gets its median without
  // a change here.
  const names = Object.keys(runs[0]) as (keyof Times)[];
  const medianOf = (name: keyof Times) => median(runs.slice(WARM_UP).map((times) => times[name]));
  return Object.fromEntries(names.map((name) => [name, medianOf(name)])) as Times;
}

function* rowsOf(times: Times): Generator<Row> {
  const { opening, change, bareOpening, bareChange } = times;
  yield { name: 'tap on the tab to the first session', ours: opening, bare: bareOpening, bar: 2 };
  yield { name: 'another day', ours: change, bare: bareChange, bar: 1.5 };
}

export async function* measure(): AsyncGenerator<Row | string> {
  yield 'The programme of a big event';
  await prepareBuild({});
  const society = await runSociety();
  const app = await serve(await exportApp('ours', {}));
  const browser = await chromium.launch({ executablePath: process.env.BROWSER_PATH });
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  await installBigEvent(page, app.url);
  yield* rowsOf(await measureOften(page, app.url));
  yield 'The same with a processor slowed 4 times';
  const session = await page.context().newCDPSession(page);
  // Holds for the page from here on, so the table at full speed has to come first.
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  yield* rowsOf(await measureOften(page, app.url));
  await browser.close();
  app.server.close();
  await society.demo?.close();
}
