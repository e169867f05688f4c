import { expect, openApp, test } from './app';

/** It comes by itself, and with it all that shows above the screens. */
const OTHER_CODE = /\/unasked-\w+\.js/;

test('a lost connection is told for some seconds, whatever code it took along', async ({
  page,
  context,
}) => {
  const lost = page.waitForRequest(OTHER_CODE);
  await page.route(OTHER_CODE, (route) => route.abort());
  await openApp(page);
  await lost;
  await expect(page.getByText('Coast & Ocean Congress')).toBeVisible();
  const message = page.getByRole('status').getByText('No internet connection found');
  // The watch may start after the first loss.
  await expect(async () => {
    await context.setOffline(true);
    await page.waitForFunction(() => !navigator.onLine);
    await context.setOffline(false);
    await expect(message).toBeVisible({ timeout: 5000 });
  }).toPass();
  await expect(message).toBeHidden();
});
