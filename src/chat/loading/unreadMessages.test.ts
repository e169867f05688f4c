import { demo, runDemoServer } from '../../app/testing/demoServer';

import { getUserJid } from '../../app/chatAddresses';
import { waitFor } from '@testing-library/react-native';

import type { AppStore } from '../../app/store';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { privateKey } from '../conversationKey';
import { followAppState, followSignIn } from '../connection/connectionActions';
import { TalkManager } from '../connection/TalkManager';
import { getConversations } from '../conversationSelectors';
import { INES, Phone, TOMAS, until } from '../testing/Phone';
import { talkApi } from '../talkApi';
import { registerChatUser } from './conversationActions';
import { markSeen } from './seenMessages';

runDemoServer();

const START = Date.now();
const ROOM = 900001;
const STAMP = String(START * 1000);

let store: AppStore;
let tomas: Phone;

const unread = () => store.getState().talk.unreadMessagesCount[privateKey(TOMAS)];
const lastText = () => getConversations(store.getState())[0]?.lastMessage?.txt;

async function openApp() {
  store = createTestStore();
  await signIn(INES);
  await store.dispatch(registerChatUser());
  await store.dispatch(followSignIn(() => undefined));
}

async function reconnect() {
  await demo.chat.setDown(true);
  await demo.chat.setDown(false);
}

beforeEach(() => {
  tomas = new Phone(TOMAS);
});
afterEach(() => TalkManager.disconnect());

test('what was sent into a dead connection counts with the rest, until somebody answers', async () => {
  await openApp();
  await tomas.connect();
  // The first message makes the app ask for its sender's last one: by then that is the third.
  await demo.misbehave({ path: 'chatRooms/chatUsers', delay: 200, times: 1 });
  await tomas.write('one', INES);
  await until(() => unread() === 1);
  await demo.chat.goSilent(INES);
  await tomas.write('two', INES);
  await tomas.write('three', INES);
  await reconnect();
  await until(() => unread() === 3);
  expect(lastText()).toBe('three');
  await tomas.write('four', INES);
  await until(() => unread() === 4);

  const tablet = new Phone(INES);
  await tablet.connect();
  await tablet.write('I am here', TOMAS);
  await reconnect();
  await until(() => unread() === 0);
});

test('so does the first message of somebody new', async () => {
  await openApp();
  await tomas.connect();
  await demo.chat.goSilent(INES);
  await tomas.write('Hello', INES);
  tomas.client.subscribe(getUserJid(INES));
  await reconnect();
  await until(() => unread() === 1);
});

test('what is read on one device is read on the other, at the latest when it is taken up', async () => {
  await openApp();
  const tablet = new Phone(INES);
  await Promise.all([tomas.connect(), tablet.connect()]);
  const readThere = () =>
    tablet.client.writeSeen([[privateKey(TOMAS), tablet.messages.at(-1)!.message.timestamp]]);
  await tomas.write('one', INES);
  await until(() => unread() === 1 && tablet.messages.length === 1);
  await readThere();
  await until(() => unread() === 0);

  await tomas.write('two', INES);
  await until(() => unread() === 1);
  await store.dispatch(followAppState('background'));
  // Only the tablet gets it.
  await tomas.write('three', INES);
  await until(() => tablet.messages.length === 3);
  await readThere();
  await store.dispatch(followAppState('active'));
  await until(() => unread() === 0 && lastText() === 'three');

  // Its chat may be open on both.
  const written = { userId: INES, from: getUserJid(TOMAS), limit: 1 };
  await tablet.write('four', TOMAS);
  const [{ timestamp }] = await talkApi.getPrivateChatMessages(written);
  await tablet.client.writeSeen([[privateKey(TOMAS), String(timestamp)]]);
  await until(() => lastText() === 'four');

  store.dispatch(
    markSeen({ conversationId: ROOM, messageId: 1, timestamp: STAMP, isPrivate: false }),
  );
  await waitFor(async () =>
    expect(await tablet.client.readSeen()).toMatchObject({ [ROOM]: STAMP }),
  );
});

/** Minutes ago, without a chat connection of the user's. */
async function wrote(...minutes: number[]) {
  const { chat } = await demo.state();
  const archive = minutes.map((ago) => ({
    timestamp: (START - ago * 60_000) * 1000,
    ...{ from: TOMAS, to: INES, inRoom: false, txt: `${ago} minutes ago` },
  }));
  const rosters = { [INES]: { [TOMAS]: { to: true, from: true } } };
  await demo.has({ chat: { ...(chat as object), archive, rosters } });
}

test('messages of a while ago count, also when their sender left no note of them', async () => {
  await wrote(90);
  await openApp();
  await until(() => lastText() === '90 minutes ago');
  await wrote(90, 20, 10);
  await reconnect();
  await until(() => unread() === 2);
  expect(lastText()).toBe('10 minutes ago');
});
