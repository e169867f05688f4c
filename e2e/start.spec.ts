import { expect, openApp, test } from './app';

test('a lost connection is told for some seconds', async ({ page, context }) => {
  // What shows the message comes later than the first screen, here only at the second try.
  await page.route(/Prompts-/, (route) => route.abort(), { times: 1 });
  await openApp(page);
  await expect(page.getByText('Coast & Ocean Congress')).toBeVisible();
  // The watch starts once the first screen stands.
  const message = page.getByText('No internet connection found');
  await expect(async () => {
    await context.setOffline(false);
    await page.waitForTimeout(500);
    await context.setOffline(true);
    await expect(message).toBeVisible({ timeout: 500 });
  }).toPass();
  await expect(message).toBeHidden({ timeout: 6000 });
});
