/*
 * Compares how long a burst of likes takes to reach the screen in the app's question list and in a
 * plain React list. `measure` serves the bench page, waits for its global function and hands the
 * page to `compare`, which lets both sides take turns and yields one row from their medians.
 */
import { chromium, type Page } from '@playwright/test';

import { prepareBuild } from '../scripts/prepareBuild.mjs';
import { median, type Row } from './rows.ts';
import { exportApp, serve } from './webBuild.ts';

const WARM_UP = 2;
const RUNS = 7;

type Measured = { burst: number; rows: number };

const measureOnce = (page: Page, kind: 'ours' | 'bare'): Promise<Measured> =>
  page.evaluate(
    (what) => (globalThis as unknown as { measure(what: string): Promise<Measured> }).measure(what),
    kind,
  );

async function compare(page: Page): Promise<Row> {
  const runs: { ours: Measured; bare: Measured }[] = [];
  for (let count = 0; count < WARM_UP + RUNS; count++) {
    // The elements of an array are evaluated in order, so the second measurement starts only after
    // the first has ended. Taking turns spreads slow moments of the machine over both sides.
    const [ours, bare] = [await measureOnce(page, 'ours'), await measureOnce(page, 'bare')];
    // Drawing far more rows than the plain list would make the two times incomparable.
    if (ours.rows > 100) throw new Error(`${ours.rows} questions are drawn at once`);
    runs.push({ ours, bare });
  }
  // Leaves out the first 2 of 9 runs and takes the median of 7.
  const of = (kind: 'ours' | 'bare') => median(runs.slice(WARM_UP).map((run) => run[kind].burst));
  return { name: '2,000 likes in a burst', ours: of('ours'), bare: of('bare'), bar: 2 };
}

export async function* measure(): AsyncGenerator<Row | string> {
  yield '1,000 questions on the screen';
  await prepareBuild({});
  const { url, server } = await serve(
    await exportApp('questions', { APP_ENTRY: 'bench/questions/page.tsx' }),
  );
  const browser = await chromium.launch({ executablePath: process.env.BROWSER_PATH });
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  await page.goto(url);
  await page.waitForFunction(() => 'measure' in globalThis);
  yield await compare(page);
  await browser.close();
  server.close();
}
