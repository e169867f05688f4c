/*
 * Walks through a session's evaluation, which is a form in a frame. Closing the form unsent must
 * leave the button that starts it, and sending it must replace the button with a notice.
 */
import { expect, openApp, session, test, type Page } from './app';

/**
 * Takes the last visible match, as covered screens can hold buttons of the same name.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name }).filter({ visible: true }).last();
const text = (page: Page, name: string) =>
  page.getByText(name, { exact: true }).filter({ visible: true }).last();

test("a session's evaluation is asked for until it is sent", async ({ page }) => {
  await openApp(page);
  await button(page, /Marrow Creek/).tap();
  await button(page, 'Install').tap();
  await page.getByRole('tab', { name: 'More' }).tap();
  await text(page, 'Sessions by day').tap();
  await page.getByRole('searchbox').fill('Salt marshes');
  await session(page, 'Salt marshes').tap();
  await page.getByRole('tab', { name: 'Interactive' }).tap();

  // A frame locator is looked up anew at each use, so it can be made before the form is open and
  // also finds the frame of the second opening.
  const form = page.frameLocator('iframe[title="Evaluate this session"]');
  await button(page, 'Start evaluation').tap();
  await expect(form.getByRole('button', { name: 'Send' })).toBeVisible();
  // Closed without sending, so the evaluation has to be on offer again.
  await button(page, 'Close').tap();
  await button(page, 'Start evaluation').tap();
  // Taps go into a frame even where something still lies over it: here a cover, while the page moves.
  await form.owner().tap({ trial: true });
  await form.getByRole('button', { name: 'Send' }).tap();
  await expect(form.getByText('Thank you!')).toBeVisible();
  await button(page, 'Close').tap();
  await expect(page.getByText(/^Your evaluation was submitted/)).toBeVisible();
  await expect(button(page, 'Start evaluation')).toBeHidden();
});
