/*
 * Checks how a foreign page is kept apart from the app and how its links get out, once in the
 * gallery's iframe and once with the document made for phones, where a fake ReactNativeWebView
 * collects what is posted.
 */
import { expect, test } from '@playwright/test';

import { linkOf, phoneDocument } from '../src/platform/pages/webFrame';

// The gallery is served by `npm run gallery`.
const url = process.env.GALLERY_URL;
// Skips both tests, even though the second one opens no gallery page.
test.skip(!url, 'GALLERY_URL names no gallery');

test("an organiser's page cannot reach the app, and its links open outside", async ({ page }) => {
  await page
    .context()
    .route('https://example.org/**', (route) => route.fulfill({ body: 'Outside' }));
  await page.goto(`${url}/?page=viewers`);
  const frame = page.frameLocator('iframe[title="Welcome"]');
  // Runs inside the frame and turns each error into its name, since the refusals themselves are
  // the expected result.
  const reach = await frame.locator('body').evaluate(() =>
    [() => window.parent.document.title, () => window.localStorage.length].map((look) => {
      try {
        return String(look());
      } catch (error) {
        return (error as Error).name;
      }
    }),
  );
  expect(reach).toEqual(['SecurityError', 'SecurityError']);

  const opened = page.waitForEvent('popup');
  await frame.getByRole('link', { name: 'Read on' }).click();
  expect((await opened).url()).toContain('example.org');
});

test('on phones, too, a page hands its links to the app, however busy that is', async ({
  page,
}) => {
  // Init scripts run on each navigation, so this must come before goto for the bridge to exist.
  await page.addInitScript(() => {
    const posted: string[] = [];
    Object.assign(window, {
      posted,
      ReactNativeWebView: { postMessage: (text: string) => posted.push(text) },
    });
  });
  await page.goto('about:blank');
  const link =
    '<a href="https://example.org/?a=1&amp;b=2">Read <b>on</b></a><a href="#end">End</a>';
  await page.setContent(
    phoneDocument(`<!DOCTYPE html><html><head></head><body>${link}</body></html>`),
  );
  await page.getByText('on', { exact: true }).click();
  await page.getByText('End').click();
  const posted = await page.evaluate(() => (window as unknown as { posted: string[] }).posted);
  // Only the outside link is posted, with &amp; read as &; "#end" moves within the page.
  expect(posted.map(linkOf)).toEqual(['https://example.org/?a=1&b=2']);
  expect(page.url()).toBe('about:blank#end');
});
