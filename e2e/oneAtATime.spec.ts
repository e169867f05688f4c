import { expect, openApp, openWorkshop, test, type Page } from './app';
import { enterAccount, giveAccount } from './members';

const MEMBER = 'ines.moreau@orvane.example.org';

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });
const editor = (page: Page) => page.getByRole('heading', { name: 'Edit profile' });
const openEvent = (page: Page) => page.getByRole('button', { name: /Marrow Creek/ }).tap();

/** Longer than anything that comes by itself waits for a screen to stand still. */
const expectNoQuestion = async (page: Page) => {
  await page.waitForTimeout(2500);
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(editor(page)).toBeHidden();
};

test('who signs in for a list reads that next, and answers nothing twice', async ({ page }) => {
  test.slow();
  await openWorkshop(page);
  await page.getByRole('tab', { name: 'More' }).tap();
  await page.getByText('Members who are here').tap();
  await giveAccount(page, MEMBER);
  await button(page, 'Not now').tap();
  await button(page, /keep me hidden/).tap();
  await button(page, /stay private/).tap();
  await button(page, 'Take me home').tap();
  await expect(page.getByRole('searchbox')).toBeVisible();
  await expectNoQuestion(page);

  await page.reload();
  await openEvent(page);
  await expect(page.getByRole('tab', { name: 'News' })).toBeVisible();
  await expectNoQuestion(page);
});

test('a session that the bell named comes before the questions of its event', async ({
  page,
  demo,
}) => {
  test.slow();
  await openWorkshop(page);
  await page.reload();
  await enterAccount(page, MEMBER);
  await button(page, 'Not now').tap();
  const [timeslotId] = Object.values(await demo.rooms());
  const title = 'Low water starts in 10 minutes';
  await demo.notify({ user: 4711, type: 'reminder', title, params: { timeslotId } });
  await openApp(page);
  await page.reload();
  await page.getByRole('button', { name: /^Notifications, unread/ }).tap();
  await page.getByRole('button', { name: /^Low water/ }).tap();
  const session = page.getByRole('button', { name: 'Note', exact: true });
  await expect(session).toBeVisible();
  await expectNoQuestion(page);
  await button(page, 'Back').last().tap();
  await expect(editor(page)).toBeVisible();
  await button(page, 'Back').last().tap();
  await expect(editor(page)).toBeHidden();
  await expect(page.getByRole('tab', { name: 'News' })).toBeVisible();
  await expectNoQuestion(page);
});
