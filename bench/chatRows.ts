import { chromium } from '@playwright/test';

import { prepareBuild } from '../scripts/prepareBuild.mjs';
import { median, type Row } from './rows.ts';
import { exportApp, serve } from './webBuild.ts';

const WARM_UP = 2;
const RUNS = 9;

type Measured = Record<'opening' | 'bareOpening' | 'burst' | 'bareBurst', number>;

export async function* measure(): AsyncGenerator<Row | string> {
  yield 'a conversation of 5,000 messages';
  await prepareBuild({});
  const { url, server } = await serve(
    await exportApp('chat', { APP_ENTRY: 'bench/chat/page.tsx' }),
  );
  const browser = await chromium.launch({ executablePath: process.env.BROWSER_PATH });
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  await page.goto(url);
  await page.waitForFunction(() => 'measureChat' in globalThis);
  const runs: Measured[] = [];
  for (let count = 0; count < WARM_UP + RUNS; count++)
    runs.push(
      await page.evaluate(() =>
        (globalThis as unknown as { measureChat(): Promise<Measured> }).measureChat(),
      ),
    );
  const of = (name: keyof Measured) => median(runs.slice(WARM_UP).map((run) => run[name]));
  yield { name: 'opened at its newest', ours: of('opening'), bare: of('bareOpening'), bar: 2 };
  yield { name: '500 new ones while open', ours: of('burst'), bare: of('bareBurst'), bar: 2 };
  await browser.close();
  server.close();
}
