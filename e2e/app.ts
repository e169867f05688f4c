import {
  expect,
  test as base,
  type BrowserContext,
  type Locator,
  type Page,
  type WebSocketRoute,
} from '@playwright/test';

import { startDemo } from './demoServer';

export { expect, type Page } from '@playwright/test';

/** The servers that the tested web builds were made for. */
const BUILT_IN = process.env.DEMO_URL ?? 'http://localhost:4400';

export type Demo = Awaited<ReturnType<typeof startDemo>>;

export async function leadToOwnServers(context: BrowserContext, { url }: Demo): Promise<void> {
  await context.route(`${BUILT_IN}/**`, (route) =>
    route.continue({ url: route.request().url().replace(BUILT_IN, url) }),
  );
  await context.routeWebSocket(toSocket(BUILT_IN), (page) => handOn(page, toSocket(url)));
}

const toSocket = (url: string) => `${url.replace(/^http/, 'ws')}/ws`;

/** The chat's socket cannot be led elsewhere as requests are: its messages are handed on. */
function handOn(page: WebSocketRoute, url: string) {
  const server = new WebSocket(url, 'xmpp');
  const early: (string | Buffer)[] = [];
  page.onMessage((text) => (server.readyState === 1 ? server.send(text) : early.push(text)));
  page.onClose(() => server.close());
  server.addEventListener('open', () => early.forEach((text) => server.send(text)));
  server.addEventListener('message', ({ data }) => page.send(data as string));
  server.addEventListener('close', () => void page.close());
}

/**
 * A test of the whole app. It asks servers of this worker's own and finds them as new: what these do
 * wrong, or what a member changes there, no other test notices. Requests that pass through a service
 * worker cannot be led elsewhere, so tests that need one (`test.use({ serviceWorkers: 'allow' })`)
 * share servers.
 */
export const test = base.extend<{ ownServers: void }, { demo: Demo }>({
  demo: [
    async ({}, use) => {
      const demo = await startDemo();
      await use(demo);
      demo.close();
    },
    { scope: 'worker' },
  ],
  serviceWorkers: 'block',
  ownServers: [
    async ({ context, demo }, use) => {
      await demo.reset();
      await leadToOwnServers(context, demo);
      await use();
      // Other devices of the test would go on asking the next one's servers.
      for (const other of context.browser()!.contexts()) if (other !== context) await other.close();
      expect(await demo.refusals()).toEqual([]);
    },
    { auto: true },
  ],
});

const open = (page: Page, name: string, rest = '') => {
  const url = process.env[name];
  test.skip(!url, `${name} names no app`);
  return page.goto(url! + rest);
};

/** The society edition of the demo society. */
export const openApp = (page: Page, hash?: string) => open(page, 'APP_URL', hash);
/** Its edition for a single event. */
export const openSingleEvent = (page: Page, link?: string) => open(page, 'SINGLE_URL', link);

const backSteps = (page: Page) =>
  page.evaluate(() => (history.state as { step?: number } | null)?.step ?? 0);

/**
 * Taps what closes a screen or window. The browser's history goes back a moment after the app: that
 * would cut off a reload or link, or add to another step back.
 */
export async function leave(page: Page, control: Locator): Promise<void> {
  // What opens has a step of its own.
  await control.waitFor();
  const before = await backSteps(page);
  await control.tap();
  await expect.poll(() => backSteps(page)).toBeLessThan(before);
}

/** A screen that closes others as it opens takes more than one step: a step back meanwhile is lost. */
export async function historyRests(page: Page): Promise<void> {
  const steps = await backSteps(page);
  // By the page's own clock, which stands still when the machine does.
  await page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 300)));
  if ((await backSteps(page)) !== steps) await historyRests(page);
}

/** Holds back what the page loads, until what it answers is called, with `abort` to lose it. */
export async function holdBack(page: Page, address: string | RegExp) {
  let letGo: (how: 'fallback' | 'abort') => void = () => undefined;
  const decided = new Promise<'fallback' | 'abort'>((resolve) => (letGo = resolve));
  await page.route(address, async (route) =>
    route[route.request().method() === 'GET' ? await decided : 'fallback'](),
  );
  return (how: 'fallback' | 'abort' = 'fallback') => letGo(how);
}

/** Installs the small event and waits for its home. */
export async function openWorkshop(page: Page) {
  await openApp(page);
  await page.getByRole('button', { name: /Tidal Wetlands/ }).tap();
  await page.getByRole('button', { name: 'Install', exact: true }).tap();
  await expect(page.getByRole('tab', { name: 'News' })).toBeVisible({ timeout: 20_000 });
  // The details leave with a movement, above the event.
  await expect(page.getByTestId('eventDetails')).toBeHidden();
}

/**
 * Opens an event of which there is a newer release. Its download waits until what this answers is
 * called.
 */
export async function openNewRelease(page: Page, tile: Locator) {
  const letGo = await holdBack(page, '**/changes/**');
  const update = page.getByText('Downloading event data update...');
  const society = page.getByRole('button', { name: 'Society' });
  for (;;) {
    await expect(society).toBeHidden();
    await tile.tap();
    await update.or(society).first().waitFor();
    if (await update.isVisible()) return letGo;
    // Its server was slow: the event opened as it is, and is updated at the next opening.
    await society.tap();
  }
}

/** The Open Sea Forum begins with pictures, and offers more of them. */
export async function passPictures(page: Page) {
  await expect(page.getByTestId('eventDetails')).toBeHidden();
  // The welcome would go by in nine seconds.
  await page.getByRole('button', { name: 'Close', exact: true }).tap();
  await page.getByRole('button', { name: 'Home' }).tap();
  await page.getByRole('button', { name: 'Not again' }).tap();
}

/** A session in a list: while it is on, "NOW" stands before its name. */
export const session = (page: Page, name: string) =>
  page
    .getByText(new RegExp(`^(NOW ?)?${name.replace(/[?()]/g, '\\$&')}$`))
    .filter({ visible: true })
    .last();

const closeHint = (page: Page, name: RegExp) => page.getByRole('button', { name }).tap();

/** What the programme explains when it is first opened. */
export async function closeProgrammeHints(page: Page) {
  await closeHint(page, /Tap once to return/);
  await closeHint(page, /You can change the view/);
}

/** What comes after the first session is saved. */
/** In the editor in front. */
export const noteField = (page: Page) =>
  page.frameLocator('iframe[title="Text editor"]').last().locator('[contenteditable=true]').last();

export const closeSavedHint = (page: Page) => closeHint(page, /You can find your saved items/);
