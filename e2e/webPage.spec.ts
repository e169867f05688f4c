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

test('a picture is cut to the frame that the user chose', async ({ page }) => {
  await page.goto(`${url}/?page=inputs`);
  const slider = page.getByRole('slider');
  await slider.press('ArrowRight');
  await expect(slider).toHaveAttribute('aria-valuenow', '10');
  await page.getByRole('button', { name: 'Crop' }).click();
  const cropped = page.getByRole('img', { name: 'Cropped' });
  await expect(cropped).toBeVisible();
  const size = await cropped.evaluate((image: HTMLImageElement) => [
    image.naturalWidth,
    image.naturalHeight,
  ]);
  // The sample is 500 high; a tenth of the way to four times as large.
  expect(size[0]).toBe(size[1]);
  expect(size[0]).toBeCloseTo(500 / 1.3, -1);
});
