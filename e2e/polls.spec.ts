/*
 * Plays a poll through with three pages at once: a guest, a signed-in member and the moderator's
 * live page. Guest and member wait in the same session until the moderator activates the question,
 * then both vote, and the moderator's table has to count them. The guest's first vote is made to
 * fail, and a reload at the end shows whether the vote was kept.
 */
import { expect, openApp, session, test, type Page } from './app';
import { join, openDevice } from './members';

/**
 * Earlier screens can stay in the page unseen, hence the filter. A regular expression ignores
 * "exact" and matches parts of a name, too.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });
const text = (page: Page, name: string) =>
  page.getByText(name, { exact: true }).filter({ visible: true }).last();
const answer = (page: Page) => page.getByRole('radio', { name: 'Younger than I am' });

/** From the event's tab "More". */
async function openPoll(page: Page) {
  await text(page, 'Sessions by day').tap();
  await page.getByRole('searchbox').fill('Salt marshes');
  await session(page, 'Salt marshes').tap();
  await page.getByRole('tab', { name: 'Interactive' }).tap();
  await expect(page.getByRole('radiogroup', { name: /\?$/ })).toBeVisible();
}

async function openEvent(page: Page) {
  await button(page, /Marrow Creek/).tap();
  const install = button(page, 'Install');
  const more = page.getByRole('tab', { name: 'More' });
  // After a reload the event may already be installed, so whichever of the two appears first
  // decides.
  await install.or(more).first().waitFor();
  if (await install.isVisible()) await install.tap();
  await more.tap();
}

test('who is in a session sees what the moderator asks, and votes once', async ({
  browser,
  demo,
  page: guest,
}) => {
  test.slow();
  const { stage } = await demo.rooms();
  const ines = await openDevice(browser, demo);
  const moderator = await openDevice(browser, demo);
  await Promise.all([
    openApp(guest)
      .then(() => openEvent(guest))
      .then(() => openPoll(guest)),
    join(ines, 'ines.moreau@orvane.example.org').then(() => openPoll(ines)),
    moderator.goto(`${demo.url}/backstage/live/${stage}/`),
  ]);
  const asked = moderator.getByRole('article').filter({ hasText: 'chart you still work with' });
  await expect(answer(guest)).toBeHidden();
  // Both devices must have joined before the question is activated; the count has to reach two.
  await expect.poll(() => demo.countHeard('joinPolls')).toBeGreaterThan(1);
  await asked.getByRole('button', { name: 'Activate' }).click();
  for (const page of [guest, ines]) await answer(page).tap();

  // The refused vote must leave the guest's choice checked, so that voting again needs no new
  // choice.
  await demo.misbehave({ path: '/pollAnswers', how: 'status', times: 1 });
  await button(guest, 'Vote').tap();
  await button(guest, 'Ok').tap();
  await expect(answer(guest)).toBeChecked();
  for (const page of [guest, ines]) {
    // The second click must not count: two voters make the 2 at the end of the row below.
    await button(page, 'Vote').dblclick();
    await expect(button(page, 'Vote submitted')).toBeFocused();
  }
  await expect(asked.getByRole('row').first()).toHaveText('Younger than I am2');

  await guest.reload();
  await openEvent(guest);
  await openPoll(guest);
  await expect(button(guest, 'Vote submitted')).toBeVisible();
  await expect(answer(guest)).toBeChecked();
  await expect(answer(guest)).toBeDisabled();
});
