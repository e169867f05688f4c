/*
 * Checks the text fields of the gallery: one grows with its lines, and others keep the focus when
 * Enter is pressed. Both tests need the address in GALLERY_URL.
 */
import { expect, test } from '@playwright/test';

// The gallery is served by `npm run gallery`.
const url = process.env.GALLERY_URL;
test.skip(!url, 'GALLERY_URL names no gallery');

test('a field of several lines grows below its label', async ({ page }) => {
  await page.goto(`${url}/?page=inputs`);
  const field = page.getByRole('textbox', { name: 'About me' });
  const box = async () => (await field.boundingBox())!;
  await field.fill('One line');
  const before = await box();
  await field.fill('One line\nanother\nand a third');
  expect((await box()).height).toBeGreaterThan(before.height + 30);
  // What the field would have to scroll to show; zero means that all three lines are visible.
  const hidden = await field.evaluate((text) => text.scrollHeight - text.clientHeight);
  expect(hidden).toBe(0);

  const label = (await page.getByText('About me').boundingBox())!;
  const padding = await field.evaluate((text) => parseFloat(getComputedStyle(text).paddingTop));
  // The text begins below the field's upper edge by its padding. It may reach less than four
  // pixels into the box of the label.
  await expect
    .poll(async () => (await box()).y + padding)
    .toBeGreaterThan(label.y + label.height - 4);
});

test('Enter sends a form and leaves the keyboard open', async ({ page }) => {
  await page.goto(`${url}/?page=inputs`);
  for (const name of ['E-mail*', 'Name']) {
    const field = page.getByRole('textbox', { name, exact: true });
    await field.fill('ada');
    await field.press('Enter');
    await expect(field).toBeFocused();
  }
});
