/*
 * Installs an event with the old menu and walks through its home: a news entry, a page behind a
 * password, and the way back by the Home button.
 */
import { expect, openApp, test } from './app';

test('an event with the old menu opens on its own home', async ({ page }) => {
  await openApp(page);
  await page.getByText('Estuary Days').first().tap();
  await page.getByRole('button', { name: 'Install', exact: true }).tap();
  await page.getByText('All recordings are online').tap();
  await expect(page.getByText(/days of mud/)).toBeVisible();
  await page.goBack();

  await page.getByRole('link', { name: 'Papers' }).tap();
  // Looked for inside the dialog, so that no other text field of the page is filled by mistake.
  const password = page.getByRole('dialog').getByRole('textbox');
  await password.fill('lighthouse');
  await password.press('Enter');
  await expect(page.getByText('Practical matters')).toBeVisible();
  // The screen that opens has one, too.
  await page.getByRole('button', { name: 'Home', exact: true }).last().tap();
  await page.getByRole('link', { name: 'Speakers' }).tap();
  await expect(page.getByPlaceholder('Search')).toBeVisible();
});
