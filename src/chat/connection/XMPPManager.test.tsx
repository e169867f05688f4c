/*
 * Mounts the real `XMPPManager` for Inés and lets Tomás take part from a `Phone`, with the demo
 * server between them. Before each test he is connected and her app is opened, so the tests begin
 * while her login may still be under way. They check what is on the screen, in the store and in
 * the server's list of requests.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { act, render, screen, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { getUserJid } from '../../app/chatAddresses';
import type { AppStore } from '../../app/store';
import { setUserData } from '../../auth/authState';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { privateKey } from '../conversationKey';
import { sendGroupMessage } from '../sending/sendGroupMessage';
import { sendPrivateMessage } from '../sending/sendPrivateMessage';
import { startGroupConversation } from '../sending/startRoom';
import { INES, Phone, TOMAS } from '../testing/Phone';
import { TalkManager } from './TalkManager';
import { XMPPManager } from './XMPPManager';

runDemoServer();

let store: AppStore;
let tomas: Phone;

/**
 * Logging in, failing and trying again can take longer than `waitFor` allows by default.
 */
const settled = (check: () => void | Promise<void>) => waitFor(check, { timeout: 30_000 });
const seen = async (path: string) =>
  (await demo.requests()).filter((request) => request.path.includes(path)).length;

/**
 * The sign-in comes before the rendering, so the first effect already finds a user to connect.
 */
async function openApp() {
  store = createTestStore();
  await signIn(INES);
  await render(
    <Provider store={store}>
      <XMPPManager />
    </Provider>,
  );
}

beforeEach(async () => {
  tomas = new Phone(TOMAS);
  createTestStore();
  await tomas.connect();
  await openApp();
});

// Each change of the profile gives a new user object and runs the connecting effect again, while
// the first registration may still be open.
test('a user without a chat account gets one, once, however often the profile changes', async () => {
  await act(() => void store.dispatch(setUserData({ jobTitle: 'Diver' })));
  await act(() => void store.dispatch(setUserData({ jobTitle: 'Pilot' })));
  await settled(async () => expect(await seen('/chatUsers')).toBe(1));
  // The other one is Tomás's.
  expect(await seen('/chat/register')).toBe(2);
  // The latest profile has to reach the participants, but the chat password in the same user data
  // must not.
  const { auth, talk } = store.getState();
  const participants = JSON.stringify(talk.participants);
  expect(participants).toContain('Pilot');
  expect(participants).not.toContain(auth.userData.chat.jpassword);
});

// The app that `beforeEach` has opened is taken down first, so the cut connection hits the
// registration of the new one. As it happens only once, the retry gets through.
test('a chat account that the network has swallowed is asked for again', async () => {
  await screen.unmount();
  await demo.misbehave({ path: '/chat/register', how: 'cutConnection', times: 1 });
  await openApp();
  await settled(() => expect(TalkManager.jid).toBe(getUserJid(INES)));
});

test('somebody new writes: the banner says who, and the messages add up', async () => {
  await act(() => tomas.write('Coffee?', INES));
  await settled(() => expect(screen.getByText('Tomás Keane: Coffee?')).toBeTruthy());
  await act(() => tomas.write('Now?', INES));
  await settled(() => expect(screen.getByText('Tomás Keane: Now?')).toBeTruthy());
  expect(store.getState().talk.unreadMessagesCount).toEqual({ [privateKey(TOMAS)]: 2 });
  const stanzas = (await demo.chat.received()).map(({ stanza }) => stanza);
  // Two messages from the same stranger put him on the roster once, not once for each message.
  expect(stanzas.filter((stanza) => stanza.includes('roster_add'))).toHaveLength(1);
});

test('what is written while the connection breaks arrives, once', async () => {
  await settled(async () => expect(await seen('/chatUsers')).toBeGreaterThan(0));
  const conversation = { id: TOMAS, jid: getUserJid(TOMAS) };
  await demo.chat.setDown(true);
  // The promises are not awaited here, as the messages can't arrive before the server is up again.
  const sent = ['one', 'two'].map((message) =>
    store.dispatch(sendPrivateMessage({ conversation, message })),
  );
  await demo.chat.setDown(false);
  await act(() => Promise.all(sent));
  // The two are sent side by side, so the order of arrival is left open and the texts are sorted.
  await settled(() => expect([...tomas.texts()].sort()).toEqual(['one', 'two']));
  await settled(() => expect(store.getState().talk.outgoing).toEqual([]));
  // A message may have reached the server although sending it seemed to fail, so a repeated
  // attempt must not show up as a third one.
  expect(tomas.messages).toHaveLength(2);
});

test("a session's room is made with its first message, which shows once", async () => {
  await settled(async () => expect(await seen('/chatUsers')).toBeGreaterThan(0));
  const room = await act(() =>
    store.dispatch(startGroupConversation({ roomId: 'session-1', title: 'Mosses' })),
  );
  // Tomás enters before anything is written, as rooms don't send him earlier messages.
  await tomas.enterRoom(room.jid);
  const sent = await act(() =>
    store.dispatch(sendGroupMessage({ conversation: room, message: 'Anybody here?' })),
  );
  expect(sent).toBe(true);
  await settled(() => expect(tomas.roomTexts()).toEqual(['Anybody here?']));
  // The room sends Inés her own message back. It must become one with the copy she has sent,
  // leaving one text and nothing outgoing.
  const { groupConversations, messages, outgoing } = store.getState().talk;
  const texts = groupConversations[room.id]?.messages?.map((id) => messages[id]?.txt);
  expect([texts, outgoing]).toEqual([['Anybody here?'], []]);
});
