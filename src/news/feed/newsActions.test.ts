/*
 * Runs the news actions on a fresh store against a demo server, which the tests can fill with news
 * or make misbehave. Most tests first load once with a working server, so that the device has a
 * copy, then disturb the connection or the sign-in and load again. What counts is the list in the
 * store, and in places also the stored copy or the value that a load returns.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { logoutUser } from '../../auth/sessionActions';
import { DatabaseManager } from '../../content/DatabaseManager';
import { installEventFromRealm } from '../../content/eventActions';
import { INSTALL_EVENT, setEventInfo } from '../../content/eventConfigurationState';
import { removeNewReleaseInterval } from '../../content/releasePoller';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { SOCIETY_DATA_LOAD } from '../../society/societyState';
import {
  loadEventNewsFeed,
  loadSocietyNewsFeed,
  markAllFeedMessagesAsSeen,
  markFeedMessageAsSeen,
} from './newsActions';
import { readCachedNews } from './newsCache';

runDemoServer();

const SOCIETY = '6a11c0a57e0000000000f00d';
const WORKSHOP = '6a11c0a57e00000000000002';
const FORUM = '6a11c0a57e00000000000003';

let store = createTestStore();
/**
 * Reads the variable at the time of the call, so it follows the store that is replaced before each
 * test.
 */
const subjects = () => store.getState().feed.event.data.map(({ subject }) => subject);
const open = (id: string) => store.dispatch(setEventInfo({ id, name: '' }));

beforeEach(() => {
  store = createTestStore();
  connectFeatures();
});

// An interval left running could outlast the test that started it.
afterEach(removeNewReleaseInterval);

/**
 * The day has one digit, as it follows a zero: 3 gives 2027-03-03. The subject equals the id
 * unless overridden, so the expected lists below can name either.
 */
const news = (_id: string, day: number, more: object = {}) => ({
  ...{ _id, subject: _id, body: '', event: WORKSHOP, date: `2027-03-0${day}T08:00:00.000Z` },
  ...more,
});

const noNetwork = () => demo.misbehave({ path: '/', how: 'cutConnection' });

test("a member's own news stand among the others, also without a network, until the sign-out", async () => {
  await demo.has({
    news: [
      news('Boots', 1),
      news('Bus', 3),
      news('Gone', 4, { expired: true }),
      news('Desk', 1, { pinned: true }),
      news('Wi-Fi', 2, { pinned: true }),
      news('Your poster', 2),
    ],
    targeted: { 4711: ['Your poster'] },
  });
  open(WORKSHOP);
  store.dispatch(INSTALL_EVENT.SUCCESS({ eventId: WORKSHOP }));
  await signIn();
  // Pinned ones lead, newest first: Wi-Fi of day 2, Desk of day 1. The rest follow as Bus 3, Your
  // poster 2, Boots 1. Gone has expired and is left out.
  const all = ['Wi-Fi', 'Desk', 'Bus', 'Your poster', 'Boots'];
  await store.dispatch(loadEventNewsFeed(WORKSHOP));
  expect(subjects()).toEqual(all);
  // From here the load fails, and the same list has to come from the device.
  await noNetwork();
  await store.dispatch(loadEventNewsFeed(WORKSHOP));
  expect(subjects()).toEqual(all);

  await store.dispatch(logoutUser());
  const others = all.filter((subject) => subject !== 'Your poster');
  expect(subjects()).toEqual(others);
  // The store and the stored copy are separate, so a targeted message missing from one could still
  // be in the other.
  expect((await readCachedNews(WORKSHOP)).map(({ subject }) => subject)).toEqual(others);
});

test.each([
  [
    'the server of their own news fails',
    () => demo.misbehave({ path: 'targetedMessages', how: 'status' }),
  ],
  ['their sign-in runs out', () => demo.has({ tokens: {} })],
])('a member reads what is published though %s', async (_, breakIt) => {
  await demo.has({ news: [news('Your poster', 1)], targeted: { 4711: ['Your poster'] } });
  open(WORKSHOP);
  store.dispatch(INSTALL_EVENT.SUCCESS({ eventId: WORKSHOP }));
  await signIn();
  await store.dispatch(loadEventNewsFeed(WORKSHOP));
  // The second message is new on the server, so a list taken only from the device would not pass.
  await demo.has({ news: [news('Your poster', 1), news('Hall 2 is closed', 2)] });
  await breakIt();
  // The first of these loads writes its result back to the device. The targeted message must keep
  // its flag there, or the second load would no longer find it.
  for (let load = 0; load < 2; load++) {
    await store.dispatch(loadEventNewsFeed(WORKSHOP));
    expect(subjects()).toEqual(['Hall 2 is closed', 'Your poster']);
  }
});

test('what has been read stays so, also when an older load comes late', async () => {
  const settings = { ...store.getState().society.settings, parentId: SOCIETY };
  store.dispatch(SOCIETY_DATA_LOAD.SUCCESS({ events: [], settings }));
  const unread = () => store.getState().feed.society.unreadCount;
  await store.dispatch(loadSocietyNewsFeed(SOCIETY));
  expect(unread()).toBe(3);
  const [{ _id }] = store.getState().feed.society.data;
  // Only the first call changes the count, from 3 to 2: the second finds the message read already,
  // and no message has the id of the third.
  for (const id of [_id, _id, 'gone']) await store.dispatch(markFeedMessageAsSeen(id));
  expect(unread()).toBe(2);
  await demo.misbehave({ path: '/published/', delay: 200, times: 1 });
  // This load starts before the marking but is answered after it. It merges with the cache only
  // once the answer is there, so the read flags hold.
  const late = store.dispatch(loadSocietyNewsFeed(SOCIETY));
  await store.dispatch(markAllFeedMessagesAsSeen());
  await late;
  expect(unread()).toBe(0);
  // An open event has a file of its own.
  await DatabaseManager.setEventId(WORKSHOP);
  await noNetwork();
  await store.dispatch(loadSocietyNewsFeed(SOCIETY));
  DatabaseManager.resetEventInstance();
  expect(unread()).toBe(0);
  // An empty list would also give 0 unread, so the length proves that the messages themselves were
  // found.
  expect(store.getState().feed.society.data).toHaveLength(3);
});

test('news that come late never show in the event that is open by then', async () => {
  open(WORKSHOP);
  await demo.misbehave({ path: `/published/${WORKSHOP}`, delay: 200 });
  const late = store.dispatch(loadEventNewsFeed(WORKSHOP));
  open(FORUM);
  await store.dispatch(loadEventNewsFeed(FORUM));
  const shown = subjects();
  // The late load still hands its news to its caller; only the store is closed to them, as another
  // event is open.
  expect((await late).length).toBeGreaterThan(0);
  expect(subjects()).toEqual(shown);
});

test('an event opens with the news that the device has of it, not with those of the last one', async () => {
  for (const id of [WORKSHOP, FORUM]) {
    store.dispatch(INSTALL_EVENT.SUCCESS({ eventId: id }));
    open(id);
    await store.dispatch(loadEventNewsFeed(id));
  }
  // The loop ends with this event open, so its news are the ones that must give way.
  const ofForum = subjects();
  await noNetwork();
  const event = { id: WORKSHOP, name: '' };
  await store.dispatch(installEventFromRealm({ event, skipEventNavigation: true }));
  expect(subjects().length).toBeGreaterThan(0);
  expect(subjects()).not.toEqual(ofForum);
  // An event that opens with news has nothing to wait for; the loading state is for one that opens
  // without any.
  expect(store.getState().feed.event.isLoading).toBe(false);
});

test("the page of a hotel's network leaves the news as they were", async () => {
  open(WORKSHOP);
  await store.dispatch(loadEventNewsFeed(WORKSHOP));
  const before = subjects();
  // Without this, two empty lists would pass as equal below.
  expect(before.length).toBeGreaterThan(0);
  await demo.misbehave({ path: '/published/', how: 'htmlRedirect' });
  await store.dispatch(loadEventNewsFeed(WORKSHOP));
  expect(subjects()).toEqual(before);
});
