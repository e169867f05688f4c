/*
 * Takes members through editing their profile, changing a password and signing up, and compares
 * what the screens show with the state of the demo server. Pictures are the main concern: they
 * reach the store as soon as they are cropped, before the profile is saved, so the tests check
 * after each way out of the form that the store holds just what the profile uses. Some requests
 * are made to fail once, to see that the member can go on from there.
 */
import path from 'node:path';

import { expect, openApp, test, type Demo, type Page } from './app';
import { enterAccount, openPersonalArea } from './members';

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });

/**
 * Found from this folder, so it does not matter where the tests are started.
 */
const PICTURE = path.join(__dirname, '../assets/images/auth_signed_in.png');

/** The own profile of a member who has just signed in. */
async function openOwnProfile(page: Page) {
  await openApp(page);
  await enterAccount(page, 'ines.moreau@orvane.example.org');
  // Signing in is over once this offer shows; loading the start page anew passes it by without an
  // answer.
  await expect(button(page, 'Not now')).toBeVisible();
  await page.goto(process.env.APP_URL!);
  await openProfile(page);
}

async function openProfile(page: Page) {
  await openPersonalArea(page);
  await page.getByText('View my profile').tap();
}

async function choose(page: Page, which: 'Choose Profile Picture' | 'Choose Cover') {
  // Listening starts before the taps, as the chooser may open before a later call could wait for
  // it. The promise is awaited once the library has been tapped.
  const dialog = page.waitForEvent('filechooser');
  await button(page, which).tap();
  await button(page, 'Choose from Library').tap();
  await (await dialog).setFiles(PICTURE);
  await expect(page.getByRole('slider')).toBeVisible();
  await button(page, 'Crop').tap();
  // The next step may begin only when the cropping screen has gone.
  await expect(button(page, 'Crop')).toBeHidden();
}

async function save(page: Page) {
  // While one screen leaves, two of them have the button.
  await expect(button(page, 'Save')).toHaveCount(1);
  await button(page, 'Save').tap();
}

/** How many pictures the store has, and whether they are those of the profile. */
async function countPictures(demo: Demo, member: number): Promise<number | string> {
  // Gives a number if the store and the profile name the same pictures, and a text with both
  // counts if not. A cropped but unsaved picture gives "1 stored, 0 in use", so a test that
  // expects a number fails on leftovers as well as on missing files.
  const { accounts, pictures } = await demo.state();
  const { imageUrl, coverUrl } = accounts.find(({ id }) => id === member)!.more ?? {};
  // Cuts the store's key out of each address, from "dev/" to the end. An address that is missing
  // has no match and adds nothing.
  const used = [imageUrl, coverUrl].flatMap((url) => /dev\/.+$/.exec(String(url ?? '')) ?? []);
  const stored = Object.keys(pictures).filter((key) => pictures[key].content);
  // Both lists are sorted first, so their order plays no part.
  const isSame = String(stored.toSorted()) === String(used.toSorted());
  return isSame ? stored.length : `${stored.length} stored, ${used.length} in use`;
}

/**
 * Polls, because uploads and clearing up may end after the screen has changed. The default member
 * is the one who signs in above.
 */
const expectPictures = (demo: Demo, count: number | string, member = 4711) =>
  expect.poll(() => countPictures(demo, member)).toBe(count);

test('a member fills in the whole profile', async ({ page, demo }) => {
  await openOwnProfile(page);
  await button(page, 'Edit my profile').tap();
  await choose(page, 'Choose Profile Picture');
  await choose(page, 'Choose Cover');
  // A blank does not count as a company: saving is answered with "Required" until a name is there.
  await page.getByLabel('Company*').fill(' ');
  await page.getByLabel('Bio').fill('Tides, and how to live with them');
  // The system's way back loses nothing either.
  await page.goBack();
  await button(page, 'Cancel').tap();
  await button(page, /^Country/).tap();
  await page.getByRole('searchbox').fill('portug');
  await page.getByText('Portugal').first().tap();
  await button(page, 'Edit Links').tap();
  await page.getByLabel('(Twitter account name)').fill('ines');
  await save(page);
  await expect(page.getByText('Please enter a username starting with @')).toBeVisible();
  await page.getByLabel('(Twitter account name)').fill('@ines');
  await save(page);
  await button(page, 'Edit Contact Information').tap();
  await page.getByLabel('Country', { exact: true }).fill('+351');
  // Plus sign, space and hyphen are dropped, so that "+351" and "555 01-77" show as "351 5550177"
  // in the end.
  await page.getByLabel('Area code & phone number').fill('555 01-77');
  await save(page);

  // The save before closed the contact information; this one is for the whole profile.
  await save(page);
  await expect(page.getByText('Required')).toBeVisible();
  await page.getByLabel('Company*').fill('Harbour School');
  await save(page);
  for (const text of ['Harbour School', 'Portugal', 'Tides, and how', '351 5550177']) {
    await expect(page.getByText(text).first()).toBeVisible();
  }
  await expectPictures(demo, 2);
});

test('the store keeps no picture that a member has not saved', async ({ page, demo }) => {
  await openOwnProfile(page);
  const edit = () => button(page, 'Edit my profile').tap();
  await edit();
  await choose(page, 'Choose Profile Picture');
  await expectPictures(demo, '1 stored, 0 in use');
  await choose(page, 'Choose Profile Picture');
  // Leaving without saving must remove both pictures chosen so far, the replaced one too.
  await button(page, 'Back').tap();
  await button(page, 'Confirm').tap();
  await expectPictures(demo, 0);

  await edit();
  await choose(page, 'Choose Cover');
  await expectPictures(demo, '1 stored, 0 in use');
  // As if the app had been ended.
  await page.reload();
  await openProfile(page);
  // Nobody confirmed anything before the reload, so the unsaved cover has to go when the app is
  // used again.
  await expectPictures(demo, 0);

  await edit();
  await choose(page, 'Choose Profile Picture');
  await save(page);
  await expectPictures(demo, 1);
  await edit();
  // The upload of the second picture fails once. Saving afterwards must keep the first one, so the
  // count stays at 1.
  await demo.misbehave({ path: '/dev/profile/', method: 'PUT', how: 'status', times: 1 });
  await choose(page, 'Choose Profile Picture');
  await button(page, 'Ok').tap();
  await save(page);
  await expect(button(page, 'Edit my profile')).toBeVisible();
  await expectPictures(demo, 1);
  await edit();
  await button(page, 'Choose Profile Picture').tap();
  await button(page, 'Remove photo').tap();
  await save(page);
  await expectPictures(demo, 0);
});

test('a password is changed by who knows the old one', async ({ page, demo }) => {
  await openOwnProfile(page);
  await button(page, 'Edit my profile').tap();
  await button(page, 'Change password').tap();
  const old = page.getByRole('textbox', { name: 'Current password' });
  await old.fill('Tideline26');
  await page.getByRole('textbox', { name: 'New password' }).fill('Lighthouse1');
  await save(page);
  await expect(page.getByText('Password is incorrect.')).toBeVisible();
  await old.fill('Tideline27');
  // The answer to the change gets lost once. The form must still close, and the server must hold
  // the new password.
  await demo.misbehave({ path: '/users/password', how: 'loseAnswer', times: 1 });
  await save(page);
  await expect(button(page, 'Change password')).toBeVisible();
  expect((await demo.state()).accounts.find(({ id }) => id === 4711)).toMatchObject({
    password: 'Lighthouse1',
  });
});

test('a new member shows a face while signing in', async ({ page, demo }) => {
  await openApp(page);
  await enterAccount(page, 'new.member@orvane.example.org');
  await button(page, 'OK').tap();
  await button(page, /resend it/).tap();
  await button(page, 'OK').tap();
  // Read after the letter was asked for again, so the link carries the token of the latest one.
  const { token } = (await demo.state()).letters.at(-1)!;
  const link = `${process.env.APP_URL}/account-confirmation?token=${token}`;
  // A dialog that closes takes a step back in the browser's history, which may come in between.
  await expect(() => page.goto(link)).toPass();
  await button(page, 'Continue').tap();

  await demo.misbehave({ path: '/dev/profile/', method: 'PUT', how: 'status', times: 1 });
  const dialog = page.waitForEvent('filechooser');
  await button(page, 'Add profile image').tap();
  await button(page, 'Choose from Library').tap();
  await (await dialog).setFiles(PICTURE);
  await expect(page.getByRole('slider')).toBeVisible();
  await button(page, 'Crop').tap();
  // The failed upload leaves the cropping screen open, so a second "Crop" is enough and no file
  // has to be chosen again.
  await button(page, 'Ok').tap();
  await button(page, 'Crop').tap();
  await expect(page.getByText('Profile image added')).toBeVisible();
  await expectPictures(demo, 1, 4713);
});
