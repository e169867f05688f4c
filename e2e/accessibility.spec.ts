/*
 * Checks in the running app that its main screens have no lasting accessibility violations, and
 * that the keyboard focus follows screens as they open and close. The first test walks through the
 * home and each visible tab of an event and collects what it finds; the second uses the keyboard
 * alone.
 */
import { closeProgrammeHints, expect, openApp, test, type Page } from './app';
import { lastingViolations } from './seriousViolations';

/**
 * Exact, because "All" would otherwise match "Installed Events" as well.
 */
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });

test('everyone can use the home and an event', async ({ page }) => {
  test.setTimeout(90_000);
  // Findings are gathered by screen and compared at the end, so one run reports all of them
  // instead of stopping at the first.
  const found: Record<string, string[]> = {};
  const look = async (place: string) => {
    await page.waitForTimeout(500);
    const violations = await lastingViolations(page);
    const titles = await page.getByRole('heading', { level: 1 }).allInnerTexts();
    // Each screen must have exactly one main heading; none counts as a violation too.
    if (titles.length !== 1) violations.push(`titles: ${titles.join(', ')}`);
    if (violations.length) found[place] = violations;
  };
  await openApp(page);
  await expect(page.getByRole('button', { name: /Tidal Wetlands/ })).toBeVisible();
  await look('home');
  await tab(page, 'Installed Events').tap();
  await look('no installed events');
  await tab(page, 'All').tap();
  await page.getByRole('button', { name: /Tidal Wetlands/ }).tap();
  await page.getByRole('button', { name: 'Install', exact: true }).tap();
  await expect(tab(page, 'News')).toBeVisible({ timeout: 30_000 });
  for (const name of ['News', 'Speakers', 'Programme', 'Now', 'More']) {
    // `isVisible` does not wait: a tab that is not shown at this moment is passed over.
    if (!(await tab(page, name).isVisible())) continue;
    await tab(page, name).tap();
    await look(name);
    // Closed only after the look, so the hints are checked too, and before the next tab is tapped.
    if (name === 'Programme') await closeProgrammeHints(page);
  }
  // Else the keyboard would go through the other tabs, too.
  await expect(page.getByText('Rubber boots').first()).toBeHidden();
  expect(found).toEqual({});
});

test('the keyboard goes on in the screen that opens, and below it where it was', async ({
  page,
}) => {
  await openApp(page);
  const opener = page.getByRole('button', { name: /^Profile/ });
  // `press` focuses the button first, so there is a place to which the focus can return.
  await opener.press('Enter');
  const title = page.getByRole('heading', { name: 'My profile' });
  // The focus moves to the new screen's title, from where Tab must lead to its first control and
  // not to one of the screen below.
  await expect(title).toBeFocused();
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: /^Sign in/ })).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(title).toBeHidden();
  await expect(opener).toBeFocused();
});
