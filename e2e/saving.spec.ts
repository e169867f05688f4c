/*
 * Checks the button that saves a sponsor: when the disk is full it must go on offering Save, and a
 * sponsor shown on several slides must change on all of them. The full disk comes from a quota set
 * through the browser's debugging protocol, which Chromium offers.
 */
import { expect, openApp, test, type Page } from './app';

const link = (page: Page, name: string) => page.getByRole('link', { name });
/**
 * Exact, since Save alone would match Saved as well.
 */
const save = (page: Page) => page.getByRole('button', { name: 'Save', exact: true });
const saved = (page: Page) => page.getByRole('button', { name: 'Saved', exact: true });

async function openMenu(page: Page) {
  await openApp(page);
  await page.getByRole('button', { name: /Marrow Creek/ }).tap();
  await page.getByRole('button', { name: 'Install' }).tap();
  await page.getByRole('tab', { name: 'More' }).tap();
}

const ROOM = 50_000_000;

/** The browser asks for the room that is left only when a write needs more than it last heard of. */
const fill = (page: Page, size: number) =>
  page.evaluate(async (bytes) => {
    const request = indexedDB.open('filler');
    request.onupgradeneeded = () => request.result.createObjectStore('filler');
    await new Promise((resolve) => (request.onsuccess = resolve));
    const transaction = request.result.transaction('filler', 'readwrite');
    transaction.objectStore('filler').put(new Uint8Array(bytes), 0);
    // The write is as large as the whole quota, so it must fail: the promise waits for the abort,
    // and would wait for ever if the write went through.
    await new Promise((resolve) => (transaction.onabort = resolve));
  }, size);

test('a full disk: the member is told, and nothing looks saved that is not', async ({ page }) => {
  const browser = await page.context().newCDPSession(page);
  const { origin } = new URL(process.env.APP_URL ?? 'http://localhost');
  // Without a size the browser's own quota applies again.
  const limit = (quotaSize?: number) =>
    browser.send('Storage.overrideQuotaForOrigin', { origin, quotaSize });
  await limit(ROOM);
  await openMenu(page);
  await link(page, 'Main partner').tap();
  // Only now, since the installation before it needs the room.
  await limit(1);
  await fill(page, ROOM);
  await save(page).tap();
  await expect(page.getByText('This could not be saved')).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).tap();
  await expect(save(page)).toBeVisible();
  await limit();
  await save(page).tap();
  await expect(saved(page)).toBeVisible();
});

test('all slides of a sponsor show that it is saved', async ({ page }) => {
  await openMenu(page);
  await link(page, 'Pictures from our partners').tap();
  await save(page).first().tap();
  await expect(saved(page)).toHaveCount(2);
  await saved(page).last().tap();
  await expect(save(page)).toHaveCount(2);
});
