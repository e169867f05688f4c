/*
 * Opens the small event afresh for each test and goes through the kinds of pages its menu leads
 * to: long and grouped lists, what is on now, a sponsor, and pages that want a password or a
 * sign-in. Lists are measured by their save buttons, one to a row, which makes growth, closed
 * groups and search results countable.
 */
import { expect, noteField, openApp, test, type Page } from './app';

const tab = (page: Page, name: string) => page.getByRole('tab', { name });
const link = (page: Page, name: string) => page.getByRole('link', { name });
/**
 * Without exact, Save would match Saved as well. As it is, a row that has been saved no longer
 * counts.
 */
const rows = (page: Page) => page.getByRole('button', { name: 'Save', exact: true });

/** Opens the small event, and the pages behind the entries of its menu. */
async function openPage(page: Page, ...entries: string[]) {
  await openApp(page);
  await page.getByRole('button', { name: /Marrow Creek/ }).tap();
  await page.getByRole('button', { name: 'Install' }).tap();
  await tab(page, 'More').tap();
  // Entries are tapped in order, each on the page that the one before has opened. 'Closed doors',
  // 'Programme notes' goes two levels down; with no entries the menu itself stays in front.
  for (const entry of entries) await link(page, entry).tap();
}

test('a long list grows as it is scrolled, and is searched as a whole', async ({ page }) => {
  await openPage(page, 'All participants');
  await expect(rows(page).first()).toBeVisible();
  const first = await rows(page).count();
  await rows(page).last().scrollIntoViewIfNeeded();
  await expect.poll(() => rows(page).count()).toBeGreaterThan(first);
  const last = page.getByText(/Zanele/).first();
  // This person is far enough down not to have been drawn yet, so finding them below shows that
  // the search covers more than the rows on the screen.
  await expect(last).toBeHidden();
  const field = page.getByRole('searchbox', { name: 'Search' });
  await field.fill('no such person');
  await expect(page.getByText('No search results')).toBeVisible();
  await field.fill('zanele');
  await expect(last).toBeVisible();
  await page.getByRole('button', { name: 'Cancel' }).tap();
  await expect(last).toBeHidden();
  await expect(rows(page).first()).toBeVisible();
});

test('a search opens the groups in which it finds somebody', async ({ page }) => {
  await openPage(page, 'People and partners');
  await expect(page.getByRole('button', { name: 'A', exact: true })).toBeVisible();
  // The group headings are there but closed, so no row may be drawn before the search.
  await expect(rows(page)).toHaveCount(0);
  await page.getByRole('searchbox').first().fill('university');
  await expect(rows(page).first()).toBeVisible();
  // Opening the groups redraws the list, and the words typed must survive that.
  await expect(page.getByRole('searchbox').first()).toHaveValue('university');
});

test('what is on is read again whenever the page comes into view', async ({ page }) => {
  await openPage(page);
  const intro = page.getByText('Come in quietly');
  // Only the date is fixed; timers run on, so the page keeps working while it believes in a day on
  // which nothing is on.
  await page.clock.setFixedTime('2030-01-01T12:00:00Z');
  await tab(page, 'Now').tap();
  await expect(page.getByText('The house is asleep')).toBeVisible();
  await expect(intro).toBeHidden();
  // Leaving the tab and coming back is what makes the page look at the clock again.
  await tab(page, 'More').tap();
  await page.clock.setFixedTime(new Date());
  await tab(page, 'Now').tap();
  await expect(rows(page).first()).toBeVisible();
  await expect(intro).toBeVisible();
});

test('the sponsor is saved and written about on its page', async ({ page }) => {
  await openPage(page, 'Main partner');
  await page.getByRole('button', { name: 'Add note' }).tap();
  await noteField(page).fill('Ask for a chart');
  // The page has a save button of its own for the sponsor. The last one belongs to the note, the
  // first one, tapped below, to the sponsor.
  await page.getByRole('button', { name: 'Save', exact: true }).last().tap();
  await expect(page.getByText('Ask for a chart')).toBeVisible();
  await rows(page).first().tap();
  const saved = page.getByRole('button', { name: 'Saved' });
  await expect(saved).toBeVisible();
  await page.goBack();
  await expect(saved).toBeHidden();
  await link(page, 'Main partner').tap();
  await expect(saved).toBeVisible();
});

test('a link with a password asks for it', async ({ page }) => {
  await openPage(page, 'Closed doors', 'Programme notes');
  const field = page.getByRole('textbox');
  await field.fill('lighthouse');
  await page.getByRole('button', { name: 'OK' }).tap();
  await expect(page.getByRole('heading', { name: 'Practical matters' })).toBeVisible();
});

test('tabs that are not in front ask for what they need, too', async ({ page }) => {
  await openPage(page, 'Closed doors', 'All of them as tabs');
  // The tab for members has opened the sign-in over the page.
  await expect(page.getByRole('button', { name: 'Continue with email' })).toBeVisible();
  // This closes the sign-in only; the question for the password has been waiting on the page
  // beneath.
  await page.goBack();
  await page.getByRole('textbox').fill('lighthouse');
  await page.getByRole('button', { name: 'OK' }).tap();
  await expect(tab(page, 'Practical matters')).toHaveAttribute('aria-selected', 'true');
  await tab(page, 'Members').tap();
  // Tabs that are not in front can still count as visible while they stand beside the screen. The
  // viewport tells which one is really shown.
  await expect(page.getByText('No access')).toBeInViewport();
  await tab(page, 'Board papers').tap();
  await expect(page.getByText('No access')).not.toBeInViewport();
});
