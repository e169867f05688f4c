/*
 * Checks that whatever the app opens by itself, such as a sign-in, a question to the member or an
 * update, comes one at a time, in the right place and not twice. The tests put several such things
 * in line, answer or leave some of them, and then look at which screen is left in front. Absence
 * is as important here as presence, so fixed waits stand beside the usual checks. Steps back
 * through the browser history need it to rest first, since closing a screen can itself still be
 * moving it.
 */
import { EVENT_IDS } from '../demo/society/events';
import { expect, historyRests, openApp, openWorkshop, test, type Page } from './app';
import { enterAccount, giveAccount, join, openPersonalArea } from './members';
import { readStorage } from './readStorage';

const MEMBER = 'ines.moreau@orvane.example.org';

/**
 * Playwright applies exact to strings only; a pattern such as /stay private/ still matches a part
 * of the name.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });
const editor = (page: Page) => page.getByRole('heading', { name: 'Edit profile' });
/** In the personal area: a list in the tab behind offers it, too. */
const signInRow = (page: Page) =>
  page.getByText('Sign in', { exact: true }).filter({ visible: true }).last();
const openEvent = (page: Page) => page.getByRole('button', { name: /Marrow Creek/ }).tap();

/** Longer than anything that comes by itself waits for a screen to stand still. */
const expectNoQuestion = async (page: Page) => {
  // A check for something hidden passes at once when it is not there yet. Without this pause a
  // question that comes a second later would go unnoticed.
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
  // Each tap waits for its own button, so these lines also fix the order of the questions:
  // profile, visibility, privacy, and then the way out.
  await button(page, 'Not now').tap();
  await button(page, /keep me hidden/).tap();
  await button(page, /stay private/).tap();
  await button(page, 'Take me home').tap();
  await expect(page.getByRole('searchbox')).toBeVisible();
  await expectNoQuestion(page);

  await page.reload();
  await openEvent(page);
  // The event has to be open before the wait begins, or the silence would prove nothing about its
  // questions.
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
  // The question was put off, not dropped: leaving the session brings it up, and one more step
  // back leaves the event itself in front.
  await expect(editor(page)).toBeVisible();
  await button(page, 'Back').last().tap();
  await expect(editor(page)).toBeHidden();
  await expect(page.getByRole('tab', { name: 'News' })).toBeVisible();
  await expectNoQuestion(page);
});

test('a link whose sign-in was left by closing the app is not what a later sign-in was for', async ({
  page,
}) => {
  // Without the variable the address below would begin with the word undefined, so the test is
  // skipped.
  test.skip(!process.env.APP_URL, 'APP_URL names no app');
  await page.goto(`${process.env.APP_URL}/?event=${EVENT_IDS.workshop}&user=4712`);
  await button(page, 'Install').tap();
  await expect(button(page, 'Continue with email')).toBeVisible();
  // The aim of the sign-in has to be in storage before the app is left. If the next start came
  // earlier, there might be no leftover to ignore.
  await expect.poll(() => readStorage(page)).toContain('goToAfterLogin');

  await openApp(page);
  await enterAccount(page, MEMBER);
  await button(page, 'Not now').tap();
  await button(page, /stay private/).tap();
  await button(page, 'Take me home').tap();
  await expect(page.getByText('Sign out')).toBeVisible();
  await expectNoQuestion(page);
  // Looked at again after the wait: a late jump to the event of the link would have taken this
  // screen away without any dialog.
  await expect(page.getByText('Sign out')).toBeVisible();
});

test('a list of members asks for a sign-in only while it is in front', async ({ page }) => {
  await join(page, MEMBER);
  await page.getByText('Members who are here').tap();
  await expect(page.getByRole('searchbox')).toBeVisible();
  // Puts the list behind another tab, so that signing out happens while it is open but not in
  // front.
  await page.getByRole('tab', { name: 'News' }).tap();
  await openPersonalArea(page);
  await page.getByText('Sign out').tap();
  await expect(signInRow(page)).toBeVisible();
  await page.waitForTimeout(2500);
  await expect(button(page, 'Continue with email')).toBeHidden();
  await button(page, 'Close').last().tap();
  // Now the list is in front again, and only here may it offer the sign-in.
  await page.getByRole('tab', { name: 'More' }).tap();
  await expect(button(page, 'Sign in')).toBeVisible();
});

test('who skips an update stays where they were', async ({ page, demo }) => {
  await openWorkshop(page);
  await demo.release(EVENT_IDS.workshop);
  // Holds the answers back for eight seconds, which leaves time to tap the skip button while the
  // update is still under way.
  await demo.misbehave({ path: '/changes/', method: 'GET', delay: 8000 });
  const skip = async (start: string) => {
    await button(page, start).tap();
    await button(page, 'Skip update').tap();
    await expect(page.getByRole('dialog')).toBeHidden();
    await historyRests(page);
  };
  await openPersonalArea(page);
  await page.getByText('About this app').tap();
  await skip('Update available');
  await expect(page.getByRole('heading', { name: 'About this app' })).toBeVisible();
  // The second round starts one screen further back, so the place to return to is a different one.
  await button(page, 'Back').last().tap();
  await skip('Update now');
  await expect(page.getByRole('heading', { name: 'My profile' })).toBeVisible();
});

test('a question leaves with its list and comes again there; its answer outlives the sign-in', async ({
  page,
  demo,
}) => {
  test.slow();
  await openWorkshop(page);
  await enterAccount(page, MEMBER);
  await button(page, 'Close').last().tap();
  await expect(page.getByText('Sign out')).toBeVisible();
  await button(page, 'Close').last().tap();
  await page.getByRole('tab', { name: 'More' }).tap();
  const question = page.getByRole('dialog', { name: /You are invisible/ });
  const list = page.getByText('Members who are here', { exact: true }).filter({ visible: true });
  await list.tap();
  await expect(question).toBeVisible();
  await historyRests(page);
  // One step back has to take away both the question and the list beneath it.
  await page.goBack();
  await expect(question).toBeHidden();
  await expect(page.getByRole('searchbox')).toBeHidden();
  await list.tap();
  // Lets the next attempt to store the answer fail once. The list must stay usable after that, and
  // the question must not return during the same visit.
  await demo.misbehave({ path: '/chatAvailability/update', how: 'status', times: 1 });
  await button(page, 'Go visible').tap();
  await button(page, 'Ok').tap();
  // Who can't be heard can use the list all the same.
  await page.getByRole('searchbox').fill('shiraishi');
  await expect(button(page, /Yuki Shiraishi/)).toBeVisible();
  await page.waitForTimeout(2000);
  await expect(question).toBeHidden();
  await historyRests(page);
  await page.goBack();
  await expect(page.getByRole('searchbox')).toBeHidden();
  // The first answer never got stored, so a new visit asks again. The failure was good for one
  // time only, and this answer goes through.
  await list.tap();
  await button(page, 'Go visible').tap();
  await expect(question).toBeHidden();

  await page.getByRole('tab', { name: 'News' }).tap();
  await openPersonalArea(page);
  await page.getByText('Sign out').tap();
  await signInRow(page).tap();
  await giveAccount(page, MEMBER);
  await button(page, 'Not now').tap();
  // In the first test the question of visibility stood between these two. Here privacy follows
  // directly, because the answer given before signing out still counts.
  await expect(button(page, /stay private/)).toBeVisible();
});
