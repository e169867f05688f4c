import { expect, test, type Page } from '@playwright/test';

import { startDemo } from './demoServer';

const APP_URL = process.env.APP_URL;
test.skip(!APP_URL, 'APP_URL names no app');
// Requests that pass through one cannot be led elsewhere.
test.use({ serviceWorkers: 'block' });

const WORKSHOP = '6a11c0a57e00000000000002';
const EVENT = 'Tidal Wetlands Workshop';

let demo: Awaited<ReturnType<typeof startDemo>>;
test.beforeAll(async () => {
  demo = await startDemo();
});
test.afterAll(() => demo.close());

/** The next download of the event. */
const misbehave = (how: string) =>
  fetch(`${demo.url}/demo/misbehave`, {
    method: 'POST',
    body: JSON.stringify({ path: `/changes/${WORKSHOP}/`, method: 'GET', how, times: 1 }),
  });

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
const tile = (page: Page) => button(page, RegExp(EVENT)).first();
const inEvent = (page: Page) => page.getByRole('tab', { name: 'People' });

/** The app asks this test's own servers: what these do wrong, no other test notices. */
async function open(page: Page) {
  await page.route('http://localhost:4400/**', (route) =>
    route.continue({ url: route.request().url().replace('http://localhost:4400', demo.url) }),
  );
  await page.goto(APP_URL!);
}

test('an installation that takes too long is cancelled', async ({ page }) => {
  await open(page);
  await tile(page).tap();
  await misbehave('stall');
  await button(page, 'Install').tap();
  await expect(page.getByText(/^[\d.]+ of [\d.]+KB \(\d\d(\.\d)?%\)$/)).toBeVisible();
  await expect(page.getByRole('progressbar')).toBeVisible();
  await button(page, 'Cancel').tap();
  await expect(button(page, 'Cancel')).toBeHidden();
  await tile(page).tap();
  await expect(button(page, 'Install')).toBeEnabled();
});

test('an event is installed at the second try, updated and removed', async ({ page }) => {
  await open(page);
  await tile(page).tap();
  await misbehave('cutStream');
  await button(page, 'Install').tap();
  await expect(page.getByRole('alert')).toHaveText('Download failed');
  await button(page, 'Retry').tap();
  await expect(inEvent(page)).toBeVisible();

  await button(page, 'Society').tap();
  await demo.release(WORKSHOP);
  await tile(page).tap();
  await expect(page.getByText('Downloading event data update...')).toBeVisible();
  await expect(inEvent(page)).toBeVisible();

  await button(page, 'Society').tap();
  // The tile's menu carries the event's name alone.
  await button(page, RegExp(`^${EVENT}$`)).tap();
  await button(page, 'Info').tap();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(button(page, 'Open')).toBeEnabled();
  await button(page, 'Uninstall').tap();
  await page.getByRole('dialog').getByRole('button', { name: 'Uninstall' }).tap();
  await expect(button(page, 'Open')).toBeHidden();
  await tile(page).tap();
  await expect(button(page, 'Install')).toBeEnabled();
});
