/*
 * Leads two members through a video appointment, from planning and invitation to the call and its
 * end. Each has a device of their own, and the steps alternate between them because one waits for
 * what the other does. The devices are watched from before the members join, so that the end can
 * show camera and microphone closed.
 */
import { expect, test, type Page } from './app';
import { join, openDevice, openPersonalArea } from './members';
import {
  expectClosedDevices,
  expectMovingPicture,
  expectVoices,
  watchDevices,
  withCamera,
} from './video';

test.use({ ...withCamera, actionTimeout: 30_000 });

/**
 * `exact` has no effect on a regular expression, so patterns are anchored where needed. Of several
 * visible matches the last in the document is taken.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last();

const videos = (page: Page) => page.locator('video').filter({ visible: true });

test('two members meet by video, as one of them has planned it, and hang up', async ({
  browser,
  demo,
  page: ines,
}) => {
  test.slow();
  const tomas = await openDevice(browser, demo);
  // The watch only works in pages loaded after it, so it comes before joining.
  await Promise.all([watchDevices(ines), watchDevices(tomas)]);
  await Promise.all([
    join(ines, 'ines.moreau@orvane.example.org'),
    join(tomas, 'tomas.keane@orvane.example.org'),
  ]);
  await openPersonalArea(ines);
  await button(ines, /^My Programme/).tap();
  await button(ines, /^Add an appointment/).tap();
  await button(ines, 'Add appointment').tap();
  await ines.getByPlaceholder('Title').fill('Tide tables');
  await button(ines, /^Invite an attendee/).tap();
  await ines.getByRole('searchbox').fill('Tomás');
  await button(ines, /Tomás Keane/).tap();
  await button(ines, 'Add virtual room').tap();
  await button(ines, 'Save').tap();
  // This question may not appear; after 5 seconds without it the test goes on.
  await ines
    .getByRole('button', { name: "Don't Add" })
    .tap({ timeout: 5000 })
    .catch(() => undefined);
  // The room is entered before the server has said who else comes.
  await demo.misbehave({ path: '/appointments/1', delay: 3000, times: 1 });
  await button(ines, /Tide tables/).tap();
  await button(ines, 'Enter virtual room').tap();
  await expect(ines.getByText(/hasn’t joined this virtual room yet/)).toBeVisible();

  await tomas.getByText('Inés Moreau: Tide tables scheduled').tap();
  await button(tomas, 'Respond').tap();
  await button(tomas, 'Enter virtual room').tap();
  for (const page of [ines, tomas]) {
    // Two videos are one's own and the other's, while only the other's voice is counted.
    await expect(videos(page)).toHaveCount(2);
    await expectMovingPicture(videos(page).first());
    await expectVoices(page, 1);
  }
  // With the camera off, Tomás sees the initials in place of the picture.
  await ines.getByRole('switch', { name: 'Camera' }).tap();
  await expect(tomas.getByText('IM', { exact: true }).last()).toBeInViewport();

  // Nobody hangs up by reading a message.
  const hello = '<message type="chat" from="4713@localhost/a"><body>Hello</body></message>';
  // A string pattern replaces only the first space, which gives `<message xmlns="jabber:client"
  // type="chat"` and leaves the rest as it was.
  await demo.sendStanza(4711, hello.replace(' ', ' xmlns="jabber:client" '));
  await ines.getByText('Noor Haddad: Hello').tap();
  // Opening the message asks before leaving the room; after "Cancel" the call must still be there
  // to end.
  await expect(button(ines, 'Leave room')).toBeVisible();
  await button(ines, 'Cancel').tap();

  await button(ines, 'End call').tap();
  await expect(tomas.getByText(/hasn’t joined this virtual room yet/)).toBeVisible();
  await button(tomas, 'End call').tap();
  for (const page of [ines, tomas]) {
    await expect(button(page, 'Enter virtual room')).toBeVisible();
    // This also fails if no device was ever opened, so it cannot pass on an empty list.
    await expectClosedDevices(page);
  }
});
