/*
 * Times how soon the exported web app lets somebody reach a place in it, on a return with the
 * event installed and on a first visit. Both go through a list of steps with `hurryThrough`, which
 * puts `hurry` into the page and reads the times from a console message. Returns share one browser
 * context, so that what an earlier page has stored is there again, and run with a slowed
 * processor. First visits get a new context each and a slowed network.
 */
import { chromium, type Browser, type BrowserContext, type Page } from '@playwright/test';

import { exportWeb } from '../scripts/bundle.mjs';
import { prepareBuild } from '../scripts/prepareBuild.mjs';
import { openWebServer } from '../scripts/webServer.mjs';
import { installBigEvent } from './bigEvent.ts';
import { median, type Row } from './rows.ts';
import { runSociety } from './society.ts';

const WARM_UP = 2;
const RUNS = 9;
const VISITS = 3;

const PHONE = { viewport: { width: 390, height: 844 } };

/** The service worker keeps the app, as on every visit but the first. */
async function installApp(context: BrowserContext, url: string): Promise<void> {
  const page = await context.newPage();
  await installBigEvent(page, url);
  await page.getByRole('tab', { name: 'Programme' }).click();
  // Closed here once, as whatever lies over an element keeps `hurry` from pressing it.
  for (const hint of [/Tap once to return/, /You can change the view/])
    await page.getByRole('button', { name: hint }).click();
  // Resolves once a service worker is active for the page; the later pages of this context rely on
  // it.
  await page.evaluate(() => navigator.serviceWorker.ready);
  await page.waitForTimeout(1000);
  await page.close();
}

/** What is pressed in turn: the kind of element, and a text in it. */
type Steps = [kind: string, text: string][];

const EVENT: Steps[0] = ['button, [role=button]', 'Coast & Ocean Congress'];
const TO_PROGRAMME: Steps = [
  EVENT,
  ['[role=tab]', 'Programme'],
  ['[role=tabpanel] [aria-label=Save]', ''],
];
const TO_INSTALLATION: Steps = [EVENT, ['button, [role=button]', 'Install']];

/**
 * Runs in the page: presses one after the other, each as soon as it is drawn where a finger would reach
 * it, and tells when each was there.
 */
function hurry(steps: Steps): void {
  // Its length is also the index of the step that is looked for now.
  const times: number[] = [];
  // The topmost element at the centre has to be this one or lie within it. Something covered
  // doesn't pass, nor does something outside the window, where `elementFromPoint` gives null.
  const isInReach = (element: Element) => {
    const { left, top, width, height } = element.getBoundingClientRect();
    return element.contains(document.elementFromPoint(left + width / 2, top + height / 2));
  };
  const look = () => {
    const [kind, text] = steps[times.length]!;
    const found = [...document.querySelectorAll<HTMLElement>(kind)].find(
      (element) => element.textContent!.includes(text) && isInReach(element),
    );
    // Waits for a frame either way. What was found is pressed in a task after that frame, when it
    // has had its chance to be drawn; otherwise the search starts again.
    requestAnimationFrame(() => (found ? setTimeout(press, 0, found) : look()));
  };
  const press = (element: HTMLElement) => {
    times.push(performance.now());
    // The last step is only seen, not clicked. All times go out in a single message, the one that
    // `hurryThrough` waits for.
    if (times.length === steps.length) return console.log('there', ...times);
    element.click();
    look();
  };
  look();
}

/** When each of the steps was there, in milliseconds after the page was asked for. */
async function hurryThrough(page: Page, url: string, steps: Steps): Promise<number[]> {
  // Playwright sends the function as source text, so `hurry` can use nothing of this module but
  // what it gets as its argument. It runs before the page's own scripts.
  await page.addInitScript(hurry, steps);
  // Listens before the page is opened, so that the message can't be missed.
  const told = page.waitForEvent('console', (message) => message.text().startsWith('there'));
  await page.goto(url, { waitUntil: 'commit' });
  // 'there 410.5 980' becomes [410.5, 980]. In the page `performance.now()` counts from the start
  // of the navigation, so no beginning has to be subtracted.
  return (await told).text().split(' ').slice(1).map(Number);
}

async function hurryOnce(context: BrowserContext, url: string) {
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  // Holds for this page only, so each new page has to be slowed again.
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  const scripts = new Set<string>();
  page.on('request', (asked) => asked.resourceType() === 'script' && scripts.add(asked.url()));
  const [home, event, programme] = await hurryThrough(page, url, TO_PROGRAMME);
  // Read at once: scripts asked for during the wait below still enter the set, but don't count.
  const count = scripts.size;
  // The stored state is written after that.
  await page.waitForTimeout(1000);
  await page.close();
  return { home: home!, event: event!, programme: programme!, count };
}

async function* comeBack(browser: Browser, url: string): AsyncGenerator<Row> {
  const context = await browser.newContext(PHONE);
  await installApp(context, url);
  const runs: Awaited<ReturnType<typeof hurryOnce>>[] = [];
  // 11 visits, of which the first 2 are dropped. `bare` is the first tile's time in the same
  // visits: if that is 600 ms, a bar of 2 allows 1,200 ms until the first session.
  for (let count = 0; count < WARM_UP + RUNS; count++) runs.push(await hurryOnce(context, url));
  const of = (name: keyof (typeof runs)[0]) => median(runs.slice(WARM_UP).map((run) => run[name]));
  yield { name: 'to the event’s tabs / first tile', ours: of('event'), bare: of('home') };
  const programme = { ours: of('programme'), bare: of('home') };
  yield { name: 'to today’s first session / first tile', ...programme, bar: 2 };
  yield { name: 'scripts asked for', ours: of('count'), bar: 12, unit: 'files' };
  await context.close();
}

/** A crowded hall: 1.6 Mbit/s, and 150 ms for each answer. */
const SLOW = {
  offline: false,
  latency: 150,
  downloadThroughput: 1_600_000 / 8,
  uploadThroughput: 750_000 / 8,
};

async function visitOnce(browser: Browser, url: string) {
  // What a service worker asks for would come as if the network were fast.
  const context = await browser.newContext({ ...PHONE, serviceWorkers: 'block' });
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  // Throughput is given in bytes a second, so 1.6 Mbit/s are 1,600,000 / 8 = 200,000. It has to be
  // set before the page is opened, or the first requests would come at full speed.
  await session.send('Network.emulateNetworkConditions', SLOW);
  const [tile, install] = await hurryThrough(page, url, TO_INSTALLATION);
  await context.close();
  return { tile: tile!, install: install! };
}

async function* comeFirst(browser: Browser, url: string): AsyncGenerator<Row> {
  const visits: Awaited<ReturnType<typeof visitOnce>>[] = [];
  // One after another, as visits at the same time would slow each other down.
  for (let count = 0; count < VISITS; count++) visits.push(await visitOnce(browser, url));
  yield { name: 'first tile', ours: median(visits.map(({ tile }) => tile)), bar: 2500 };
  yield { name: 'install button', ours: median(visits.map(({ install }) => install)), bar: 4000 };
}

export async function* measure(): AsyncGenerator<Row | string> {
  await prepareBuild({});
  const society = await runSociety();
  const { url, show } = await openWebServer(3100);
  show(await exportWeb({ name: 'bench', release: true }));
  const browser = await chromium.launch({ executablePath: process.env.BROWSER_PATH });
  yield 'From the icon, processor slowed 4 times';
  yield* comeBack(browser, url);
  yield 'A first visit over a slow network';
  yield* comeFirst(browser, url);
  await browser.close();
  await society.demo?.close();
}
