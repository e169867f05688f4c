/*
 * Exports the chat page as a web build, serves it and drives it in a browser, to compare the app's
 * conversation with bare rows. Each call of the page's own measure function gives one set of
 * times; the medians of these become the rows that are yielded.
 */
import { chromium, type Page } from '@playwright/test';

import { prepareBuild } from '../scripts/prepareBuild.mjs';
import { median, type Row } from './rows.ts';
import { exportApp, serve } from './webBuild.ts';

const WARM_UP = 2;
const RUNS = 7;

type Measured = { open: number; burst: number; rows: number };
type Kind = 'ours' | 'bare';

const measureOnce = (page: Page, kind: Kind): Promise<Measured> =>
  page.evaluate(
    (what) => (globalThis as unknown as { measure(what: string): Promise<Measured> }).measure(what),
    kind,
  );

async function* compare(page: Page): AsyncGenerator<Row> {
  const runs: Record<Kind, Measured>[] = [];
  // Nine rounds, of which the first two are dropped below. Both kinds run in turn within a round,
  // so a slowdown of the machine touches both.
  for (let count = 0; count < WARM_UP + RUNS; count++) {
    const [ours, bare] = [await measureOnce(page, 'ours'), await measureOnce(page, 'bare')];
    // What has scrolled away must not stay on the page.
    if (ours.rows > 100) throw new Error(`${ours.rows} rows are drawn after the burst`);
    runs.push({ ours, bare });
  }
  const of = (kind: Kind, what: 'open' | 'burst') =>
    median(runs.slice(WARM_UP).map((run) => run[kind][what]));
  const row = (name: string, what: 'open' | 'burst') => ({
    name,
    ours: of('ours', what),
    bare: of('bare', what),
    bar: 2,
  });
  yield row('open at the newest of 5,000', 'open');
  yield row('500 more while it is open', 'burst');
}

export async function* measure(): AsyncGenerator<Row | string> {
  yield 'a conversation';
  await prepareBuild({});
  const { url, server } = await serve(
    await exportApp('chat', { APP_ENTRY: 'bench/chat/page.tsx' }),
  );
  const browser = await chromium.launch({ executablePath: process.env.BROWSER_PATH });
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  await page.goto(url);
  // The page sets this global only when its store is filled, after the load itself.
  await page.waitForFunction(() => 'measure' in globalThis);
  yield* compare(page);
  await browser.close();
  server.close();
}
