/*
 * Times how quickly a long list of sessions puts its first rows on a web page. `measure` serves a
 * build whose entry is the bench page, waits until that page offers `measureList`, and yields one
 * row at full speed and one with the processor slowed. Both use the same browser page, one after
 * the other.
 */
import { chromium, type Page } from '@playwright/test';

import { prepareBuild } from '../scripts/prepareBuild.mjs';
import { median, type Row } from './rows.ts';
import { exportApp, serve } from './webBuild.ts';

const WARM_UP = 3;
const RUNS = 15;

type Measured = { time: number; rows: number };

async function openOnce(page: Page): Promise<number> {
  const { time, rows } = await page.evaluate(() =>
    (globalThis as unknown as { measureList(): Promise<Measured> }).measureList(),
  );
  // A time for a nearly empty list would look good and mean nothing, so it ends the measurement.
  if (rows < 10) throw new Error(`${rows} rows were drawn in the first frame`);
  return time;
}

async function timeOf(page: Page): Promise<number> {
  const times: number[] = [];
  for (let count = 0; count < WARM_UP + RUNS; count++) times.push(await openOnce(page));
  // Of 18 times the first 3 are dropped, and the median is the eighth of the other 15.
  return median(times.slice(WARM_UP));
}

export async function* measure(): AsyncGenerator<Row | string> {
  yield 'a list of 5,000 sessions';
  await prepareBuild({});
  const { url, server } = await serve(
    await exportApp('lists', { APP_ENTRY: 'bench/lists/page.tsx' }),
  );
  const browser = await chromium.launch({ executablePath: process.env.BROWSER_PATH });
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  await page.goto(url);
  await page.waitForFunction(() => 'measureList' in globalThis);
  yield { name: 'first rows', ours: await timeOf(page), bar: 50 };
  const slow = await page.context().newCDPSession(page);
  await slow.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  yield { name: 'first rows, slow device', ours: await timeOf(page), bar: 200 };
  await browser.close();
  server.close();
}
