/*
 * Runs the gamification thunks and time tracking against a demo server and checks both the store
 * and the requests that arrived. Each test starts with a new store, an open event and a signed-in
 * user. Tests that count something load the event's switch first, because tracking sends nothing
 * while it is off.
 */
import { demo, runDemoServer } from '../app/testing/demoServer';
import { storeData } from '../app/storage/storage';
import { store } from '../app/store';
import { resetCurrentEvent, setEventInfo } from '../content/eventConfigurationState';
import { createTestStore } from '../root/testing/createTestStore';
import { signIn } from '../root/testing/signIn';
import { loadSocietyData } from '../society/societyActions';
import { GAMIFICATION } from './achievementTypes';
import {
  loadLeaderboard,
  loadUserAchievements,
  loadIsGamificationEnabled,
  trackAchievementUser,
} from './gamificationActions';
import { hideGamificationNotification } from './gamificationState';
import { trackMinute, trackVisit } from './useTimeTracking';

const EVENT = '6a11c0a57e00000000000002';
const { FAVORITE, VIEW_SCHEDULE_ITEM } = GAMIFICATION.types;
/**
 * The mock lets a test go offline, which tracking asks about before it sends.
 */
const network = jest.requireMock<{ setNetworkState(state: object): void }>('expo-network');
const setOnline = (isConnected: boolean) =>
  network.setNetworkState({ type: 'WIFI', isConnected, isInternetReachable: isConnected });

runDemoServer();

/**
 * The prefix also fits the requests that load achievements and the ranking, so the tests count
 * reports before they load those.
 */
const reports = async () =>
  (await demo.requests())
    .filter(({ path }) => path.startsWith('/api/entities/achievementUser'))
    .map(({ method, body }) => [method, body]);

const state = () => store.getState().gamification;

function openOtherEvent() {
  store.dispatch(resetCurrentEvent());
  store.dispatch(setEventInfo({ id: 'other', name: 'Other' }));
}

// The store is made first because the steps after it dispatch to it.
beforeEach(async () => {
  createTestStore();
  setOnline(true);
  store.dispatch(setEventInfo({ id: EVENT, name: 'Wetlands' }));
  await signIn();
  await store.dispatch(loadSocietyData());
});

test('an action counts once, and only first and last steps show', async () => {
  // The switch is still off here, so this must not be among the reports counted below.
  await store.dispatch(trackAchievementUser(FAVORITE, 'before the switch is known'));
  await store.dispatch(loadIsGamificationEnabled());
  const shown = [];
  for (const [type, item] of [
    [FAVORITE, 1],
    [FAVORITE, 1],
    [FAVORITE, 2],
    [FAVORITE, 'three'],
    [VIEW_SCHEDULE_ITEM, 1],
  ] as const) {
    await store.dispatch(trackAchievementUser(type, item));
    shown.push(state().notification?.notification?.percentage);
    // Frees the place for the next one. A notification that comes while another is shown would
    // wait in the queue, and the first would be read again.
    store.dispatch(hideGamificationNotification());
  }
  // The repeated favourite and the one in the middle show nothing; 100 and 0 are the two
  // percentages that `isAtEnd` lets through.
  expect(shown).toEqual([100, undefined, undefined, 100, 0]);
  setOnline(false);
  expect(await store.dispatch(trackAchievementUser(FAVORITE, 4))).toBe(false);
  setOnline(true);
  // One for each round of the loop, the repeated one included: the client sends it and leaves the
  // counting to the server. The early and the offline action are missing.
  expect(await reports()).toHaveLength(5);
  expect((await reports())[0]).toEqual(['POST', { type: 'favorite', event: EVENT, itemId: '1' }]);

  await store.dispatch(loadUserAchievements({ query: 'filter=completed' }));
  const { achievements, totalPoints } = state().userAchievements.data;
  expect(achievements.map(({ Achievement }) => Achievement.title)).toEqual(['Collector']);
  expect(totalPoints).toBe(30);
  // An update has brought the event a new name.
  store.dispatch(setEventInfo({ id: EVENT, name: 'Wetlands 2027' }));
  // The same event id under a new name does not reset the state; `resetCurrentEvent` does.
  expect(state()).toMatchObject({ isGamificationEnabled: true });
  openOtherEvent();
  expect(state()).toMatchObject({
    isGamificationEnabled: false,
    userAchievements: { error: null },
  });
  // The last changes may go out after the event was left.
  store.dispatch(resetCurrentEvent());
  // With no event open this returns before it asks, so the server has nothing to refuse.
  await store.dispatch(loadIsGamificationEnabled());
  expect((await demo.requests()).filter(({ refusal }) => refusal)).toEqual([]);
});

test('what a server answers late counts for the event in which it was done, and for its user', async () => {
  await store.dispatch(loadIsGamificationEnabled());
  // Holds the old event and user, as a caller does that had to wait for a server first.
  const before = store.getState();
  openOtherEvent();
  expect(await store.dispatch(trackAchievementUser(FAVORITE, 1, before))).toBe(true);
  expect(await reports()).toEqual([['POST', { type: 'favorite', event: EVENT, itemId: '1' }]]);
  // The report went out for the old event, but its toast does not belong in the one now open.
  expect(state().notification).toBeNull();
  await signIn(4712);
  // Another user is signed in now, and the request would go out in that user's name, so it is not
  // sent.
  expect(await store.dispatch(trackAchievementUser(FAVORITE, 2, before))).toBe(false);
});

test('the ranking goes on page by page, and begins anew with the first', async () => {
  for (const page of [1, 2, 3]) await store.dispatch(loadLeaderboard({ page }));
  const { items } = state().leaderboard.data;
  // Three pages of 20 without a user twice.
  expect(new Set(items.map(({ user }) => user.id)).size).toBe(60);
  expect(items.map(({ points }) => points)).toEqual(
    items.map(({ points }) => points).sort((a, b) => b - a),
  );
  // Page 1 replaces what was held instead of adding to it.
  await store.dispatch(loadLeaderboard());
  expect(state().leaderboard.data.items).toEqual(items.slice(0, 20));
});

test('days in a row are whole days; who stays away for two begins again', async () => {
  await store.dispatch(loadIsGamificationEnabled());
  const begin = Date.parse('2027-03-27T20:00:00Z');
  const visitor = { userId: 4711, eventId: EVENT };
  const told = [];
  // Hours after the first visit, and what the server hears then.
  for (const hours of [0, 3, 23, 25, 47, 49.5, 30, 100, 101, 125]) {
    const before = (await reports()).length;
    await trackVisit(visitor, begin + hours * 3600_000);
    // Takes the first report that this visit added, or undefined if it added none.
    const [report] = (await reports()).slice(before);
    told.push([hours, report?.[0]]);
  }
  // Time runs from the last counted visit: 47 is 22 hours after 25 and too early, 49.5 is 24.5
  // hours after it and counts. 100 is 50.5 hours after 49.5, so the row is deleted; 125 is 25
  // hours after that and counts again.
  expect(told).toEqual([
    [0, 'POST'],
    [3, undefined],
    [23, undefined],
    [25, 'POST'],
    [47, undefined],
    [49.5, 'POST'],
    // A clock that was wrong.
    [30, undefined],
    [100, 'DELETE'],
    [101, undefined],
    [125, 'POST'],
  ]);
  setOnline(false);
  // Offline, this visit is not reported. It must not be remembered as counted either, or the one
  // an hour later would be too early.
  await trackVisit(visitor, begin + 150 * 3600_000);
  setOnline(true);
  await trackVisit(visitor, begin + 151 * 3600_000);
  expect((await reports()).at(-1)).toEqual(['POST', { type: 'days-in-a-row', event: EVENT }]);
  // The visits at 0, 25, 49.5, 100, 125 and 151 hours.
  expect(await reports()).toHaveLength(6);
});

test('an hour counts when its last minute is over', async () => {
  await store.dispatch(loadIsGamificationEnabled());
  // With 59 minutes stored, the next call completes no report; the one after it does.
  await storeData('TIME_ON_PLATFORM', '59');
  await trackMinute();
  expect(await reports()).toEqual([]);
  await trackMinute();
  expect(await reports()).toEqual([['POST', { type: 'time-on-platform', event: EVENT }]]);
});
