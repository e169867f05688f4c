/*
 * Measures how high an empty strip gets when somebody flings through the programme, once in a list
 * in the gallery and once in the grid of rooms in the app. Each part serves its own build, opens a
 * slowed page, brings the view onto the screen and passes its box to `measureGap`. That takes
 * pictures during several flings and reduces their highest gaps to a median. `measure` runs the
 * two one after the other in one browser, so that they don't compete for the processor.
 */
import { chromium, type Browser, type Page } from '@playwright/test';

import { prepareBuild } from '../scripts/prepareBuild.mjs';
import { bigEventTile, installBigEvent } from './bigEvent.ts';
import { fling, highestGap, type Box } from './fling.ts';
import { median, type Row } from './rows.ts';
import { runSociety } from './society.ts';
import { exportApp, serve } from './webBuild.ts';

const RUNS = 5;

/** Room between the texts of two rows; one row is never higher than this. */
const LIST_ROW = 150;
/** Of the strips with the rooms' names; below each there is a row. */
const TITLE_SHADE = 204;
/**
 * The bar for the grid in pixels: a strip up to this height passes.
 */
const GRID_ROW = 100;

/** A phone's window, with a processor slowed 4 times. */
async function openPage(browser: Browser): Promise<Page> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  // Throttling belongs to the page for which the session was opened, so each page needs its own.
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  return page;
}

type Scrolled = { box: Box; distances: number[]; shade?: number };

/**
 * Flings the same box `RUNS` times and takes the highest gap of each. The median of the five is
 * the third, so a single bad fling does not decide the result.
 */
async function measureGap(page: Page, { box, distances, shade }: Scrolled): Promise<number> {
  const gaps: number[] = [];
  for (let count = 0; count < RUNS; count++) {
    const pictures = await fling(page, box, distances);
    // With few pictures a gap could come and go unseen between them, so the run fails instead of
    // reporting a low figure.
    if (pictures.length < 5) throw new Error(`Only ${pictures.length} pictures were taken.`);
    gaps.push(await highestGap(page, pictures, shade));
  }
  return median(gaps);
}

/** 5,000 sessions, in the gallery. */
async function measureList(browser: Browser): Promise<number> {
  const gallery = await serve(await exportApp('gallery', { GALLERY: '1' }));
  const page = await openPage(browser);
  await page.goto(`${gallery.url}/?page=lists&event=big`);
  // The parent of the heading, so that buttons and rows are searched for only in this section.
  const list = page.getByRole('heading', { name: 'Programme', exact: true }).locator('..');
  await list
    .getByRole('button', { name: 'Save', exact: true })
    .first()
    .waitFor({ timeout: 60_000 });
  const box = await list.evaluate((element) => {
    // The scrolling element is recognised by its computed style; the first such descendant in
    // document order is taken.
    const isScrolled = (inner: Element) => getComputedStyle(inner).overflowY === 'auto';
    const rows = [...element.querySelectorAll('*')].find(isScrolled)!;
    rows.scrollIntoView();
    const { x, y, width, height } = rows.getBoundingClientRect();
    // Cuts off what lies below the window, where nothing can be seen or touched. With a top at 244
    // and a height of 900 in a window of 844, 600 remain.
    return { x, y, width, height: Math.min(height, innerHeight - y) };
  });
  // The distances add up to zero, so each fling is meant to end where it began and the next one
  // starts from the same place.
  const gap = await measureGap(page, { box, distances: [15_000, -15_000] });
  gallery.server.close();
  return gap;
}

/** The congress's rooms side by side, on one of its days. */
async function measureGrid(browser: Browser): Promise<number> {
  const society = await runSociety();
  const app = await serve(await exportApp('ours', {}));
  const page = await openPage(browser);
  await installBigEvent(page, app.url);
  await page.goto(app.url);
  await bigEventTile(page).click();
  await page.getByRole('tab', { name: 'Programme' }).click();
  // Closes the two hints in this order before the filters are opened; each click waits for its
  // button to appear.
  for (const hint of [/Tap once to return/, /You can change the view/])
    await page.getByRole('button', { name: hint }).click();
  await page.getByRole('button', { name: 'Filters' }).click();
  await page.getByRole('button', { name: 'Table' }).click();
  await page.getByRole('button', { name: 'Show results' }).click();
  // By the time that somebody has looked at the first rooms, the others are there.
  await page.waitForTimeout(5000);
  // A fixed part of the window, from 200 down to 750, over its full width of 390.
  const box = { x: 0, y: 200, width: 390, height: 550 };
  // Goes there and back twice, and the sum is zero again, as for the list.
  const distances = [4000, -4000, 4000, -4000];
  // Unlike the list, the grid passes the shade of its title strips, since a row has to follow
  // below each of them.
  const gap = await measureGap(page, { box, distances, shade: TITLE_SHADE });
  app.server.close();
  await society.demo?.close();
  return gap;
}

export async function* measure(): AsyncGenerator<Row | string> {
  yield 'Highest empty strip under a quick finger';
  await prepareBuild({});
  const browser = await chromium.launch({ executablePath: process.env.BROWSER_PATH });
  const unit = 'px';
  yield { name: 'list of 5,000 sessions', ours: await measureList(browser), bar: LIST_ROW, unit };
  yield { name: 'grid of a big event', ours: await measureGrid(browser), bar: GRID_ROW, unit };
  await browser.close();
}
