/*
 * Measures in Chromium how long a session's details take from the tap to the text, next to the
 * same texts drawn plainly. It exports the app with the bench page as its entry, serves it and
 * waits until that page has put its two functions on `globalThis`. Each turn runs both, and the
 * medians become a row. The second row comes from the same page with its processor slowed 4 times,
 * and has no bar.
 */
import { chromium, type Page } from '@playwright/test';

import { prepareBuild } from '../scripts/prepareBuild.mjs';
import { median, type Row } from './rows.ts';
import { exportApp, serve } from './webBuild.ts';

const WARM_UP = 3;
const RUNS = 15;

type Measuring = {
  measureDetails(): Promise<{ time: number; texts: string[] }>;
  measureBare(texts: string[]): Promise<number>;
};

const measureOnce = (page: Page) =>
  page.evaluate(async () => {
    const { measureDetails, measureBare } = globalThis as unknown as Measuring;
    const { time, texts } = await measureDetails();
    // The plain side draws just these texts, so with too few of them the comparison would mean
    // little; the run stops instead.
    if (texts.length < 10) throw new Error(`The details hold only ${texts.length} texts`);
    return { ours: time, bare: await measureBare(texts) };
  });

async function timesOf(page: Page) {
  const runs: { ours: number; bare: number }[] = [];
  // 18 turns one after another, of which the first 3 only warm up; the median is taken of the
  // other 15.
  for (let count = 0; count < WARM_UP + RUNS; count++) runs.push(await measureOnce(page));
  const of = (name: 'ours' | 'bare') => median(runs.slice(WARM_UP).map((times) => times[name]));
  return { ours: of('ours'), bare: of('bare') };
}

export async function* measure(): AsyncGenerator<Row | string> {
  yield 'details of a session';
  await prepareBuild({});
  const { url, server } = await serve(
    await exportApp('details', { APP_ENTRY: 'bench/details/page.tsx' }),
  );
  const browser = await chromium.launch({ executablePath: process.env.BROWSER_PATH });
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  await page.goto(url);
  await page.waitForFunction(() => 'measureDetails' in globalThis);
  yield { name: 'tap to title and text', ...(await timesOf(page)), bar: 3 };
  const slow = await page.context().newCDPSession(page);
  await slow.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  yield { name: 'the same, slow device', ...(await timesOf(page)) };
  await browser.close();
  server.close();
}
