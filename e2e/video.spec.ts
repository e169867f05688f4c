/*
 * Puts three moderators' pages into one video channel and checks in each that pictures move and
 * voices arrive. The steps build on each other: everybody is on stage before the connections are
 * cut, then one browser closes, one person leaves, and one member remains.
 */
import { expect, test } from './app';
import {
  expectMovingPicture,
  expectVoices,
  goOnStage,
  openModerator,
  pressOnStage,
  whoIsInChannel,
  withCamera,
} from './video';

test.use(withCamera);

test('three people see and hear each other, whatever becomes of the connections', async ({
  browser,
  demo,
}) => {
  const { ownStage: id } = await demo.rooms();
  const pages = await Promise.all([0, 1, 2].map(() => openModerator(browser, demo, id!)));
  // All at once, two of them with a camera of their own.
  const people = [/presenter/, /Moreau/, /moderator/];
  // Page 0 sends a drawn picture, pages 1 and 2 send their cameras.
  await Promise.all(
    pages.map((page, index) => goOnStage(page, { person: people[index], withCamera: index > 0 })),
  );
  const othersOf = (page: (typeof pages)[0]) => page.locator('[data-name=others] video');
  const meetsBothOthers = async (page: (typeof pages)[0]) => {
    await expect(othersOf(page)).toHaveCount(2);
    for (const index of [0, 1]) await expectMovingPicture(othersOf(page).nth(index));
    await expectVoices(page, 2);
  };
  await Promise.all(pages.map(meetsBothOthers));

  const [first, second, third] = pages;
  // The first press mutes, so the second page hears 1 voice instead of 2; the press after the cut
  // must bring it back to 2.
  await pressOnStage(first!, 'Sound');
  await expectVoices(second!, 1);
  await demo.cutVideo();
  await pressOnStage(first!, 'Sound');
  await expectVoices(second!, 2);
  await expectMovingPicture(othersOf(second!).first());

  // A browser that ends says nothing.
  await third!.context().close();
  await expect(othersOf(first!)).toHaveCount(1);
  await pressOnStage(first!, 'Leave');
  await expect(othersOf(second!)).toHaveCount(0);
  expect(await whoIsInChannel(demo, id!)).toHaveLength(1);
});
