import { expect, openApp, openSingleEvent, test, type Page } from './app';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const tab = (page: Page, name: string) => page.getByRole('tab', { name });

/** The list page of the congress, with the people whose name holds the text. */
async function findSpeakers(page: Page, name: string) {
  await tab(page, 'Speakers').tap();
  await page.getByRole('searchbox').fill(name);
  await expect(button(page, RegExp(name)).first()).toBeVisible();
}

test.describe('without a network', () => {
  // A reload needs the app's own files, which the service worker keeps.
  test.use({ serviceWorkers: 'allow' });

  test('a member finds an event, installs it and still reads it', async ({ page, context }) => {
    await openApp(page);
    await page.waitForFunction(() => navigator.serviceWorker.controller?.state === 'activated');
    await button(page, 'search').tap();
    await page.getByLabel('Search event').fill('ocean');
    await button(page, /Coast & Ocean Congress/).tap();
    await button(page, 'Install').tap();
    await button(page, 'Use event timezone').tap({ timeout: 30_000 });

    await findSpeakers(page, 'Amara K. Obiora');
    await page.getByRole('button', { name: 'Save', exact: true }).tap();
    await expect(button(page, 'Saved')).toBeVisible();

    await context.setOffline(true);
    await page.reload();
    await button(page, /Port Selwyn/).tap();
    await findSpeakers(page, 'Amara K. Obiora');
    await expect(button(page, 'Saved')).toBeVisible();
    // Icons that only an event's content names come from files that were not needed before.
    const icons = () =>
      document.fonts.load('24px icons-material', '\uf0ff').then(({ length }) => length);
    expect(await page.evaluate(icons)).toBe(1);
  });
});

test('the app of a single event installs it from its server', async ({ page }) => {
  await openSingleEvent(page);
  await expect(tab(page, 'Programme')).toBeVisible({ timeout: 30_000 });
});

test('the app of a single event starts with the event that it brought along', async ({ page }) => {
  // The app's files stand for those on a phone: only the servers are out of reach.
  await page.addInitScript(() =>
    Object.defineProperty(Navigator.prototype, 'onLine', { get: () => false }),
  );
  await page.route(/\/(api|release|event)\//, (route) => route.abort('internetdisconnected'));
  await openSingleEvent(page);
  await expect(tab(page, 'Programme')).toBeVisible({ timeout: 30_000 });
});
