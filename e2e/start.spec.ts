import { expect, openApp, test } from './app';

test('a lost connection is told for some seconds, whatever code it took along', async ({
  page,
  context,
}) => {
  await page.route(/Prompts-/, (route) => route.abort());
  await openApp(page);
  await expect(page.getByText('Coast & Ocean Congress')).toBeVisible();
  const message = page.getByText('No internet connection found');
  // The watch may start after the first loss.
  await expect(async () => {
    await context.setOffline(true);
    await page.waitForFunction(() => !navigator.onLine);
    await context.setOffline(false);
    await expect(message).toBeVisible({ timeout: 5000 });
  }).toPass();
  await expect(message).toBeHidden();
});
