/*
 * Searches an installed workshop and filters its programme. The first test cuts the network before
 * it types, so the answers must come from the device; the second sets two filters that together
 * leave nothing and takes them off one by one, watching the rows grow again.
 */
import { closeProgrammeHints, expect, openWorkshop, test } from './app';

test('a search needs no network, and shows the newest answer', async ({ page, context }) => {
  await openWorkshop(page);
  // The home that leaves has one, too.
  await page.getByRole('button', { name: 'search', exact: true }).last().tap();
  const field = page.getByPlaceholder('Search');
  const heading = (name: string) => page.getByRole('heading', { name, exact: true });
  await expect(page.getByText(/^Search sessions/)).toBeVisible();
  await context.setOffline(true);
  await field.fill('harbour');
  await field.press('Enter');
  // Sent right behind the first question, so that two answers may be under way and the later one
  // must win.
  await field.fill('Timetables tram');
  await field.press('Enter');
  await expect(heading('INFORMATION PAGES')).toBeVisible();
  await expect(heading('ABSTRACTS')).toBeHidden();
  // Characters with a meaning in queries and patterns are plain text here: nothing matches, and
  // nothing fails.
  await field.fill('"$0\\ % harbour');
  await field.press('Enter');
  await expect(page.getByText('No search results')).toBeVisible();
  await page.getByRole('button', { name: 'Cancel' }).tap();
  await expect(page.getByText(/^Search sessions/)).toBeVisible();
});

test('the programme shows what the filters leave, until they are removed', async ({ page }) => {
  await openWorkshop(page);
  await page.getByRole('tab', { name: 'Programme' }).tap();
  await closeProgrammeHints(page);
  // A session is counted by its Save button, if that is visible.
  const rows = page.getByRole('button', { name: 'Save', exact: true }).filter({ visible: true });
  await expect(rows.first()).toBeVisible();
  await page.getByRole('button', { name: 'Filters' }).tap();
  await page.getByRole('button', { name: 'Keynote', exact: true }).tap();
  await page.getByPlaceholder('Search').fill('nothing "like" this');
  // The second tap must not leave the programme.
  await page.getByRole('button', { name: 'Show results' }).dblclick();
  await expect(page.getByText('No results with these filters or keywords...')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Filters: 2' })).toBeVisible();
  await page.getByRole('button', { name: /^Remove Keyword/ }).tap();
  await expect(page.getByRole('heading', { name: 'KEYNOTES' })).toBeVisible();
  // Counted while Keynote is the only filter left, to compare with the programme without filters.
  const keynotes = await rows.count();
  expect(keynotes).toBeLessThan(4);
  await page.getByRole('button', { name: 'Remove Keynote' }).last().tap();
  await expect.poll(() => rows.count()).toBeGreaterThan(keynotes);
  await expect(page.getByRole('button', { name: 'Filters', exact: true })).toBeVisible();
});
