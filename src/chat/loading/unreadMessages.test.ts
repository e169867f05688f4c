import { demo, runDemoServer } from '../../app/testing/demoServer';

import { getUserJid } from '../../app/chatAddresses';
import type { AppStore } from '../../app/store';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { followSignIn } from '../connection/connectionActions';
import { TalkManager } from '../connection/TalkManager';
import { getConversations } from '../conversationSelectors';
import { INES, Phone, TOMAS, until } from '../testing/Phone';
import { registerChatUser } from './conversationActions';

runDemoServer();

const START = Date.now();

let store: AppStore;
let tomas: Phone;

const unread = () => store.getState().talk.unreadMessagesCount[TOMAS];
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
afterEach(() => Promise.all([TalkManager.disconnect(), tomas.client.disconnect()]));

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
  await tablet.client.disconnect();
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

test.each([
  ['nowhere', [{ id: 1, type: 'chat', title: '', params: { senderId: TOMAS } }], 2],
  ['on another device', [], 0],
])('messages of a while ago that were opened %s', async (_, notes, count) => {
  await wrote(90);
  await openApp();
  await until(() => lastText() === '90 minutes ago');
  await demo.has({ notifications: { [INES]: notes } });
  await wrote(90, 20, 10);
  await reconnect();
  await until(() => unread() === count);
  expect(lastText()).toBe('10 minutes ago');
});
