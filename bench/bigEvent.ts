/*
 * Opens the page at the given url, presses the big event's tile and goes through its installation.
 */
import type { Page } from '@playwright/test';

/**
 * Several buttons may match; a click on more than one would fail.
 */
export const bigEventTile = (page: Page) =>
  page.getByRole('button', { name: /Coast & Ocean Congress/ }).first();

export async function installBigEvent(page: Page, url: string): Promise<void> {
  await page.goto(url);
  await bigEventTile(page).click();
  await page.getByRole('button', { name: 'Install' }).click();
  await page.getByRole('button', { name: 'Use event timezone' }).click({ timeout: 60_000 });
  // The last of the installation is written.
  await page.waitForTimeout(3000);
}
