/*
 * Plays a live broadcast with three pages: two members who watch and write, and a moderator who
 * goes on stage. The members sign in and find the session at the same time as the stage is
 * started, then enter the room together and compare what they see. The moderator then switches the
 * room through its states, and both members' pages have to follow without a reload. The tests wait
 * on what is visible, so the steps need their order but no fixed pauses.
 */
import { expect, session, test, type Page } from './app';
import { join, openDevice } from './members';
import { expectMovingPicture, goOnStage, openModerator, whoIsInChannel, withCamera } from './video';

test.use(withCamera);

/**
 * `exact` has an effect on strings alone; Playwright ignores it for a regular expression. The
 * filter passes over controls of screens that are still mounted but hidden.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
const text = (page: Page, name: string) =>
  page.getByText(name, { exact: true }).filter({ visible: true }).last();

async function openSession(page: Page, email: string) {
  await join(page, email);
  await text(page, 'Sessions by day').tap();
  await page.getByRole('searchbox').fill('Salt marshes');
  await session(page, 'Salt marshes').tap();
}

async function enterRoom(page: Page) {
  await button(page, 'Enter virtual room').tap();
  await page.getByText(/^You can switch between/).tap();
}

const speaker = (page: Page) => page.locator('video').filter({ visible: true });

test('two members watch a broadcast, talk about it, and leave when its room closes', async ({
  browser,
  demo,
  page: ines,
}) => {
  // Two installations and two sign-ins come first.
  test.slow();
  const { stage = '' } = await demo.rooms();
  const tomas = await openDevice(browser, demo);
  const moderator = await openModerator(browser, demo, stage);
  const both = [ines, tomas];
  await Promise.all([
    openSession(ines, 'ines.moreau@orvane.example.org'),
    openSession(tomas, 'tomas.keane@orvane.example.org'),
    goOnStage(moderator),
  ]);
  for (const page of both) await enterRoom(page);
  for (const page of both) await button(page, 'Switch to video').tap();
  for (const page of both) await expectMovingPicture(speaker(page));

  await ines.getByRole('textbox').fill('Which marsh is that?');
  await button(ines, 'Send').tap();
  await expect(text(tomas, 'Which marsh is that?')).toBeVisible();
  await tab(tomas, 'ATTENDEES').tap();
  await expect(text(tomas, 'Inés Moreau')).toBeVisible();

  // Whatever else the moderator closes, members stay where they are.
  await tab(tomas, 'Q&A').tap();
  await demo.changeSession(stage, { showChat: false });
  await expect(tab(tomas, 'CHAT')).toBeHidden();
  // The tab that was open stays selected when its neighbour disappears.
  await expect(tab(tomas, 'Q&A')).toHaveAttribute('aria-selected', 'true');

  const room = moderator
    .locator('section')
    .filter({ has: moderator.getByRole('heading', { name: 'Room' }) });
  await room.getByRole('button', { name: 'Stopped' }).click();
  // While the room is stopped the picture goes but the members remain in it, so "On air" brings
  // the video back without entering again.
  for (const page of both) await expect(speaker(page)).toBeHidden();
  await room.getByRole('button', { name: 'On air' }).click();
  for (const page of both) await expectMovingPicture(speaker(page));

  await room.getByRole('button', { name: 'Closed' }).click();
  for (const page of both) {
    await expect(page.getByText('This room is closed.')).toBeVisible();
    await button(page, 'OK').tap();
    await expect(button(page, 'Virtual room is closed')).toBeVisible();
  }
  // Three had joined; with both members gone a single participant is left. The list is polled
  // because leaving may reach the server after the button has changed.
  await expect.poll(() => whoIsInChannel(demo, stage)).toHaveLength(1);
});
