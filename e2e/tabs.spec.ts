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
  await expect(button(page, 'Save')).toBeVisible();
});
