/*
 * Opens the app in a desktop-sized window with a mouse instead of touch, and measures real boxes:
 * rows must stay in a narrow centred column, while cards may sit side by side.
 */
import { expect, openApp, test } from './app';

test.use({ viewport: { width: 1024, height: 768 }, isMobile: false, hasTouch: false });

test('a wide window keeps a readable column, fills it with cards and answers to the mouse', async ({
  page,
}) => {
  await openApp(page);
  await page.getByRole('button', { name: /Marrow Creek/ }).click();
  await page.getByRole('button', { name: 'Install' }).click();
  await page.getByRole('tab', { name: 'More' }).click();
  const link = page.getByRole('link', { name: 'All participants' });
  const { x, width } = (await link.boundingBox())!;
  expect(width).toBeLessThan(700);
  // Half of the 1024 pixel window is 512, so the row's middle must lie between 502 and 522.
  expect(Math.abs(x + width / 2 - 512)).toBeLessThan(10);

  // The hover effect is looked for in the row's ::after, not in the row itself.
  const answer = () =>
    link.evaluate((row) => getComputedStyle(row, '::after').getPropertyValue('content'));
  const atRest = await answer();
  await link.hover();
  expect(await answer()).not.toBe(atRest);

  await link.click();
  const row = page.getByRole('button', { name: /Field Station|University|College/ }).first();
  expect((await row.boundingBox())!.width).toBeLessThan(700);
  await page.getByRole('tab', { name: 'People' }).click();
  await page.getByRole('tab', { name: 'Exhibitors' }).click();
  const saveButtons = page.getByRole('tabpanel').getByRole('button', { name: 'Save', exact: true });
  await expect(saveButtons.nth(4)).toBeVisible();
  // Waiting for the fifth button guarantees that tops[3] exists; four buttons must lie within 50
  // pixels of its height.
  const tops = await saveButtons.evaluateAll((all) =>
    all.map((one) => one.getBoundingClientRect().y),
  );
  // The first is a large card.
  expect(tops.filter((top) => Math.abs(top - tops[3]!) < 50)).toHaveLength(4);
});
