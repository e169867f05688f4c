/*
 * Takes the workshop through its life on a device: installing, cancelling, failing, retrying,
 * updating and removing. The demo server is told to spoil one download, and each test ends by
 * checking that the event can be installed again.
 */
import { expect, openApp, openNewRelease, test, type Page } from './app';

const WORKSHOP = '6a11c0a57e00000000000002';
const EVENT = 'Tidal Wetlands Workshop';

/** The next download of the event. */
const download = (how: string) => ({
  path: `/changes/${WORKSHOP}/`,
  method: 'GET',
  how,
  times: 1,
});

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
/**
 * The first of the buttons whose name contains the event's title; the button with its options
 * contains it, too.
 */
const tile = (page: Page) => button(page, RegExp(EVENT)).first();
const inEvent = (page: Page) => page.getByRole('tab', { name: 'People' });

test('an installation that takes too long is cancelled', async ({ demo, page }) => {
  await openApp(page);
  await tile(page).tap();
  // Set only now, as the rule holds for one download and must meet the one that Install starts.
  await demo.misbehave(download('stall'));
  await button(page, 'Install').tap();
  // Needs two digits before the percent sign, so `12.5 of 80KB (15.6%)` fits but 5% does not: the
  // download has to be under way before it is cancelled.
  await expect(page.getByText(/^[\d.]+ of [\d.]+KB \(\d\d(\.\d)?%\)$/)).toBeVisible();
  await expect(page.getByRole('progressbar')).toBeVisible();
  await button(page, 'Cancel').tap();
  await expect(button(page, 'Cancel')).toBeHidden();
  await tile(page).tap();
  await expect(button(page, 'Install')).toBeEnabled();
});

test('an event is installed at the second try, updated and removed', async ({ demo, page }) => {
  await openApp(page);
  await tile(page).tap();
  // Spoils one download only, so Retry gets a proper answer without another call to the server.
  await demo.misbehave(download('cutStream'));
  await button(page, 'Install').tap();
  await expect(page.getByRole('alert')).toHaveText('Download failed');
  await button(page, 'Retry').tap();
  await expect(inEvent(page)).toBeVisible();

  await button(page, 'Society').tap();
  await demo.release(WORKSHOP);
  (await openNewRelease(page, tile(page)))();
  await expect(inEvent(page)).toBeVisible();

  await button(page, 'Society').tap();
  await button(page, `Options for ${EVENT}`).tap();
  await button(page, 'Info').tap();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(button(page, 'Open')).toBeEnabled();
  await button(page, 'Uninstall').tap();
  await page.getByRole('dialog').getByRole('button', { name: 'Uninstall' }).tap();
  await expect(button(page, 'Open')).toBeHidden();
  await tile(page).tap();
  await expect(button(page, 'Install')).toBeEnabled();
});
