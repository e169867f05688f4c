/*
 * Runs the real store against the device's storage to show what survives a restart. Most tests put
 * a state into the key-value store by hand, or dispatch to a first store, then call `restart` and
 * look at what the new store holds. Others search the raw stored text for things that must not be
 * in it.
 */
import { waitFor } from '@testing-library/react-native';
import type { AppStore } from '../app/store';
import { setSnackbarMessage } from '../app/uiState';
import { PRAVIK_LOGIN, loggedOut } from '../auth/authState';
import { updateChatAccount } from '../content/eventConfigurationState';
import { setHasUnreadNotifications } from '../news/centre/notificationState';
import {
  setSocietyNewsFeedUnreadCount,
  SOCIETY_NEWS_FEED_LOAD,
  type Announcement,
} from '../news/feed/feedState';
import { keyValueStore } from '../platform/storage/keyValueStore';
import { EVENT_LIST_LOAD, SOCIETY_DATA_LOAD } from '../society/societyState';
import { createStore } from './createStore';

/** Starts the app's store over what earlier ones left on the device. */
async function restart(): Promise<AppStore> {
  // Restoring starts only when `dataOwner` has the data, so the test waits for `bootstrapped`. The
  // flush then writes what is still pending, and the next start reads all that this one left.
  const { store, persistor } = createStore();
  await waitFor(() => expect(persistor.getState().bootstrapped).toBe(true));
  await persistor.flush();
  return store;
}

/**
 * Joins the values under every key of the key-value store. The credential store is not searched,
 * so a secret found here was stored in the clear.
 */
const storedText = async () => {
  const keys = await keyValueStore.keys();
  return (await Promise.all(keys.map(keyValueStore.get))).join('\n');
};

beforeEach(async () => {
  for (const key of await keyValueStore.keys()) await keyValueStore.remove(key);
});

/**
 * Builds the form that redux-persist stores: each field is a JSON text inside a JSON object, so `{
 * a: 1 }` becomes `{"a":"1"}`.
 */
const storeOldState = (state: Record<string, unknown>) => {
  const fields = Object.entries(state).map(([name, value]) => [name, JSON.stringify(value)]);
  return keyValueStore.set('persist:root', JSON.stringify(Object.fromEntries(fields)));
};

const reminder = { id: '1', type: 'OTHER' };

// With no `_persist` field the state counts as older than any version, and the migrations run: ids
// become events with a readable date, and `OTHER` becomes `TIMESLOT_REMINDER`.
test('a state stored before there were versions keeps its events and reminders', async () => {
  await storeOldState({
    society: { installedEventIds: ['a', 'b'] },
    notification: { reminders: [reminder] },
  });
  const { society, notification } = (await restart()).getState();
  expect(society.installedEvents.map(({ id }) => id)).toEqual(['a', 'b']);
  expect(Date.parse(society.installedEvents[0].installationDate)).not.toBeNaN();
  expect(society).not.toHaveProperty('installedEventIds');
  expect(notification.reminders).toEqual([{ id: '1', type: 'TIMESLOT_REMINDER' }]);
});

// The same reminder as above, but marked with version 1: its type stays `OTHER`, which shows that
// the migration left it alone.
test('a state of the present version comes back as it is', async () => {
  await storeOldState({
    notification: { reminders: [reminder] },
    _persist: { version: 1, rehydrated: true },
  });
  expect((await restart()).getState().notification.reminders).toEqual([reminder]);
});

test.each([
  '{"42":"7"}',
  // An older version has run again for a while.
  '{"42":"7","private/42":"5"}',
])('what was read in chats before members had marks of their own stays read: %s', async (marks) => {
  // Already in the stored form, with each field as text, and under a key of its own instead of
  // `persist:root`. In the second row the older private mark 5 gives way to 7.
  const talk = { lastMessagesSeen: marks, _persist: '{"version":1,"rehydrated":true}' };
  await keyValueStore.set('persist:talkReducer', JSON.stringify(talk));
  const { lastMessagesSeen } = (await restart()).getState().talk;
  expect(lastMessagesSeen).toEqual({ 42: '7', 'private/42': '7' });
});

test('settings can be changed again after the app was closed while it saved them', async () => {
  await storeOldState({
    userSettings: { chatAvailable: true, updateLoading: true },
    _persist: { version: 1, rehydrated: true },
  });
  const { userSettings } = (await restart()).getState();
  expect(userSettings).toMatchObject({ chatAvailable: true, updateLoading: false });
});

test('neither short messages nor news nor pictures in texts take room in the stored state', async () => {
  const { store, persistor } = createStore();
  await waitFor(() => expect(persistor.getState().bootstrapped).toBe(true));
  store.dispatch(setSnackbarMessage('Copied'));
  const picture = '<img src="data:image/png;base64,AAAA">';
  const data = [{ _id: '1', subject: 'Buses', body: picture }];
  store.dispatch(SOCIETY_NEWS_FEED_LOAD.SUCCESS({ data: data as Announcement[] }));
  store.dispatch(setSocietyNewsFeedUnreadCount({ unreadCount: 1 }));
  const event = { _id: '1', id: 'dunes', info: `<p>Dunes</p>${picture}`, content: picture };
  // The present settings go back in unchanged, so that the load changes the events alone.
  const { settings } = store.getState().society;
  store.dispatch(SOCIETY_DATA_LOAD.SUCCESS({ events: [event], settings }));
  store.dispatch(EVENT_LIST_LOAD.SUCCESS({ eventList: [event] }));
  await persistor.flush();
  // `base64` would betray a picture from the news as well as from either list of events.
  expect(await storedText()).not.toMatch(/Copied|base64/);
  const { feed, society } = (await restart()).getState();
  expect(feed.society).toMatchObject({ data: [], unreadCount: 1 });
  // The picture's tag stays with an empty source, so the text around it keeps its form.
  const kept = { id: 'dunes', info: '<p>Dunes</p><img src="">' };
  expect(society).toMatchObject({ data: [kept], eventList: [kept] });
});

test('a damaged state does not keep the app from starting', async () => {
  // The text breaks off in the middle of its JSON. That `restart` returns at all shows that
  // restoring ended, and the slice then has its initial state.
  await keyValueStore.set('persist:root', '{"society":');
  expect((await restart()).getState().society.installedEvents).toEqual([]);
});

/**
 * The order matters: the test below takes them apart as chat password, token and old token.
 */
const SECRETS = ['chat-secret', 'outside-token', 'old-token'];

test('the user comes back with all secrets, none of them stored in the clear', async () => {
  const first = await restart();
  const [jpassword, accessToken, accessTokenOld] = SECRETS;
  const user = { id: 4711, email: 'ines@example.org', accessToken, accessTokenOld };
  first.dispatch(PRAVIK_LOGIN.SUCCESS({ data: user }));
  first.dispatch(updateChatAccount({ jid: 'ines@chat', jpassword }));
  // The auth storage writes the secrets before the plain fields. Once the chat address is in the
  // key-value store, the credential store has had its turn, and a restart can put both together.
  await waitFor(async () => expect(await storedText()).toContain('ines@chat'));
  for (const secret of SECRETS) expect(await storedText()).not.toContain(secret);

  const { userData } = (await restart()).getState().auth;
  expect(userData).toMatchObject(user);
  expect(userData.chat).toEqual({ jid: 'ines@chat', jpassword });
});

test('signing out empties what belongs to the user, and nothing else', async () => {
  const store = await restart();
  // One value of the user and one of the app are set first, so that the test can tell a reset
  // slice from one left alone.
  store.dispatch(setHasUnreadNotifications({ hasUnread: true }));
  store.dispatch(setSnackbarMessage('Saved'));
  store.dispatch(loggedOut({}));
  const { notification, ui } = store.getState();
  expect(notification.hasUnreadNotifications).toBe(false);
  expect(ui.snackbarMessage).toBe('Saved');
});
