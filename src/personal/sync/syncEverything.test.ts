/*
 * Runs the personal sync against a demo server with real event databases, and checks what the
 * device holds and what it sent. Each test starts with two freshly filled events, of which `EVENT`
 * is open, and a signed-in member. `keep` and `kept` set what another device left at the backend.
 * `slowly` and `isAsked` open a gap between request and answer, in which a test changes something.
 * Such a test starts the sync without awaiting it, waits for `isAsked`, makes its change and only
 * then awaits the sync.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { waitFor } from '@testing-library/react-native';
import * as Network from 'expo-network';

import type { AppStore } from '../../app/store';
import { logoutUser } from '../../auth/sessionActions';
import { DatabaseManager } from '../../content/DatabaseManager';
import { INSTALL_EVENT, setEventInfo } from '../../content/eventConfigurationState';
import { setRating } from '../../live/rating/ratingActions';
import { dialogQueue } from '../../platform/dialogs/dialogQueue';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { toggleCheckinItem, toggleFavoriteItem } from '../favoriteActions';
import { convertItemToNote, saveNote } from '../notes';
import { loadNotes } from '../personalLists';
import { getReceived, getSync } from '../personalState';
import { personalChanges } from './personalChanges';
import { syncEverything } from './syncActions';
import { getOutsideLogin, type SyncAllRequest } from './syncRequest';
import { findUnsentChanges, restoreChanges } from './unsentChanges';

runDemoServer();

const EVENT = 'synced-event';
const OTHER = 'other-event';
const [ada, ben] = ['ada', 'ben'].map((id) => ({ id, kind: 'Person', name: id }));
const talk = { id: 'talk', kind: 'Timeslot', name: 'Tides' };

const { setNetworkState } = Network as unknown as { setNetworkState(state: object): void };
const setOnline = (isConnected: boolean) =>
  setNetworkState({ type: 'WIFI', isConnected, isInternetReachable: isConnected });

let store: AppStore;

async function open(id: string) {
  await DatabaseManager.setEventId(id);
  store.dispatch(setEventInfo({ id, name: 'Event' }));
  store.dispatch(INSTALL_EVENT.SUCCESS({ eventId: id }));
  return DatabaseManager.getInstance();
}

beforeEach(async () => {
  store = createTestStore();
  connectFeatures();
  setOnline(true);
  // `EVENT` comes last so that it is the open one: an answer for any other event is not taken
  // over.
  for (const event of [OTHER, EVENT]) {
    const database = await open(event);
    database.write(() => {
      database.removeAll();
      const type = { singular: 'appointment', plural: 'Meetings', target: 'Timeslot' };
      // Meetings go out only if the event has a type for them, so without this row the meeting
      // tests would send none.
      database.create('Type', { id: 'type', event, ...type });
      for (const person of [ada, ben]) database.create('Person', { event, ...person });
      database.create('Timeslot', talk);
    });
  }
  await signIn();
});

const sync = (id = EVENT) => store.dispatch(syncEverything({ event: { id } }));
/**
 * Starts a sync of its own, as the offline test shows. Tests therefore look at the last request or
 * count from a known length.
 */
const save = (item = ada) => store.dispatch(toggleFavoriteItem({ item, forceFlag: true }));
const database = (id = EVENT) => DatabaseManager.getInstanceByEventId(id);
/**
 * Null means that the flag was never written, false that it was taken back. The tests tell the two
 * apart.
 */
const isSaved = async (id: string, event = EVENT) =>
  (await database(event)).object('Person', id)!.isFavorite;

/**
 * In the order of sending, and with the empty requests by which `joinWaitingNotes` asks ahead.
 */
async function sent(): Promise<SyncAllRequest[]> {
  const requests = await demo.requests();
  return requests.filter((one) => one.path.includes('sync/all')).map((one) => one.body as never);
}

/** As another device of the member left it. */
const keep = (lists: object, event = EVENT) => demo.has({ personal: { [`4711/${event}`]: lists } });
/**
 * `more` comes last and so wins over the defaults: `gone: true` turns a kept object into one that
 * was taken back.
 */
const kept = (objectId: string, more: object = {}) => ({
  [objectId]: { objectId, lastUpdate: Date.now(), gone: false, ...more },
});

/**
 * Delays one answer only, by 300 ms. A sync after it is answered at once.
 */
const slowly = () => demo.misbehave({ path: 'sync/all', late: 300, times: 1 });
const isAsked = () => waitFor(async () => expect(await sent()).not.toHaveLength(0));

test('an answer that comes late takes away nothing that was written since', async () => {
  await keep({
    favorites: kept('ada'),
    notes: { ...kept('ada', { text: '<p>Old</p>' }), ...kept('ben', { text: '<p>Ben</p>' }) },
  });
  await slowly();
  const done = sync();
  await isAsked();
  // Written after `readAt`, so the answer may not replace it: the two texts are joined, the
  // device's own first. Ben's note meets nothing here and is simply stored.
  await saveNote(convertItemToNote(ada, '<p>New</p>', true));
  await done;
  const texts = (await database()).objects('Notes').map(({ content }) => content);
  expect(texts).toEqual(['<p>New</p><p>Old</p>', '<p>Ben</p>']);
  expect(await isSaved('ada')).toBe(true);
});

/** All but the date. */
const REAL_TIMERS: FakeableAPI[] = [
  ...(['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'setImmediate'] as const),
  ...(['nextTick', 'queueMicrotask', 'performance'] as const),
];

test('what is changed after a clock that was a day ahead has been set right stays', async () => {
  const now = Date.now();
  // Everything up to the first sync is stamped 24 hours ahead, on the device and in what it sends.
  jest.useFakeTimers({ now: now + 24 * 3_600_000, doNotFake: REAL_TIMERS });
  try {
    await save();
    await saveNote(convertItemToNote(ada, '<p>Nets</p>', true));
    await store.dispatch(setRating('talk', 4));
    await sync();
    jest.setSystemTime(now);
    await store.dispatch(toggleFavoriteItem({ item: ada, forceFlag: false }));
    await saveNote(convertItemToNote(ada, '<p>Boats</p>', true));
    await store.dispatch(setRating('talk', 2));
    // Five minutes on, the clock is still 23 hours and 55 minutes short of the first stamps. The
    // second changes must win all the same, and the answer must not bring back the first ones.
    jest.setSystemTime(now + 300_000);
    await sync();
  } finally {
    jest.useRealTimers();
  }
  const file = await database();
  expect(file.object('Notes', 'ada')?.content).toBe('<p>Boats</p>');
  expect(file.object('Rating', 'talk')?.rate).toBe(2);
  expect(await isSaved('ada')).toBe(false);
});

test('who goes on with a note before the newer text of another device is there keeps both', async () => {
  await saveNote(convertItemToNote(ada, '<p>Nets</p>', true));
  // One millisecond ahead of the clock, so that the backend holds the later text and doesn't take
  // the device's note over it.
  const newer = { text: '<p>Nets, quotas</p>', lastUpdate: Date.now() + 1 };
  await keep({ notes: kept('ada', newer) });
  await slowly();
  const done = sync();
  await isAsked();
  await saveNote(convertItemToNote(ada, '<p>Nets, boats</p>', true));
  await done;
  const note = (await database()).object('Notes', 'ada');
  expect(note?.content).toBe('<p>Nets, boats</p><p>Nets, quotas</p>');
  await sync();
  // Joining makes a new change: the next sync has to bring the joined text to the backend, or the
  // other device would never see it.
  expect((await sent()).at(-1)?.notes[0].content).toBe(note?.content);
});

test('only a note that has waited asks what others wrote, and takes its own text for no other', async () => {
  await saveNote(convertItemToNote(ada, '<p>Nets</p>', true));
  await sync();
  const write = (text: string) => saveNote(convertItemToNote(ada, text, true));
  const noted = async () => (await sent()).map(({ notes }) => notes.map(({ text }) => text));

  // The backend takes the boats, but the device sees a failure and forgets when it last heard. The
  // next sync therefore asks with an empty request first.
  await demo.misbehave({ path: 'sync/all', how: 'loseAnswer', times: 1 });
  await write('<p>Boats</p>');
  await sync();
  await write('<p>Tides</p>');
  await sync();
  // The backend has the boats.
  expect((await noted()).slice(-2)).toEqual([[], ['<p>Tides</p>']]);
  await write('<p>Tides, salt</p>');
  // The sync before succeeded, and this text is later than it. The note has not waited, so one
  // request is enough and no question goes ahead.
  const before = (await sent()).length;
  await sync();
  expect(await sent()).toHaveLength(before + 1);
});

test('what waited for its member comes back while a sync is under way, and stays', async () => {
  await keep({ notes: kept('ada', { text: '<p>Old</p>' }) });
  const held = await database();
  await saveNote(convertItemToNote(ada, '<p>Kept</p>', true));
  const waiting = findUnsentChanges(held);
  // Leaves the device without the note while `waiting` still holds it, so the sync starts with
  // nothing to send.
  held.write(() => held.remove('Notes', 'ada'));
  await slowly();
  const done = sync();
  await isAsked();
  // The note is older than the request that is under way, so its time alone would not protect it.
  // It stays because it is still unsent.
  restoreChanges(held, waiting);
  await done;
  expect(held.object('Notes', 'ada')?.content).toBe('<p>Kept</p><p>Old</p>');
});

test('an event that can’t be read keeps back nothing of the others', async () => {
  const held = await database();
  await saveNote(convertItemToNote(ada, '<p>Kept</p>', true));
  const [note] = findUnsentChanges(held);
  held.write(() => held.remove('Notes', 'ada'));
  // Has to count as installed, or `giveBack` would put its note aside without trying to open the
  // file.
  store.dispatch(INSTALL_EVENT.SUCCESS({ eventId: 'damaged' }));
  // No folder: the first event's file can't be opened.
  process.env.DATABASE_FOLDER = '/dev/null';
  const waiting = personalChanges.giveBack({
    damaged: { ...note, eventId: 'damaged' },
    whole: { ...note, eventId: EVENT },
  });
  // The folder is reset even if `giveBack` fails, so that later tests can open their files. The
  // next line awaits the same promise again for its result.
  await waiting.finally(() => delete process.env.DATABASE_FOLDER);
  expect(Object.keys((await waiting) ?? {})).toEqual(['damaged']);
  expect(held.object('Notes', 'ada')?.content).toBe('<p>Kept</p>');
});

test('an accepted meeting that an earlier version stored has nothing unsent', async () => {
  const held = await database();
  // Written straight to the database, with a time of its own but no `sentTimestamp`. Being
  // accepted, it must not count as unsent.
  const meeting = {
    id: 'old',
    title: 'Lunch',
    event: EVENT,
    accepted: true,
    timestamp: '2026-12-01',
  };
  held.write(() => held.create('Appointment', meeting));
  expect(findUnsentChanges(held)).toEqual([]);
});

test('an answer for an event that was left reaches neither this event nor the new one', async () => {
  await keep({ favorites: kept('ada'), ratings: kept('talk', { rate: 4 }) });
  await slowly();
  const done = sync();
  await isAsked();
  // The member is the same, but the open event is not: `takeOver` gives up before it writes
  // anything, and the sync still ends without an error.
  await open(OTHER);
  await done;
  expect(DatabaseManager.getCurrentRealmId()).toBe(OTHER);
  for (const event of [EVENT, OTHER]) {
    expect(await isSaved('ada', event)).toBeNull();
    expect((await database(event)).objects('Rating')).toEqual([]);
  }
  // Nothing was lost by that: the backend still has the favourite, and the next sync with the
  // event open brings it.
  await open(EVENT);
  await sync();
  expect(await isSaved('ada')).toBe(true);
});

test('who signs out leaves nothing for the next one to see or send', async () => {
  await save();
  await saveNote(convertItemToNote(ben, '<p>Mine</p>', true));
  await store.dispatch(toggleCheckinItem({ item: talk }));
  await sync();
  await slowly();
  const late = sync();
  // The late sync belongs to the first member. Its answer arrives for somebody else and must
  // neither be stored nor mark anything as sent.
  await store.dispatch(logoutUser());
  await signIn(4712);
  await late;
  const before = (await sent()).length;
  await sync();
  const [request] = (await sent()).slice(before);
  const lists = Object.values(request).filter(Array.isArray);
  // The count guards the next check, which would also pass if the request had no lists at all.
  expect(lists).toHaveLength(9);
  expect(lists.flat()).toEqual([]);
  expect((await database()).objects('Notes')).toEqual([]);
  expect(await isSaved('ada')).toBeNull();
});

test('what is saved offline goes out without a word once the network is back', async () => {
  setOnline(false);
  expect(await save()).toBe(true);
  // Waits until the sync that `save` started has failed. Only then does the check for no dialog
  // and no request mean something.
  await waitFor(() => expect(getSync(store.getState()).error).not.toBe(''));
  expect([dialogQueue.first(), await sent()]).toEqual([undefined, []]);
  // No sync is called from here on: the request comes from the one that was left waiting for the
  // network.
  setOnline(true);
  await waitFor(async () =>
    expect((await sent())[0]?.favorites).toMatchObject([{ objectId: 'ada' }]),
  );
});

test('an answer writes only what is new, and in the time of the member', async () => {
  await save(ada);
  await save(ben);
  await sync();
  const known = (await database()).object('Person', 'ada')!.timestamp;
  const received = getReceived(store.getState());
  await sync();
  // The answer repeated what the device had, so nothing was staged and no list has to load again.
  expect(getReceived(store.getState())).toBe(received);

  // Another device takes one back, and saves a session.
  await keep({ favorites: { ...kept('ada', { gone: true }), ...kept('talk') } });
  await sync();
  // Two favourites change but are written at once, so the count goes up by one.
  expect(getReceived(store.getState())).toBe(received + 1);
  expect(await isSaved('ada')).toBe(false);
  // The answer has no times, so the flag changes while the member's own time stays. A new time
  // would pass for a later change of the member.
  expect((await database()).object('Person', 'ada')!.timestamp).toBe(known);
  await sync();
  const { favorites, deletedFavorites } = (await sent()).at(-1)!;
  expect(deletedFavorites).toEqual([
    { objectId: 'ada', title: 'ada', lastUpdate: Date.parse(known!) },
  ]);
  // The talk was never saved on this device and has no time here. It goes out with 1, earlier than
  // any real change on another device.
  expect(favorites).toMatchObject([{ objectId: 'ben' }, { objectId: 'talk', lastUpdate: 1 }]);
});

test('a check-in leaves the time of a favourite that an earlier version stored', async () => {
  const saved = '2026-12-01T08:00:00.000Z';
  const file = await database();
  file.write(() => file.create('Timeslot', { ...talk, isFavorite: true, timestamp: saved }));
  await store.dispatch(toggleCheckinItem({ item: talk }));
  await sync();
  // One row holds both flags. The favourite must go out with exactly the stored time, and only the
  // check-in with a later one.
  const { favorites, checkins } = (await sent()).at(-1)!;
  expect(favorites).toMatchObject([{ objectId: 'talk', lastUpdate: Date.parse(saved) }]);
  expect(checkins[0].lastUpdate).toBeGreaterThan(Date.parse(saved));
});

test('a note stays when its session is gone, or not there yet', async () => {
  const note = { text: '<p>Ask for the slides</p>', title: 'Currents' };
  // No object has the id `later`, so the note takes its title from the answer. The one for Ada
  // finds its person and gets a kind.
  await keep({ notes: { ...kept('later', note), ...kept('ada', { text: '<p>Ada</p>' }) } });
  await sync();
  expect((await loadNotes()).flatMap(({ data }) => data)).toMatchObject([
    { objectId: 'later', title: 'Currents', content: '<p>Ask for the slides</p>' },
    { objectId: 'ada', contentKind: 'Person' },
  ]);
  const file = await database();
  // The text stays the same, yet the next answer rewrites the note: its kind no longer matches
  // that of the object which has now arrived.
  file.write(() => file.create('Timeslot', { id: 'later', kind: 'Timeslot', name: 'Currents' }));
  await sync();
  expect(file.object('Notes', 'later')).toMatchObject({ contentKind: 'Timeslot' });
});

const lunch = {
  ...{ id: 'lunch', event: EVENT, title: 'Lunch', buddyId: '4712' },
  ...{ start: '2027-03-05T12:00:00', end: '2027-03-05T13:00:00.000Z' },
};

test('meetings go out, come back with their people, and go where another device deletes them', async () => {
  const file = await database();
  file.write(() => file.create('Appointment', lunch));
  await sync();
  const [meeting] = (await demo.state()).meetings as object[];
  // The backend counts in seconds: 20882 days of 86400 and the 43200 up to noon make 1804248000,
  // so the start is read as UTC though it names no zone. The buddy's id goes out as a number and
  // is text again on the device.
  expect(meeting).toMatchObject({
    reference: 'lunch',
    name: 'Lunch',
    buddyId: 4712,
    start: 1804248000,
  });
  expect(file.object('Appointment', 'lunch')).toMatchObject({ pravikId: '1', buddyId: '4712' });

  const dinner = { ...meeting, id: 2, reference: 'dinner', name: 'Dinner' };
  // Lunch is listed as deleted and goes. Dinner is known only to the backend, so it is fetched by
  // its id and stored.
  await demo.has({ meetings: [{ ...meeting, deleted: true }, dinner] });
  await sync();
  expect(file.objects('Appointment').map(({ title }) => title)).toEqual(['Dinner']);
});

test('a meeting that the event has no type for, or without a time, keeps nothing else back', async () => {
  const file = await database();
  file.write(() => {
    file.create('Appointment', lunch);
    // Has neither start nor end, so it is left out of the request while lunch still goes.
    file.create('Appointment', { id: 'some-day', event: EVENT, title: 'Walk' });
  });
  await save();
  await sync();
  expect((await sent())[0].appointments).toMatchObject([{ id: 'lunch' }]);
  file.write(() => file.removeAll('Type'));
  await sync();
  expect(getSync(store.getState())).toEqual({ loading: false, error: '' });
  expect((await sent()).at(-1)).toMatchObject({
    appointments: [],
    favorites: [{ objectId: 'ada' }],
  });
  // What can't be sent stays on the device. The walk was in no request and has no id from the
  // backend, so its absence from an answer doesn't count as removal.
  expect(file.objects('Appointment')).toHaveLength(2);
});

test('a burst of changes takes two requests', async () => {
  await Promise.all([save(ada), save(ben), save(ada), save(ben)]);
  await sync();
  // One request may already be under way when the later saves come; those share a second one. The
  // last request lists both favourites, as it carries the full list and not just the latest
  // change.
  expect((await sent()).length).toBeLessThanOrEqual(2);
  expect((await sent()).at(-1)!.favorites).toHaveLength(2);
});

// `more` is what each kind of login adds to the fields that all three share: a way to
// authenticate, the old token, or nothing.
test.each([
  ['KYV', { authentication: 'oAuthBearer' }],
  ['QERM', { qermToken: 'old' }],
  ['OTHER', {}],
])('an outside login hands its tokens on, %s', (externalPravikLogin, more) => {
  const settings = { externalLoginSettings: { externalPravikLogin } };
  const state = (accessToken: string) =>
    ({ auth: { userData: { accessToken, accessTokenOld: 'old' }, settings } }) as never;
  expect(getOutsideLogin(state(''))).toEqual({});
  // The old token is in the state each time, but `toEqual` allows no further fields, so it may go
  // out only where `more` names it.
  expect(getOutsideLogin(state('new'))).toEqual({
    ...{ externalSyncToken: 'new', externalSyncBrand: externalPravikLogin, mustSync: true },
    ...more,
  });
});
