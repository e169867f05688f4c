import { closeProgrammeHints, closeSavedHint, expect, openApp, test, type Page } from './app';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const saveButton = (page: Page) => page.getByRole('button', { name: 'Save', exact: true });

async function openArea(page: Page) {
  await button(page, /^Profile/)
    .last()
    .tap();
  await expect(button(page, 'My Programme 1')).toBeVisible();
  await expect(button(page, 'My Favorites 1')).toBeVisible();
  await expect(button(page, 'My Notes 1')).toBeVisible();
}

test('what a member saves and writes stands in the lists, also after a reload', async ({
  page,
}) => {
  await openApp(page);
  await button(page, /Marrow Creek/).tap();
  await button(page, 'Install').tap();
  await page.getByRole('tab', { name: 'Programme' }).tap({ timeout: 60_000 });
  await closeProgrammeHints(page);
  const sessions = saveButton(page).filter({ visible: true });
  await sessions.first().tap();
  await closeSavedHint(page);
  await page.getByRole('tab', { name: 'More' }).tap();
  await page.getByRole('link', { name: 'All participants' }).tap();
  await page.getByRole('searchbox').fill('Zeynep');
  await page
    .getByText(/Zeynep/)
    .first()
    .tap();
  // The list that it came from has such buttons, too.
  await expect(button(page, 'Note')).toBeVisible();
  await saveButton(page).last().tap();
  await button(page, 'Note').tap();
  const text = page.frameLocator('iframe[title="Text editor"]').locator('[contenteditable=true]');
  await text.last().fill('Met at the harbour');
  await saveButton(page).last().tap();
  await expect(page.getByText('Met at the harbour')).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('searchbox')).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('link', { name: 'All participants' })).toBeVisible();
  await openArea(page);

  await page.reload();
  await button(page, /Marrow Creek/).tap();
  await expect(page.getByRole('tab', { name: 'Programme' })).toBeVisible();
  await openArea(page);
  const lists = [
    ['My Programme', /^\d+:\d\dh/],
    ['My Favorites', /Zeynep/],
    ['My Notes', 'Met at the harbour'],
  ] as const;
  for (const [list, entry] of lists) {
    await button(page, list).tap();
    await expect(page.getByRole('heading', { name: list, exact: true })).toBeVisible();
    await expect(page.getByText(entry).last()).toBeVisible();
    if (list === 'My Programme') await button(page, /^Add an appointment/).tap();
    await page.goBack();
    await expect(button(page, list)).toBeVisible();
  }
});
