/*
 * Runs the thunks for users and contacts against a demo server and checks what the store then
 * holds. Friendships are planted on the server, and single requests are delayed, failed or robbed
 * of their answer to force a certain order of events. The tests centre on answers that come late
 * or get lost, and on relations the other side has changed meanwhile.
 */
import { demo, runDemoServer } from '../app/testing/demoServer';

import { waitFor } from '@testing-library/react-native';

import { dialogQueue } from '../platform/dialogs/dialogQueue';
import { connectFeatures } from '../root/connectFeatures';
import { createTestStore } from '../root/testing/createTestStore';
import { signIn } from '../root/testing/signIn';
import { getContacts, getUnseenRequestsCount, leaveContacts } from './contacts/contactsActions';
import {
  acceptFriendRequest,
  blockUser,
  cancelFriendRequest,
  getFriendship,
  getUser,
  sendFriendRequest,
} from './usersActions';
import { getViewOf } from './usersState';

runDemoServer();

const TOMAS = 4712;
/** People of the small event. */
const [ADA, BO, CY] = [40_001, 40_002, 40_003];
const EVENT = '6a11c0a57e00000000000002';

/**
 * Replaced before each test, so that no viewed profile or contact list carries over.
 */
let store = createTestStore();

beforeEach(async () => {
  store = createTestStore();
  connectFeatures();
  await signIn();
});

/**
 * 4711 is the signed-in member's side of each pair; asker tells which of the two sent the request.
 */
const relation = (other: number, more: object) => ({ id: other, users: [4711, other], ...more });

test('nothing of one member shows on the profile of the next', async () => {
  const isContact = relation(TOMAS, { status: 1, asker: TOMAS });
  const asks = relation(ADA, { status: 0, asker: ADA });
  await demo.has({ friendships: [isContact, asks] });
  await Promise.all([store.dispatch(getUser(TOMAS)), store.dispatch(getFriendship(TOMAS))]);
  const phone = '20 910 4712';
  const user = { firstName: 'Tomás', friendship: { status: 1 }, Contact: { phone } };
  expect(getViewOf(store.getState(), TOMAS)).toMatchObject({ user, isFriendshipKnown: true });

  // Holds back one answer for 400 ms, so that it comes when BO's profile is already open.
  await demo.misbehave({ path: `fullProfile/${TOMAS}`, delay: 400, times: 1 });
  const late = store.dispatch(getUser(TOMAS));
  const opening = store.dispatch(getUser(BO));
  // Checked before BO's answer is awaited: starting the request has already switched the view and
  // reset the flag.
  expect(getViewOf(store.getState(), BO)).toMatchObject({ isFriendshipKnown: false });
  await opening;
  // Somebody else's request is answered in the list of contacts.
  await store.dispatch(acceptFriendRequest(ADA));
  // By now Tomás's profile and ADA's acceptance have both come in while BO is viewed; neither may
  // show in BO's view.
  await late;
  const stranger = getViewOf(store.getState(), BO);
  expect(stranger.user).toMatchObject({ id: BO, friendship: {} });
  expect(stranger.user).not.toHaveProperty('Contact');
  // Only one user is viewed at a time, so there is no view of Tomás left.
  expect(getViewOf(store.getState(), TOMAS).user).toBeUndefined();

  await store.dispatch(sendFriendRequest(BO));
  expect(getViewOf(store.getState(), BO).user).toMatchObject({ friendship: { status: 0 } });
});

test('a failure about the person viewed before leaves the open profile as it is', async () => {
  // The failure comes 300 ms later, after BO's profile has loaded, and must not set the error
  // there.
  await demo.misbehave({ path: `fullProfile/${ADA}`, how: 'status', delay: 300, times: 1 });
  const late = store.dispatch(getUser(ADA));
  await store.dispatch(getUser(BO));
  await late;
  expect(getViewOf(store.getState(), BO)).toMatchObject({ user: { id: BO }, error: '' });
});

test('an open profile shows how to reach who has just become a contact', async () => {
  await demo.has({ friendships: [relation(TOMAS, { status: 0, asker: TOMAS })] });
  await Promise.all([store.dispatch(getUser(TOMAS)), store.dispatch(getFriendship(TOMAS))]);
  const user = () => getViewOf(store.getState(), TOMAS).user;
  expect(user()).not.toHaveProperty('Contact');
  await store.dispatch(acceptFriendRequest(TOMAS));
  // Accepting starts a new load of the profile without awaiting it, so the contact details may
  // come after the thunk has ended.
  await waitFor(() => expect(user()).toHaveProperty('Contact'));
  expect(user()).toMatchObject({ friendship: { status: 1 }, Contact: { phone: '20 910 4712' } });
});

test('a request whose answer was lost counts as sent, and can be called off', async () => {
  await Promise.all([store.dispatch(getUser(BO)), store.dispatch(getFriendship(BO))]);
  const friendship = () => getViewOf(store.getState(), BO).user?.friendship;
  // The server carries out the request but its answer is lost; the thunk then looks up the
  // friendship and finds status 0.
  await demo.misbehave({ path: 'friendRequest', how: 'loseAnswer', times: 1 });
  await store.dispatch(sendFriendRequest(BO));
  expect(friendship()).toEqual({ status: 0 });
  await demo.misbehave({ path: 'deleteFriend', how: 'loseAnswer', times: 1 });
  await store.dispatch(cancelFriendRequest(BO));
  // Here the lookup finds no status, which is just what calling off should leave.
  expect(friendship()).toEqual({});
});

test('who has accepted a request stays a contact when it is called off', async () => {
  await demo.has({ friendships: [relation(TOMAS, { status: 0, asker: 4711 })] });
  await Promise.all([store.dispatch(getUser(TOMAS)), store.dispatch(getFriendship(TOMAS))]);
  // Accepted on the server only: the store still holds status 0 when the request is called off.
  const accepted = [relation(TOMAS, { status: 1, asker: 4711 })];
  await demo.has({ friendships: accepted });
  await store.dispatch(cancelFriendRequest(TOMAS));
  // Unchanged on the server, which shows that no deletion was sent.
  expect((await demo.state()).friendships).toEqual(accepted);
  expect(getViewOf(store.getState(), TOMAS).user).toMatchObject({ friendship: { status: 1 } });

  // The counterpart: still pending, so this time the request is deleted.
  await demo.has({ friendships: [relation(TOMAS, { status: 0, asker: 4711 })] });
  await store.dispatch(cancelFriendRequest(TOMAS));
  expect((await demo.state()).friendships).toEqual([]);
});

test('a relation that has changed meanwhile shows as it is now, without an error', async () => {
  await Promise.all([store.dispatch(getUser(TOMAS)), store.dispatch(getFriendship(TOMAS))]);
  const friendship = () => getViewOf(store.getState(), TOMAS).user?.friendship;
  const theirs = [relation(TOMAS, { status: 0, asker: TOMAS })];
  await demo.has({ friendships: theirs });
  // Tomás has asked first, so the status 0 found afterwards is his request and not the one sent
  // here.
  await store.dispatch(sendFriendRequest(TOMAS));
  expect(friendship()).toMatchObject({ status: 0, action_user_id: TOMAS });

  await store.dispatch(getContacts(EVENT));
  expect(store.getState().contacts.data.pending).toHaveLength(1);
  // Tomás takes the request back while the loaded list still shows it as pending.
  await demo.has({ friendships: [] });
  await store.dispatch(acceptFriendRequest(TOMAS));
  expect(friendship()).toEqual({});
  expect(store.getState().contacts.data.pending).toEqual([]);
  expect(store.getState().ui.snackbarMessage).toContain('withdrawn');
  // The snackbar has told what happened, so no failure dialog may be queued as well.
  expect(dialogQueue.first()).toBeUndefined();
});

test('new requests stand first, and an answer outlives the list that was on its way', async () => {
  const friendships = [ADA, BO, CY].map((id) => relation(id, { status: 0, asker: id }));
  // Only BO's request, at index 1, counts as seen, so BO moves behind ADA and CY.
  await demo.has({ friendships: friendships.map((one, index) => ({ ...one, seen: index === 1 })) });
  // Nobody has seen them before the list comes.
  store.dispatch(leaveContacts());
  await store.dispatch(getContacts(EVENT));
  const pending = () => store.getState().contacts.data.pending;
  expect(pending().map(({ hasSeenFriendship }) => hasSeenFriendship)).toEqual([false, false, true]);
  await store.dispatch(getUnseenRequestsCount());
  // ADA and CY.
  expect(store.getState().contacts.unseenRequests).toBe(2);

  await demo.misbehave({ path: 'friendsList', late: 300, times: 1 });
  // Not awaited: this list is requested before ADA is accepted and arrives after it.
  const reload = store.dispatch(getContacts(EVENT));
  await store.dispatch(acceptFriendRequest(ADA));
  await reload;
  // The older list must not turn ADA back into an open request.
  expect(pending().find(({ id }) => id === ADA)).toMatchObject({ status: 'accepted' });
  // A list requested after the acceptance moves ADA among the contacts.
  await store.dispatch(getContacts(EVENT));
  expect(store.getState().contacts.data.attending).toMatchObject([{ id: ADA }]);
});

test('without a chat connection nobody is called blocked', async () => {
  await store.dispatch(blockUser(TOMAS));
  // The participant is marked only once the chat has confirmed, so a failed call leaves the map
  // empty.
  expect(store.getState().talk.blockedParticipants).toEqual({});
  expect(store.getState().users.details.getUserIsBlocked.error).toBeTruthy();
});
