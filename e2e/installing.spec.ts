/*
 * Follows events onto the device and off it again while something else is going on: a second
 * installation, an update, a slow server or a full disk. Downloads are held back or answers
 * delayed first, so that the test can act in the middle of the work, and are let go afterwards.
 * The tile on the home shows the progress, and the Install button or the News tab tells whether an
 * event is on the device.
 */
import {
  closeProgrammeHints,
  closeSavedHint,
  expect,
  holdBack,
  openApp,
  openNewRelease,
  openWorkshop,
  test,
  type Page,
} from './app';
import { join } from './members';

const WORKSHOP = '6a11c0a57e00000000000002';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const workshop = (page: Page) => button(page, /Tidal Wetlands Workshop/).first();
const install = (page: Page) => page.getByRole('button', { name: 'Install', exact: true });
const inEvent = (page: Page) => page.getByRole('tab', { name: 'News' });

test('installations go on side by side, and each tile shows how far its event is', async ({
  page,
}) => {
  await openApp(page);
  const tiles = [workshop(page), button(page, /Open Sea Forum/).first()];
  // Held back before the first tap, so neither installation can finish before both tiles have
  // shown their percentage.
  const letGo = await holdBack(page, '**/changes/**');
  for (const tile of tiles) {
    await tile.tap();
    await install(page).tap();
    await expect(page.getByRole('progressbar')).toBeVisible();
    // Leaving the event does not end its installation; the tile carries on with the progress.
    await page.goBack();
    await expect(tile).toContainText('%');
  }
  letGo();
  for (const tile of tiles) await expect(tile).not.toContainText('%', { timeout: 20_000 });
  // Nothing opens by itself for someone who has left; what is ready opens at once.
  await expect(inEvent(page)).toBeHidden();
  await workshop(page).tap();
  await expect(inEvent(page)).toBeVisible();
});

test('an event that is uninstalled during its update stays away', async ({ demo, page }) => {
  await openApp(page);
  await workshop(page).tap();
  await install(page).tap();
  await expect(inEvent(page)).toBeVisible({ timeout: 20_000 });
  await button(page, 'Society').tap();
  // The release comes after the installation, so the event on the device is the older one and
  // opening it starts an update.
  await demo.release(WORKSHOP);
  const letGo = await openNewRelease(page, workshop(page));
  await page.goBack();

  await page.getByRole('button', { name: 'Options for Tidal Wetlands Workshop' }).tap();
  await button(page, 'Uninstall').tap();
  await page.getByRole('dialog').getByRole('button', { name: 'Uninstall' }).tap();
  // The percentage must be gone while the update is still held back. Only then is it let go, to
  // see whether it brings the event back.
  await expect(workshop(page)).not.toContainText('%');
  letGo();
  // Longer than an update takes.
  await page.waitForTimeout(2000);
  await expect(inEvent(page)).toBeHidden();
  // After a reload only what was stored counts, and the event has to be offered for installation
  // again.
  await page.reload();
  await workshop(page).tap();
  await expect(install(page)).toBeEnabled();
});

test('who opens an event that is still leaving the device finds it gone', async ({
  demo,
  page,
}) => {
  await join(page, 'ines.moreau@orvane.example.org');
  await page.getByRole('tab', { name: 'Programme' }).tap();
  await closeProgrammeHints(page);
  // What was saved is sent first.
  await demo.misbehave({ path: '/api/', delay: 3000 });
  // Saved under the delay of three seconds, so the uninstalling that follows still has something
  // to send and the tile can be tapped meanwhile.
  await button(page, 'Save').first().tap();
  await closeSavedHint(page);
  await page.getByRole('tab', { name: 'News' }).tap();
  await button(page, 'Society').tap();
  await button(page, 'Options for Tidal Wetlands Workshop').tap();
  await button(page, 'Uninstall').tap();
  await page.getByRole('dialog').getByRole('button', { name: 'Uninstall' }).tap();
  await workshop(page).tap();
  await expect(install(page)).toBeVisible();
});

test('an event leaves a disk on which nothing more can be written', async ({ page }) => {
  await openWorkshop(page);
  await button(page, 'Society').tap();
  // From here on every put into the database fails as it does on a full disk, while deleting still
  // works.
  await page.evaluate(() => {
    IDBObjectStore.prototype.put = () => {
      throw new DOMException('Full', 'QuotaExceededError');
    };
  });
  await button(page, 'Options for Tidal Wetlands Workshop').tap();
  await button(page, 'Uninstall').tap();
  await page.getByRole('dialog').getByRole('button', { name: 'Uninstall' }).tap();
  await page.getByRole('tab', { name: 'Installed Events' }).tap();
  await expect(page.getByText(/^Install an event/)).toBeVisible();

  await page.getByRole('tab', { name: 'All', exact: true }).tap();
  await workshop(page).tap();
  // With the same failure in place, an installation has to end in a message about the missing
  // room.
  await install(page).tap();
  await expect(page.getByRole('alert')).toContainText('room left on this device');
  // The reload brings back the real put, and nothing of the failed installation may count as
  // installed.
  await page.reload();
  await workshop(page).tap();
  await expect(install(page)).toBeVisible();
});
