/*
 * Follows one question from a member through the moderator to all who are in the session, with
 * three pages open at the same time. Nothing is reloaded, so whatever one page does must reach the
 * others by itself: showing the question, its hearts and its closing. The question contains markup
 * that would change the page's title if it were ever run as such.
 */
import { expect, session, test, type Demo, type Page } from './app';
import { join, openDevice } from './members';

test.use({ actionTimeout: 30_000 });

/** It must stay a text, here and on the moderator's page. */
const QUESTION = 'Is <img src="x" onerror="document.title = 1"> a wetland? 🐚';

/**
 * Several screens can hold a button of the same name; the last one counts as being in front.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last();

async function openCards(page: Page) {
  await page.getByText('Sessions by day', { exact: true }).last().tap();
  await page.getByRole('searchbox').fill('Salt marshes');
  await session(page, 'Salt marshes').tap();
  await page.getByRole('tab', { name: 'Interactive', exact: true }).tap();
}

/** The newest question stands last. */
const lastHeart = (page: Page, count: number, isOwn: boolean) =>
  page.getByRole('button', { name: `Like, ${count} so far`, pressed: isOwn }).last();

/** Takes the newest like back, as another device of its member would. */
async function unlikeElsewhere(demo: Demo, contentId: string) {
  // Sends the stored like back with "active" off, past any page. There must be a like on the
  // newest question, or this fails.
  const { questionSets } = await demo.state();
  const like = questionSets[contentId].Questions.at(-1)!.QuestionLikes.at(-1)!;
  const questionLike = { ...like, active: false };
  await demo.emit('updateQuestions', { action: 'removeLike', questionLike });
}

test('a member asks, the moderator shows it, and hearts count on every device', async ({
  page: tomas,
  browser,
  demo,
}) => {
  test.slow();
  const { stage } = await demo.rooms();
  const [ines, moderator] = await Promise.all([
    openDevice(browser, demo),
    openDevice(browser, demo),
  ]);
  const enter = async (page: Page, email: string) => {
    await join(page, email);
    await openCards(page);
  };
  await Promise.all([
    enter(tomas, 'tomas.keane@orvane.example.org'),
    enter(ines, 'ines.moreau@orvane.example.org'),
    moderator.goto(`${demo.url}/backstage/live/${stage}/`),
  ]);

  await button(tomas, 'Send').tap();
  await tomas.getByRole('textbox').filter({ visible: true }).last().fill(QUESTION);
  await button(tomas, 'Send').tap();
  await expect(tomas.getByText(/^Question was sent/)).toBeVisible();

  const asked = moderator.locator('article').filter({ hasText: QUESTION });
  await asked.getByRole('button', { name: 'Show' }).click();
  for (const page of [tomas, ines]) {
    await expect(page.getByText(QUESTION, { exact: true })).toBeVisible();
    await expect(page.getByText('NEW', { exact: true })).toBeVisible();
    // A title of "1" would mean that the question's markup was run instead of shown.
    expect(await page.title()).not.toBe('1');
  }
  expect(await moderator.title()).not.toBe('1');

  await lastHeart(ines, 0, false).tap();
  await expect(lastHeart(ines, 1, true)).toBeVisible();
  // Tomas sees the same count, but his heart is not pressed, since the like is not his own.
  await expect(lastHeart(tomas, 1, false)).toBeVisible();
  await unlikeElsewhere(demo, stage);
  // Ines did not tap again: count and pressed state must both follow the message from the server.
  await expect(lastHeart(ines, 0, false)).toBeVisible();

  await moderator.getByRole('button', { name: 'Closed' }).last().click();
  await expect(tomas.getByText(QUESTION, { exact: true })).toBeHidden();
  await button(tomas, 'Send').tap();
  await expect(tomas.getByRole('dialog', { name: /^Questions are closed/ })).toBeVisible();
});
