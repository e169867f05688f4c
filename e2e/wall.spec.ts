/*
 * Plays members on the social wall against a demo server that the tests can tell to refuse
 * requests and whose stored pictures they can count. The tests come in by joining and tapping the
 * wall's link, then act through the small locator helpers. A refusal is always armed before the
 * action that should meet it, and what follows shows that nothing the member wrote or chose was
 * lost, doubled or left behind.
 */
import type { FileChooser } from '@playwright/test';

import { expect, test, type Page } from './app';
import { join, openDevice } from './members';

const INES = 'ines.moreau@orvane.example.org';
const TOMAS = 'tomas.keane@orvane.example.org';

/**
 * A plain string matches any part of a name and ignores case, so patterns such as /^You$/ are used
 * where that would find too much. Buttons that are in the page but hidden do not count.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name }).filter({ visible: true });

/**
 * Returns only once a known post is visible, so callers may tap at once without racing the feed.
 */
async function openWall(page: Page, email: string) {
  await join(page, email);
  await page.getByRole('link', { name: 'Social wall' }).tap();
  await expect(page.getByText('First curlew of the morning').first()).toBeVisible();
}

const comments = (page: Page) => page.getByRole('textbox', { name: 'Add a comment' });

/**
 * Without exact, "Post" would also match the alert "Tomás Keane commented on your post".
 */
const send = (page: Page) => page.getByRole('button', { name: 'Post', exact: true }).tap();

test('two members write to each other on the wall', async ({ page, demo, browser }) => {
  test.slow();
  const other = await openDevice(browser, demo);
  await Promise.all([openWall(page, INES), openWall(other, TOMAS)]);
  await button(page, 'Share your thoughts').tap();
  await page.getByRole('textbox', { name: 'Share your thoughts' }).fill('Who saw the seals?');
  await send(page);
  await expect(button(page, 'Who saw the seals?')).toBeVisible();
  // What comes leads away from another post, too.
  await button(page, /^First curlew/).tap();

  // Tomás opened the wall before the post was written; he leaves and enters again to find it.
  await button(other, 'Back').last().tap();
  await other.getByRole('link', { name: 'Social wall' }).tap();
  await button(other, 'Like').first().tap();
  await expect(button(other, /^You$/)).toBeVisible();
  await button(other, 'Who saw the seals?').tap();
  await comments(other).fill('I did, at six.');
  // With times: 1 only the next comment request fails, so the same words go through on the second
  // send.
  await demo.misbehave({ path: '/feed/comment', how: 'status', times: 1 });
  await send(other);
  // What is refused waits to be sent again.
  await button(other, 'OK').tap();
  await expect(comments(other)).toHaveValue('I did, at six.');
  await send(other);
  // The emptied field is the sign that the comment was taken; after the refusal it still held the
  // text.
  await expect(comments(other)).toHaveValue('');

  const push = page.getByRole('alert').getByRole('button');
  await expect(push).toHaveText('Tomás Keane commented on your post');
  await push.tap();
  await expect(page.getByText('I did, at six.')).toBeVisible();

  await button(page, /^Tomás Keane/)
    .last()
    .tap();
  await expect(page.getByRole('heading', { name: 'Profile' })).toBeVisible();
  await button(page, 'Back').last().tap();
  await expect(button(page, 'Back')).toBeHidden();
  await expect(page.getByText('I did, at six.')).toBeVisible();
  // This second device has a browser context of its own, which the page fixture does not close.
  await other.context().close();
});

test('the server keeps no picture that no post uses', async ({ page, demo }) => {
  test.slow();
  await openWall(page, INES);
  // Asks the server anew at each call, which is what lets expect.poll repeat it.
  const stored = async () => Object.keys((await demo.state()).pictures).length;
  const choose = async (name: string, file: Parameters<FileChooser['setFiles']>[0]) => {
    await button(page, name).tap();
    // Listening starts before the tap that opens the chooser; begun afterwards, it could miss the
    // event.
    const choosing = page.waitForEvent('filechooser');
    await button(page, 'Choose from Library').tap();
    await (await choosing).setFiles(file);
  };
  const addPicture = async (name: string) => {
    await choose(name, 'assets/images/default-cover.png');
    await button(page, 'Crop').tap();
    await expect(button(page, 'Change photo')).toBeVisible();
  };
  await button(page, 'Share your thoughts').tap();
  const unreadable = { name: 'seal.heic', mimeType: 'image/heic', buffer: Buffer.from('?') };
  await choose('Add photo', unreadable);
  await expect(page.getByText('can’t be used as a picture')).toBeVisible();
  await button(page, 'Ok').last().tap();
  await addPicture('Add photo');
  // One, not two: the unreadable file never reached the store.
  expect(await stored()).toBe(1);
  await button(page, 'close').last().tap();
  await expect.poll(stored).toBe(0);

  await button(page, 'Share your thoughts').tap();
  await addPicture('Add photo');
  await addPicture('Change photo');
  await send(page);
  await expect(button(page, 'Picture')).toHaveCount(3);
  // Two pictures were added to this draft, the second in place of the first, and only the one that
  // was posted stays.
  await expect.poll(stored).toBe(1);

  // What an edit replaces cannot be deleted at once.
  await demo.misbehave({ path: '/deletePictures', how: 'status', times: 1 });
  await button(page, 'Menu').first().tap();
  await button(page, 'Edit').tap();
  await addPicture('Change photo');
  await button(page, 'Save changes').tap();
  await button(page, 'Share your thoughts').tap();
  await addPicture('Add photo');
  // The posted picture whose deletion was refused, the one that replaced it and the one in the
  // unsent draft make three. After the reload only the replacement is still used by a post.
  expect(await stored()).toBe(3);
  // As if the app had been ended.
  await page.reload();
  await expect.poll(stored).toBe(1);
});

test('the wall comes once it can, and words wait for another try', async ({ page, demo }) => {
  test.slow();
  // Armed before joining, so that the first request for the feed is the one that fails. The posts
  // must then appear without another tap.
  await demo.misbehave({ path: 'getopenfeed', how: 'status', times: 1 });
  await join(page, INES);
  await page.getByRole('link', { name: 'Social wall' }).tap();
  await expect(page.getByText('Not connected to server')).toBeVisible();
  await expect(page.getByText('First curlew of the morning').first()).toBeVisible();

  const field = page.getByRole('textbox', { name: 'Share your thoughts' });
  await button(page, 'Share your thoughts').tap();
  await field.fill('Who saw the seals?');
  await demo.misbehave({ path: '/feed/post', how: 'status', times: 1 });
  await send(page);
  await page.getByRole('button', { name: 'Ok', exact: true }).tap();
  await button(page, 'close').last().tap();
  await button(page, 'Share your thoughts').tap();
  await expect(field).toHaveValue('Who saw the seals?');
  await send(page);
  await expect(field).toBeHidden();
  // Exactly one post shows that the refused attempt left no second copy.
  await expect(button(page, 'Who saw the seals?')).toHaveCount(1);
});
