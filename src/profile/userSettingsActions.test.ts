/*
 * Runs the user settings actions against a demo server and checks both what was sent and what the
 * store holds afterwards. Most tests save or load through the store, then look at the last request
 * body. The server can be told to misbehave for a path, which plays missing settings, late answers
 * and cut connections. Other devices are played by calling the API past the store, by a new store,
 * or by clearing the personal data.
 */
import { demo, runDemoServer } from '../app/testing/demoServer';

import { waitFor } from '@testing-library/react-native';

import { AUTH_CONTEXT } from '../app/authSteps';
import { setTimezoneSettings } from '../app/dates/timezoneActions';
import { getShowsDeviceTime } from '../app/dates/timezoneState';
import type { AppStore } from '../app/store';
import { loggedOut } from '../auth/authState';
import { clearAllPersonalData } from '../auth/clearAllPersonalData';
import { setEventInfo } from '../content/eventConfigurationState';
import { connectFeatures } from '../root/connectFeatures';
import { createTestStore } from '../root/testing/createTestStore';
import { signIn } from '../root/testing/signIn';
import { stepAfterProfile } from './goToAttendeeOrChatPermissions';
import { timezoneChoices } from './timezoneChoices';
import { loadUserSettings, syncTimezoneChoice, updateUserSettings } from './userSettingsActions';
import { userSettingsApi } from './userSettingsApi';
import { GET_USER_SETTINGS, isVisibilityDecided } from './userSettingsState';

runDemoServer();

const EVENT = '6a11c0a57e00000000000002';
const OTHERS = ['6a11c0a57e00000000000001', '6a11c0a57e00000000000003'] as const;

/**
 * Not a constant, because one test swaps it for a new store halfway to play a sign-in on another
 * device.
 */
let store: AppStore;

beforeEach(async () => {
  store = createTestStore();
  connectFeatures();
  await signIn();
});

test('a user without settings for an event gets them once', async () => {
  // Status 400 means that there are no settings yet. The load then reads, creates and reads again,
  // which makes three requests.
  const missing = { path: '/getInfo/', how: 'status', status: 400, body: { message: 'None' } };
  await demo.misbehave({ ...missing, times: 1 });
  await store.dispatch(loadUserSettings(EVENT));
  const [, created, ...others] = await demo.requests();
  expect(created).toMatchObject({ method: 'POST', body: { visible: null, eventId: EVENT } });
  expect(others).toHaveLength(1);
  // Now the 400 stays, even after the settings were created. The second load makes three requests
  // too, six in all, and then fails instead of creating them over and over; loading must still
  // end.
  await demo.misbehave(missing);
  await store.dispatch(loadUserSettings(EVENT));
  expect(await demo.requests()).toHaveLength(6);
  expect(store.getState().userSettings).toMatchObject({ getLoading: false });
});

test('one changed setting is sent with the others as the member has left them on any device', async () => {
  const save = (changes: object) =>
    store.dispatch(updateUserSettings({ ...changes, eventId: EVENT, eventName: 'A' }));
  await save({ chatAvailable: true, profileVisible: true });
  const elsewhere = { available: true, visible: false, useLocalTimezone: false };
  // This goes past the store, so the device still believes that the profile is visible.
  await userSettingsApi.updateUserSettings({
    data: { ...elsewhere, eventId: EVENT, eventTitle: 'A' },
  });
  await save({ chatAvailable: false });
  // Sending the device's own knowledge would give visible: true here and bring a hidden member
  // back into sight.
  expect((await demo.requests()).at(-1)?.body).toMatchObject({ available: false, visible: false });
  expect(store.getState().userSettings).toMatchObject({ profileVisible: false });
});

test("a change for one event doesn't carry another event's settings along", async () => {
  const other = { available: true, visible: true, eventId: 'another' };
  // The store now knows only the other event, with visible: true. If that value turned up in the
  // body saved for EVENT, the settings would have been mixed up.
  store.dispatch(GET_USER_SETTINGS.SUCCESS(other));
  await demo.misbehave({
    path: '/getInfo/',
    how: 'status',
    status: 200,
    body: { available: false, visible: false },
  });
  await store.dispatch(updateUserSettings({ chatAvailable: true, eventId: EVENT }));
  const saved = (await demo.requests()).at(-1);
  expect(saved).toMatchObject({ body: { available: true, visible: false, eventId: EVENT } });
});

test('whether others find a member stays undecided until they say so, in each event', async () => {
  const undecided = { available: false, visible: null };
  store.dispatch(GET_USER_SETTINGS.SUCCESS({ ...undecided, eventId: EVENT }));
  // Returns the visibility that was sent and whether the store counts it as decided.
  const save = async (changes: { chatAvailable?: boolean; profileVisible?: boolean }) => {
    await store.dispatch(updateUserSettings({ ...changes, eventId: EVENT, eventName: 'A' }));
    const { body } = (await demo.requests()).at(-1)!;
    return [(body as { visible: unknown }).visible, isVisibilityDecided(store.getState(), EVENT)];
  };
  // An answer about chats must leave visible at null: a false would count as the member's
  // decision, and the question would not come again.
  expect(await save({ chatAvailable: true })).toEqual([null, false]);
  expect(await save({ profileVisible: false })).toEqual([false, true]);
  expect(isVisibilityDecided(store.getState(), OTHERS[0])).toBe(false);
});

test.each([
  ['settings', { chatAvailable: false }],
  ['no settings', undefined],
])('an answer holds though the device still loads what was before it: %s', async (_, first) => {
  const save = (changes: object) =>
    store.dispatch(updateUserSettings({ ...changes, eventId: EVENT, eventName: 'A' }));
  if (first) await save(first);
  // Only the first read is late, which is the one of the load below; the save makes its own read
  // without delay.
  await demo.misbehave({ path: '/getInfo/', late: 500, times: 1 });
  const countAsked = async () =>
    (await demo.requests()).filter(({ path }) => path.includes('/getInfo/')).length;
  const before = await countAsked();
  const loading = store.dispatch(loadUserSettings(EVENT));
  // The save may start only when the load's request has reached the server, otherwise its own read
  // could be the one that gets the late answer.
  await waitFor(async () => expect(await countAsked()).toBeGreaterThan(before));
  await save({ profileVisible: true });
  await loading;
  // The save has counted up the answers, so the load drops what it read and reads again. Without
  // that, the late answer would overwrite profileVisible.
  expect(store.getState().userSettings).toMatchObject({ profileVisible: true });
  await save({ chatAvailable: true });
  expect((await demo.requests()).at(-1)?.body).toMatchObject({ available: true, visible: true });
});

test('a new sign-in asks only for what the member has not answered on any device', async () => {
  const { ALLOW_VISIBILITY_IN_ATTENDEE_LIST, ALLOW_CHATS_AND_APPOINTMENTS } = AUTH_CONTEXT;
  const asked = [];
  // The answers add up on the backend. After the first round nothing is decided, after the second
  // the visibility is, and after the third the chats are too, so the last step is the
  // confirmation.
  for (const answer of [{}, { profileVisible: false }, { chatAvailable: true }]) {
    await store.dispatch(updateUserSettings({ ...answer, eventId: EVENT, eventName: 'A' }));
    // An empty store ensures that the next step follows from what the backend tells, not from what
    // this device remembers.
    store = createTestStore();
    await signIn();
    store.dispatch(setEventInfo({ id: EVENT, name: 'A' }));
    await store.dispatch(loadUserSettings(EVENT));
    asked.push(stepAfterProfile(store.getState()).context);
  }
  expect(asked).toEqual([
    ALLOW_VISIBILITY_IN_ATTENDEE_LIST,
    ALLOW_CHATS_AND_APPOINTMENTS,
    AUTH_CONTEXT.AUTH_CONFIRMATION,
  ]);
});

// The backend's available: false looks the same for a refusal and for no answer, so the refusal is
// remembered on the device, by event and member. It has to outlast a logout, yet must not count
// for member 4712, who is still asked.
test('who wants no chats is not asked again at the next sign-in on this device', async () => {
  const asked = async (member: number) => {
    await signIn(member);
    store.dispatch(setEventInfo({ id: EVENT, name: 'A' }));
    await store.dispatch(updateUserSettings({ profileVisible: false }));
    return stepAfterProfile(store.getState()).context;
  };
  expect(await asked(4711)).toBe(AUTH_CONTEXT.ALLOW_CHATS_AND_APPOINTMENTS);
  await store.dispatch(updateUserSettings({ chatAvailable: false }));
  store.dispatch(loggedOut());
  expect(await asked(4712)).toBe(AUTH_CONTEXT.ALLOW_CHATS_AND_APPOINTMENTS);
  store.dispatch(loggedOut());
  expect(await asked(4711)).toBe(AUTH_CONTEXT.AUTH_CONFIRMATION);
});

test("the society's settings come to be with the first answer of a member", async () => {
  const answer = { chatAvailable: true, eventId: '', eventName: '' };
  await store.dispatch(updateUserSettings(answer));
  // The member answered only about chats; the rest of the body comes from the undecided defaults,
  // with visibility left at null.
  const settings = { available: true, visible: null, useLocalTimezone: false };
  expect((await demo.requests()).at(-1)).toMatchObject({ body: settings, status: 200 });
  expect(store.getState().userSettings).toMatchObject({ chatAvailable: true, eventId: '' });
});

test('each event keeps its time zone, signed in or not, and so do other devices', async () => {
  const [congress, forum] = OTHERS;
  const choose = (eventId: string, useLocalTimezone: boolean) =>
    store.dispatch(setTimezoneSettings({ eventId, useLocalTimezone }));
  const shown = () => [congress, forum].map((id) => getShowsDeviceTime(store.getState(), id));

  await choose(forum, true);
  // Clearing the data and logging out makes the device forget the forum's choice, which from now
  // on only the backend knows.
  await clearAllPersonalData([]);
  store.dispatch(loggedOut({}));
  expect(shown()).toEqual([false, false]);
  // Chosen while signed out, so it can reach the backend only with the sync after the sign-in.
  await choose(congress, true);
  // The backend hears of what was chosen here, and tells what was chosen elsewhere.
  await signIn();
  for (const id of [congress, forum]) await store.dispatch(syncTimezoneChoice(id));
  expect(shown()).toEqual([true, true]);

  // Without an answer a choice holds, and goes out later.
  await demo.misbehave({ path: '/chatAvailability/', how: 'cutConnection', times: 1 });
  await choose(congress, false);
  expect(shown()).toEqual([false, true]);
  expect(await timezoneChoices.find()).toEqual({ [congress]: false });
  await timezoneChoices.send();
  expect(await timezoneChoices.find()).toEqual({});
  await clearAllPersonalData([]);
  store.dispatch(loggedOut({}));
  await signIn();
  for (const id of [congress, forum]) await store.dispatch(syncTimezoneChoice(id));
  // The device was cleared again, so both values come from the backend: false for the congress
  // proves that the later send arrived.
  expect(shown()).toEqual([false, true]);
});
