import { expect, test } from '@playwright/test';

// The gallery is served by `npm run gallery`.
const url = process.env.GALLERY_URL;
test.skip(!url, 'GALLERY_URL names no gallery');

test("an organiser's page cannot reach the app, and its links open outside", async ({ page }) => {
  await page
    .context()
    .route('https://example.org/**', (route) => route.fulfill({ body: 'Outside' }));
  await page.goto(`${url}/?page=viewers`);
  const frame = page.frameLocator('iframe[title="Welcome"]');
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
