/*
 * Checks private chats from both ends: two members on their own devices, then one member with two
 * conversations. The server is made to fail in between, and pages are reloaded, so messages and
 * drafts have to survive more than the open screen. Counts of exactly one catch a message that was
 * lost as well as one that was shown twice after a retry.
 */
import { expect, test, type Page } from './app';
import { swipe } from './drag';
import { closeBanner, join, openDevice, openPersonalArea } from './members';

/**
 * Without `exact` a string matches a part of the name, in any case; this lets "My conversations 1"
 * or a row with more text be found by what is known of it.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name }).filter({ visible: true });
/**
 * Chats further down the stack may still be mounted, so hidden logs are left out.
 */
const messages = (page: Page) => page.getByRole('log').filter({ visible: true });
const field = (page: Page) =>
  page.getByPlaceholder('Write a message here.').filter({ visible: true });

async function write(page: Page, text: string) {
  await field(page).fill(text);
  await button(page, 'Send').tap();
}

test('two members write to each other while the connection comes and goes', async ({
  page: ines,
  browser,
  demo,
}) => {
  // Two installations and two sign-ins come first.
  test.slow();
  const tomas = await openDevice(browser, demo);
  await Promise.all([
    join(ines, 'ines.moreau@orvane.example.org'),
    join(tomas, 'tomas.keane@orvane.example.org'),
  ]);

  await ines.getByText('Members who are here').tap();
  // Finds "Tomás Keane" with the surname first, half of the first name and no accent.
  await ines.getByRole('searchbox').fill('keane tom');
  await button(ines, /Tomás Keane/).tap();
  await button(ines, 'Chat').tap();
  await expect(ines.getByText('No messages yet')).toBeVisible();
  await write(ines, 'Is the key on page 12?');
  await expect(messages(ines).getByText('Is the key on page 12?')).toBeVisible();

  await tomas.getByText('Inés Moreau: Is the key on page 12?').tap();
  await write(tomas, 'Yes, at the bottom.');
  await expect(messages(ines).getByText('Yes, at the bottom.')).toBeVisible();

  // Its options open under the finger, which chooses none of them when it is lifted.
  const answer = await messages(ines).getByText('Yes, at the bottom.').boundingBox();
  // Five pixels inside the corner of the message, so that the press lands on it.
  const finger = { x: answer!.x + 5, y: answer!.y + 5 };
  // Start and end are the same point, which makes this a long press instead of a swipe.
  await swipe(ines, finger, finger, 800);
  await button(ines, 'Copy').tap();

  await demo.setChatDown(true);
  // Both write while the chat is down. The writer sees the message at once, before the server can
  // have it.
  await Promise.all([write(ines, 'Thanks!'), write(tomas, 'See you there')]);
  await expect(messages(ines).getByText('Thanks!')).toBeVisible();
  await demo.setChatDown(false);
  for (const page of [ines, tomas]) {
    await expect(messages(page).getByText('Thanks!')).toHaveCount(1);
    await expect(messages(page).getByText('See you there')).toHaveCount(1);
  }

  // Tomás has to leave the chat first: the next message then arrives as a banner and counts as
  // unread.
  await tomas.goBack();
  await write(ines, 'Bring the maps');
  await closeBanner(tomas, 'Inés Moreau: Bring the maps');
  await openPersonalArea(tomas);
  await expect(button(tomas, 'My conversations 1')).toBeVisible();

  await ines.reload();
  await openPersonalArea(ines);
  // The pattern is open at its end because a number of unread messages may follow.
  await button(ines, /^My conversations/).tap();
  await button(ines, /Tomás Keane/).tap();
  for (const text of ['Is the key on page 12?', 'Yes, at the bottom.', 'Thanks!', 'See you there'])
    await expect(messages(ines).getByText(text)).toHaveCount(1);
  await tomas.context().close();
});

test('each chat keeps its own text, also while its server fails and after a restart', async ({
  page,
  demo,
}) => {
  await join(page, 'ines.moreau@orvane.example.org');
  // Two requests for the messages fail, so the chat opens with an error and still has to accept
  // text.
  await demo.misbehave({ path: 'chat/getmessages', how: 'status', times: 2 });
  await page.getByText('Members who are here').tap();
  await page.getByRole('searchbox').fill('shiraishi');
  await button(page, /Yuki Shiraishi/).tap();
  await button(page, 'Chat').tap();
  await expect(page.getByText('Not connected to server')).toBeVisible();
  await expect(page.getByText('No messages yet')).toBeVisible();
  await write(page, 'Are you here?');
  await field(page).fill('Only for Yuki');

  const hello = '<message type="chat" from="4713@localhost/a"><body>Hello</body></message>';
  // `replace` with a string changes the first space alone, so the namespace lands directly after
  // `<message`.
  await demo.sendStanza(4711, hello.replace(' ', ' xmlns="jabber:client" '));
  await page.getByText('Noor Haddad: Hello').tap();
  await expect(messages(page).getByText('Hello')).toBeVisible();
  // The draft for Yuki must not show up in Noor's chat. `last()` picks the newer field in case
  // both are there.
  await expect(field(page).last()).toHaveValue('');
  await page.goBack();
  // Waits until the chat that was left is gone; two fields would make the next line ambiguous.
  await expect(field(page)).toHaveCount(1);
  await expect(field(page)).toHaveValue('Only for Yuki');

  await page.reload();
  await openPersonalArea(page);
  await button(page, /^My conversations/).tap();
  await button(page, /Yuki Shiraishi/).tap();
  await expect(field(page)).toHaveValue('Only for Yuki');
});
