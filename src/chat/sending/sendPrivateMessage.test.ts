/*
 * Checks what a private message sets off, against the demo server: the stanzas, the push, the
 * history and the achievement. A signed-in store is made for each test, but the chat connection is
 * opened only by `connect`, so a test can also write before there is one. Two tests rest on that:
 * in one the text stays as failed, in the other the later login sends it.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import type { AppStore } from '../../app/store';
import { waitFor } from '@testing-library/react-native';
import { getUserJid } from '../../app/chatAddresses';
import { setEventInfo } from '../../content/eventConfigurationState';
import { loadIsGamificationEnabled } from '../../gamification/gamificationActions';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { loadSocietyData } from '../../society/societyActions';
import { followSignIn } from '../connection/connectionActions';
import { TalkManager } from '../connection/TalkManager';
import { registerChatUser } from '../loading/conversationActions';
import { getPrivateMessagesHistory } from '../messageSelectors';
import { INES, Phone, TOMAS, until } from '../testing/Phone';
import { sendPrivateMessage } from './sendPrivateMessage';

runDemoServer();

let store: AppStore;

const conversation = { id: TOMAS, jid: getUserJid(TOMAS) };
const write = (message: string) => store.dispatch(sendPrivateMessage({ conversation, message }));
const history = () =>
  getPrivateMessagesHistory(store.getState(), TOMAS).map(({ text, user }) => [text, user?._id]);

beforeEach(async () => {
  store = createTestStore();
  await signIn(INES);
});
afterEach(() => TalkManager.disconnect());

async function connect() {
  await store.dispatch(registerChatUser());
  await store.dispatch(followSignIn(() => undefined));
}

test('the first message to somebody away makes them a contact, and their phone ring', async () => {
  await connect();
  expect(await write('Coffee?')).toBe(true);
  const stanzas = (await demo.chat.received()).map(({ stanza }) => stanza);
  // The place of each stanza among those the server received, or -1 for one that never came.
  const order = ['<body>Coffee?', 'roster_add', 'subscribe'].map((part) =>
    stanzas.findIndex((stanza) => stanza.includes(part)),
  );
  // Equal to its sorted copy only when the text went first, then the roster entry, then the
  // subscription: [4, 5, 7] passes, [5, 4, 7] doesn't. A missing first stanza, as in [-1, 5, 7],
  // would pass too, hence the next check.
  expect(order).toEqual([...order].sort((one, other) => one - other));
  expect(order).not.toContain(-1);
  const pushes = (await demo.requests()).filter(({ path }) => path.includes('pushNotify'));
  expect(pushes).toMatchObject([{ body: { to: String(TOMAS), message: 'Coffee?', type: 'chat' } }]);
  expect(history()).toEqual([['Coffee?', INES]]);
});

test('a phone rings for the event of a meeting, whichever is open here', async () => {
  await connect();
  store.dispatch(setEventInfo({ id: 'other', name: 'Other' }));
  // The notice names its own event, which `pushOf` prefers to the open one.
  const data = { id: 'ap-1', pravikId: 7, name: 'Walk', event: 'dunes', action: 'accepted' };
  const message = { type: 'appointment' as const, data };
  await store.dispatch(sendPrivateMessage({ conversation, message, messageType: 'appointment' }));
  const pushes = (await demo.requests()).filter(({ path }) => path.includes('pushNotify'));
  expect(pushes).toMatchObject([{ body: { event: 'dunes', type: 'appointment' } }]);
});

test('an answer that is faster than the archive keeps its author', async () => {
  await connect();
  const tomas = new Phone(TOMAS);
  await tomas.connect();
  // A new contact gets a push even when online. `readBack` waits behind it, so the answer arrives
  // before 'Coffee?' has been read back.
  await demo.misbehave({ path: '/pushNotify', delay: 1000, times: 1 });
  const sent = write('Coffee?');
  await until(() => tomas.messages.length > 0);
  await tomas.write('Now!', INES);
  await sent;
  await until(() => history().length === 2);
  // Newest first. The archive's last row is the answer by then, and `readBack` must not take it
  // for the user's own message.
  expect(history()).toEqual([
    ['Now!', TOMAS],
    ['Coffee?', INES],
  ]);
});

test('without a connection nobody is told, and the text stays', async () => {
  expect(await write('Coffee?')).toBe(false);
  expect(store.getState().talk.outgoing).toMatchObject([{ text: 'Coffee?', progress: 'failed' }]);
  // Push, archive and notification come after a successful send, so a failed one leaves no request
  // at all.
  expect(await demo.requests()).toEqual([]);
});

test('what goes out later counts for the event in which it was written', async () => {
  const event = { id: '6a11c0a57e00000000000002', name: 'Wetlands' };
  store.dispatch(setEventInfo(event));
  await store.dispatch(loadSocietyData());
  await store.dispatch(loadIsGamificationEnabled());
  // Fails for want of a connection, but the message keeps the event that is open now.
  await write('Coffee?');
  store.dispatch(setEventInfo({ id: 'other', name: 'Other' }));
  await connect();
  // The login has sent it unasked, and once read back from the archive it is no longer outgoing.
  await until(() => store.getState().talk.outgoing.length === 0);
  const reported = async () =>
    (await demo.requests())
      .filter(({ path }) => path.startsWith('/api/entities/achievementUser'))
      .map(({ body }) => body);
  // The sender doesn't wait for the achievement, so its request may come after the message is gone
  // from the state.
  await waitFor(async () => expect(await reported()).toMatchObject([{ event: event.id }]));
});
