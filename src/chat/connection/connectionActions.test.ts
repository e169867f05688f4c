/*
 * Runs the sign-in thunk with a real store against the demo server. Account changes go into the
 * store, followSignIn takes them to the shared TalkManager, and the outcome is read from the
 * store, from TalkManager.jid or from the server's list of requests. Refusals and block lists may
 * arrive after the awaited calls have returned, so the tests poll for them.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { getUserJid } from '../../app/chatAddresses';
import { getCurrentUser } from '../../auth/authState';
import { updateChatAccount } from '../../content/eventConfigurationState';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { INES, Phone, TOMAS, until } from '../testing/Phone';
import { registerChatUser } from '../loading/conversationActions';
import { followSignIn } from './connectionActions';
import { TalkManager } from './TalkManager';

runDemoServer();

// Both tests sign in the same member: a jid left in TalkManager would make followSignIn return
// before it connects.
afterEach(() => TalkManager.disconnect());

test('a refused password is replaced, but not the one that came for it', async () => {
  const jid = getUserJid(INES);
  const store = createTestStore();
  await signIn(INES);
  const passwordIs = (password: string) =>
    until(() => getCurrentUser(store.getState()).chat.jpassword === password);
  const connect = () => store.dispatch(followSignIn(() => undefined));
  const refused = () => until(() => TalkManager.jid === undefined);
  const registrations = async () =>
    (await demo.requests()).filter(({ path }) => path.includes('/chat/register')).length;

  const wrongAgain = { path: '/chat/register', how: 'status', status: 200, times: 1 };
  await demo.misbehave({ ...wrongAgain, body: { jid, password: 'wrong, too' } });
  store.dispatch(updateChatAccount({ jid, jpassword: 'wrong' }));
  await connect();
  await passwordIs('wrong, too');
  // The refused password now equals renewedPassword, so renewPassword disconnects instead of
  // registering again.
  for (let attempt = 0; attempt < 2; attempt++) {
    await connect();
    await refused();
  }
  expect(await registrations()).toBe(1);

  // It differs from 'wrong, too', so it counts as a first refusal and leads to a second
  // registration.
  store.dispatch(updateChatAccount({ jid, jpassword: 'outdated' }));
  await connect();
  await refused();
  await until(() => !/wrong|outdated/.test(getCurrentUser(store.getState()).chat.jpassword));
  await connect();
  const hello = { to: getUserJid(TOMAS), message: 'Hello', id: '1', isPrivateMessage: true };
  await TalkManager.sendMessage(hello);
  expect(await registrations()).toBe(2);
});

test('who is blocked or let in again on one device is so on all of them', async () => {
  const store = createTestStore();
  await signIn(INES);
  // Without an account in the store followSignIn would only register, and leave connecting to a
  // later call.
  await store.dispatch(registerChatUser());
  await store.dispatch(followSignIn(() => undefined));
  const isBlocked = (state: boolean) =>
    until(() => !!store.getState().talk.blockedParticipants[TOMAS] === state);
  const tablet = new Phone(INES);
  await tablet.connect();
  await tablet.client.blockUser(getUserJid(TOMAS));
  await isBlocked(true);
  // The new list merely lacks Tomas; receiveBlockList finds him by comparing it with the store.
  await tablet.client.unblockUser(getUserJid(TOMAS));
  await isBlocked(false);
});
