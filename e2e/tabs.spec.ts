/*
 * Follows which of two tabs shows the app's data, and what the app shows when the browser refuses
 * storage. In the first two tests both tabs belong to one context and so share storage; the steps
 * must keep their order, as what a tab shows depends on which one took the data last. The last
 * test makes storage throw before the app loads.
 */
import { expect, openApp, test, type Page } from './app';

const elsewhere = (page: Page) => page.getByRole('heading', { name: 'open in another tab' });
const tile = (page: Page) => page.getByRole('button', { name: /Tidal Wetlands/ }).first();
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

async function openSponsor(page: Page) {
  await page.getByRole('tab', { name: 'More' }).tap();
  await page.getByRole('link', { name: 'Main partner' }).tap();
}

test('one tab at a time has the data, and gives them up whole', async ({ page, context }) => {
  await openApp(page);
  await tile(page).tap();
  await button(page, 'Install').tap();
  await openSponsor(page);
  await button(page, 'Save').tap();

  const second = await context.newPage();
  await openApp(second);
  await expect(elsewhere(second)).toBeVisible();
  await button(second, 'Use it here').tap();
  await tile(second).tap();
  await openSponsor(second);
  await button(second, 'Saved').tap();
  await expect(elsewhere(page)).toBeVisible();

  // Whoever closes the tab in use goes on with the other one.
  await second.close();
  await tile(page).tap();
  await openSponsor(page);
  // The first tab had saved this partner and the second took that back by tapping "Saved", so
  // "Save" here proves that the first tab shows the second one's change and not its own old state.
  await expect(button(page, 'Save')).toBeVisible();
});

test('in a browser without locks the tab that was loaded last has the data', async ({
  page,
  context,
}) => {
  // The script has to be added before a page opens, so that both tabs load without locks.
  await context.addInitScript(() => {
    delete (Navigator.prototype as { locks?: unknown }).locks;
  });
  /** Its next write shows a tab that another one has taken over. */
  const writeIn = (tab: Page) =>
    expect(async () => {
      // Once the tile can no longer be tapped, the tap times out; without the catch, each further
      // try would fail before it reached the heading.
      await tile(tab)
        .tap({ timeout: 1000 })
        .catch(() => undefined);
      await expect(elsewhere(tab)).toBeVisible({ timeout: 2000 });
    }).toPass();

  await openApp(page);
  const second = await context.newPage();
  await openApp(second);
  await expect(tile(second)).toBeVisible();
  await writeIn(page);
  await button(page, 'Use it here').tap();
  await expect(tile(page)).toBeVisible();
  await writeIn(second);
  await expect(elsewhere(page)).toBeHidden();
});

test('whoever forbids sites to keep anything finds the society, and why no event installs', async ({
  page,
}) => {
  await page.addInitScript(() => {
    const refuse = () => {
      throw new DOMException('Denied', 'SecurityError');
    };
    // A getter that throws makes the mere reading of `localStorage` fail.
    Object.defineProperty(window, 'localStorage', { get: refuse });
    IDBFactory.prototype.open = refuse;
  });
  await openApp(page);
  await tile(page).tap();
  await button(page, 'Install').tap();
  await expect(page.getByRole('alert')).toContainText('This could not be saved');
});
