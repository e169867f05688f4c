import { expect, test } from '@playwright/test';

// The gallery is served by `npm run gallery`.
const url = process.env.GALLERY_URL;
test.skip(!url, 'GALLERY_URL names no gallery');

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
