import { expect, openApp, test } from './app';

test('a lost connection is told for some seconds', async ({ page, context }) => {
  // What shows the message comes later than the first screen, here only at the second try.
  await page.route(/Prompts-/, (route) => route.abort(), { times: 1 });
  const secondTry = page.waitForResponse(/Prompts-/);
  await openApp(page);
  await expect(page.getByText('Coast & Ocean Congress')).toBeVisible();
  await secondTry;
  const message = page.getByText('No internet connection found');
  // The watch may start after the first loss. The message waits for the code that shows it, which
  // can't come while the connection is missing.
  await expect(async () => {
    await context.setOffline(true);
    await page.waitForFunction(() => !navigator.onLine);
    await context.setOffline(false);
    await expect(message).toBeVisible({ timeout: 5000 });
  }).toPass();
  await expect(message).toBeHidden();
});
