/*
 * Plays a round table on several pages at once: members enter through sitDown with camera and
 * microphone, and a moderator on a further page mutes and removes them. What one page does is
 * checked on the others, and whoIsInChannel tells who still takes up a place in the channel. The
 * second test lets a sign-in run out during the talk.
 */
import { expect, session, test, type Page } from './app';
import { join, openDevice } from './members';
import {
  expectClosedDevices,
  expectMovingPicture,
  expectVoices,
  openModerator,
  watchDevices,
  whoIsInChannel,
  withCamera,
} from './video';

test.use(withCamera);

/**
 * Only what is visible counts, so that an element that stays in the page unseen is neither tapped
 * nor makes the name ambiguous.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });
const device = (page: Page, name: 'Camera' | 'Microphone') =>
  page.getByRole('switch', { name, exact: true });
const text = (page: Page, name: string) =>
  page.getByText(name, { exact: true }).filter({ visible: true }).last();

async function sitDown(page: Page, email: string) {
  await watchDevices(page);
  await join(page, email);
  await text(page, 'Sessions by day').tap();
  await page.getByRole('searchbox').fill('Online round table');
  await session(page, 'Sediment transport').tap();
  await button(page, 'Enter virtual room').tap();
  await expect(device(page, 'Microphone')).not.toBeChecked();
}

test('two members talk at a round table, until its moderator removes one and the other leaves', async ({
  browser,
  demo,
  page: ines,
}) => {
  test.slow();
  const { table = '' } = await demo.rooms();
  const tomas = await openDevice(browser, demo);
  const moderator = await openModerator(browser, demo, table);
  // Both enter at the same time, so either may be the first at the table.
  await Promise.all([
    sitDown(ines, 'ines.moreau@orvane.example.org'),
    sitDown(tomas, 'tomas.keane@orvane.example.org'),
  ]);
  await expectMovingPicture(button(ines, /Tomás Keane/).locator('video'));
  await expectMovingPicture(button(tomas, /Inés Moreau/).locator('video'));
  // What others hold up can be read.
  await expect(button(tomas, /Inés Moreau/).locator('video')).toHaveCSS('transform', 'none');

  await device(ines, 'Microphone').tap();
  await expectVoices(tomas, 1);
  await button(moderator, 'Mute Inés Moreau').click();
  // The moderator's mute shows on the member's own switch, and not only in the silence at the
  // other end.
  await expect(device(ines, 'Microphone')).not.toBeChecked();
  await expectVoices(tomas, 0);

  await button(moderator, 'Remove Inés Moreau').click();
  await expect(ines.getByText('You have been removed from this room.')).toBeVisible();
  await expect(button(tomas, /Inés Moreau/)).toBeHidden();
  await button(tomas, 'Back').tap();
  await expect(button(moderator, 'Remove Tomás Keane')).toBeHidden();
  for (const page of [ines, tomas]) await expectClosedDevices(page);
  await expect.poll(() => whoIsInChannel(demo, table)).toEqual([]);

  await button(tomas, 'Enter virtual room').tap();
  await expect(device(tomas, 'Microphone')).toBeVisible();
  const countLeft = async () =>
    (await demo.requests()).filter(
      ({ method, path, status }) =>
        method === 'DELETE' && path.includes('virtualEventUser') && status === 200,
    ).length;
  // Earlier departures are in the count, so only the difference tells: closing sends one more
  // successful DELETE.
  const before = await countLeft();
  // As if the tab were closed: what it sends then cannot be led to this test's servers.
  await tomas.evaluate(() => dispatchEvent(new PageTransitionEvent('pagehide')));
  await expect.poll(countLeft).toBe(before + 1);
});

test('a sign-in that runs out at a table disturbs no talk: it asks once, afterwards', async ({
  demo,
  page,
}) => {
  const { table = '' } = await demo.rooms();
  await sitDown(page, 'ines.moreau@orvane.example.org');
  // With its tokens gone the server no longer recognises the sign-in, while the page still
  // believes in it.
  await demo.has({ tokens: {} });
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  // A check for something hidden passes at once, so the question gets time to appear first.
  await page.waitForTimeout(3000);
  await expect(button(page, 'OK')).toBeHidden();
  await expect(device(page, 'Microphone')).toBeVisible();
  expect(await whoIsInChannel(demo, table)).toHaveLength(1);

  await button(page, 'Back').tap();
  await button(page, 'OK').tap();
  // The place is given back although the sign-in has run out.
  await expect.poll(() => whoIsInChannel(demo, table)).toEqual([]);
  await button(page, 'Close').tap();
  // What is given back is tried again after five seconds.
  await page.waitForTimeout(7000);
  await expect(button(page, 'Continue with email')).toBeHidden();
});
