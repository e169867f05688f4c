/*
 * Runs the personal data of a member through the real store and database: favourites, check-ins,
 * notes, ratings and meetings. Each test writes through the actions or straight into the database,
 * then reads back either the rows meant for the backend or the groups that the lists show. The
 * tests share one event and one set of objects, which is written anew before each of them. The
 * last ones cover signing out and a note that was still being typed when the app ended.
 */
import { renderHook, waitFor } from '@testing-library/react-native';

import { retrieveData, storeData } from '../app/storage/storage';
import { TYPED_NOTE } from '../app/storage/storageKeys';
import { store } from '../app/store';
import { clearAllPersonalData } from '../auth/clearAllPersonalData';
import { DatabaseManager } from '../content/DatabaseManager';
import { INSTALL_EVENT, setEventInfo, updateFinished } from '../content/eventConfigurationState';
import { saveItem } from '../content/queries/queries';
import { createTestStore } from '../root/testing/createTestStore';
import { toggleCheckinItem, toggleFavoriteItem } from './favoriteActions';
import * as noteActions from './noteEditor/noteActions';
import { restoreTypedNote, useTypedNote } from './noteEditor/typedNote';
import { convertItemToNote, deleteNote, saveNote } from './notes';
import { getPersonalSectionItemsCount } from './personalCounts';
import {
  getMyFavorites,
  loadMyCheckinsScreenData,
  loadMyProgrammeScreenData,
  loadNotes,
} from './personalLists';
import { setRating } from './ratings';
import {
  getCheckinToSync,
  getFavoritesToSync,
  getNotesToSync,
  getRatingsToSync,
} from './sync/syncRows';

const EVENT = 'personal-event';

const ada = { id: 'ada', kind: 'Person', name: 'Ada', type: 'speaker' };
const ben = { id: 'ben', kind: 'Person', name: 'Ben', type: 'guest' };
/**
 * One hour lies between these two sessions, but midnight too: 23:30 on the 4th and 00:30 on the
 * 5th. A grouping that shifts their times would put them under other days.
 */
const late = { id: 'late', kind: 'Timeslot', name: 'Tides', start: '2027-03-04T23:30:00.000Z' };
const early = { id: 'early', kind: 'Timeslot', name: 'Dunes', start: '2027-03-05T00:30:00.000Z' };
/**
 * Has no start, so it counts as a favourite and not as a part of the programme.
 */
const open = { id: 'open', kind: 'Timeslot', name: 'Open hall' };
const talk = { id: 'talk', kind: 'Programelement', name: 'Salt', type: 'talk' };

const toggle = (item: { id: string; kind: string }, forceFlag?: boolean) =>
  store.dispatch(toggleFavoriteItem({ item, forceFlag }));
const checkIn = (item: { id: string; kind: string }) => store.dispatch(toggleCheckinItem({ item }));

/**
 * Answers two lists of object ids: first what the backend should store, then what it should
 * remove.
 */
const toSync = async (read: typeof getFavoritesToSync | typeof getNotesToSync) => {
  const database = await DatabaseManager.getInstance();
  return [false, true].map((removed) => read(database, removed).map(({ objectId }) => objectId));
};

/**
 * Shortens each group to its day, as in '2027-03-04', followed by its entries. Meetings and notes
 * carry a title where content objects have a name.
 */
const names = <Item extends { name?: string | null; title?: string | null }>(
  groups: { day: string; data: Item[] }[],
) => groups.map(({ day, data }) => [day.slice(0, 10), ...data.map((one) => one.name ?? one.title)]);

// The event is set before getInstance, which is called without an id here. Emptying the database
// first keeps rows of one test out of the next.
beforeEach(async () => {
  createTestStore();
  store.dispatch(setEventInfo({ id: EVENT }));
  await DatabaseManager.setEventId(EVENT);
  const database = await DatabaseManager.getInstance();
  database.write(() => {
    database.removeAll();
    // Speaker and guest share a plural on purpose: Ada and Ben have different types and still end
    // in one section.
    for (const [id, plural, singular] of [
      ['speaker', 'Speakers', 'Speaker'],
      ['guest', 'Speakers', 'Guest'],
      ['talk', 'Talks', 'Talk'],
    ])
      database.create('Type', { id, event: EVENT, plural, singular });
    for (const person of [ada, ben]) database.create('Person', { event: EVENT, ...person });
    for (const session of [late, early, open]) database.create('Timeslot', session);
    database.create('Programelement', talk);
  });
});

test('favourites are told to the backend as saved, and as removed once they are taken back', async () => {
  // An object that the database doesn't hold can't become a favourite: the answer is undefined,
  // not false.
  expect(await toggle({ ...ada, id: 'nobody' })).toBeUndefined();
  for (const item of [ada, ben, late, open]) expect(await toggle(item)).toBe(true);
  // Ben is a favourite already. A plain toggle would take him back; the forced flag leaves him in.
  expect(await toggle(ben, true)).toBe(true);
  expect(await toSync(getFavoritesToSync)).toEqual([['ada', 'ben', 'late', 'open'], []]);
  expect(await toggle(ada)).toBe(false);
  expect(await toSync(getFavoritesToSync)).toEqual([['ben', 'late', 'open'], ['ada']]);

  const database = await DatabaseManager.getInstance();
  const [row] = getFavoritesToSync(database, true);
  const stored = database.object('Person', 'ada')!;
  // The time comes from the person's own object, with its text turned into milliseconds.
  expect(row).toEqual({ objectId: 'ada', title: 'Ada', lastUpdate: Date.parse(stored.timestamp!) });
});

test('favourites stand under their kind and the name of their types', async () => {
  for (const item of [open, ben, ada, late]) await toggle(item);
  const groups = (await getMyFavorites()).map(({ title, sections }) => [
    title,
    ...sections.map((section) => [section.title, ...section.data.map(({ name }) => name)]),
  ]);
  // Tides has a start and belongs to the programme, so it isn't here. The hall has no type, which
  // leaves its section without a title. Ada comes before Ben although he was added first.
  expect(groups).toEqual([
    ['Person', ['Speakers', 'Ada', 'Ben']],
    ['Timeslot', ['', 'Open hall']],
  ]);
});

test('the programme has sessions and meetings of each day, without a connection too', async () => {
  for (const item of [early, late, open]) await toggle(item);
  // Months count from 0, so this is 09:00 UTC on 5 March, as a text of seconds: a meeting may give
  // its time this way instead of as an ISO date.
  const seconds = String(Date.UTC(2027, 2, 5, 9) / 1000);
  await saveItem('Appointment', { id: 'm1', title: 'Lunch', start: seconds, end: seconds });
  // A deleted meeting stays in the database, but must neither be listed nor counted.
  await saveItem('Appointment', { id: 'm2', title: 'Off', start: seconds, deleted: true });
  expect(names((await loadMyProgrammeScreenData()).data)).toEqual([
    ['2027-03-04', 'Tides'],
    ['2027-03-05', 'Dunes', 'Lunch'],
  ]);
  // The one favourite is the open hall; the 3 programme items are Tides, Dunes and Lunch.
  const counts = { myFavoritesNumber: 1, myNotesNumber: 0, myCheckinsNumber: 0 };
  expect(await getPersonalSectionItemsCount()).toEqual({ ...counts, myProgrammeItemsNumber: 3 });
});

test('a meeting stands among the sessions as the clocks of the event show it', async () => {
  const config = { settings: { timezone: 'Asia/Tokyo' }, strings: {}, tabBarNav: [] };
  store.dispatch(updateFinished({ config, eventId: EVENT, currentRelease: 1 }));
  for (const item of [early, late]) await toggle(item);
  // At 00:15 in Tokyo.
  await saveItem('Appointment', {
    ...{ id: 'm1', kind: 'Appointment', title: 'Tea', start: '2027-03-04T15:15:00.000Z' },
  });
  // Tokyo is nine hours ahead, so 15:15 UTC on the 4th becomes 00:15 on the 5th, before Dunes at
  // 00:30. The sessions keep the day and hour that their start spells out: shifted as well, Tides
  // would move to the 5th.
  expect(names((await loadMyProgrammeScreenData()).data)).toEqual([
    ['2027-03-04', 'Tides'],
    ['2027-03-05', 'Tea', 'Dunes'],
  ]);
});

test('a check-in without a time stands under today', async () => {
  for (const item of [talk, early]) await checkIn(item);
  // The moment passed in stands for now, which puts Salt under the 4th whenever the test runs.
  expect(names((await loadMyCheckinsScreenData(Date.parse('2027-03-04T10:00Z'))).data)).toEqual([
    ['2027-03-04', 'Salt'],
    ['2027-03-05', 'Dunes'],
  ]);
  // A second toggle takes the check-in back, and it moves to the list of removals.
  await checkIn(early);
  expect(await toSync(getCheckinToSync)).toEqual([['talk'], ['early']]);
});

test('a note is kept with its object, deleted for the backend, and written again', async () => {
  // Talks and sessions may not say to which event they belong.
  await saveNote(convertItemToNote(talk, '<p>Ask</p>', true));
  // 'soon' can't be parsed as a date, so the note is stored without one instead of failing.
  await saveNote(convertItemToNote({ ...ada, start: 'soon' }, '<p>Hello</p>', true));
  const groups = async () =>
    (await loadNotes()).map(({ title, type, data }) => [title, type, ...data.map((n) => n.title)]);
  expect(await groups()).toEqual([
    ['Talks', 'Talk', 'Salt'],
    ['Speakers', 'Speaker', 'Ada'],
  ]);
  const database = await DatabaseManager.getInstance();
  const [row] = getNotesToSync(database, false);
  // The talk names no event; convertItemToNote has filled in the current one.
  expect(row).toMatchObject({ objectId: 'talk', event: EVENT, text: '<p>Ask</p>' });
  // A note the user has just written has one time in three places: updatedAt, timestamp and, in
  // milliseconds, lastUpdate.
  expect([row.updatedAt, row.lastUpdate]).toEqual([row.timestamp, Date.parse(row.timestamp!)]);

  // Soft: the note leaves the list but remains as a removal for the backend.
  await deleteNote(talk);
  expect(await groups()).toEqual([['Speakers', 'Speaker', 'Ada']]);
  expect(await toSync(getNotesToSync)).toEqual([['ada'], ['talk']]);
  const [deleted] = getNotesToSync(database, true);
  // Written over the deleted record. Without a kind, contentKind is left out of the new note, so
  // the stored 'Programelement' survives.
  await saveNote(convertItemToNote({ ...deleted, kind: undefined }, '<p>Again</p>'));
  expect(getNotesToSync(database, false)[0]).toMatchObject({
    ...{ objectId: 'talk', text: '<p>Again</p>', title: 'Salt', contentKind: 'Programelement' },
  });

  // A hard deletion removes the record itself, so the soft one after it finds nothing and throws.
  await deleteNote(ada, true);
  await expect(deleteNote(ada)).rejects.toThrow();
  // Who deletes a note that was never saved is not told of a failure.
  await noteActions.deleteNote(ada);
  // Nor does an empty text make a note.
  await noteActions.saveNote(ben, '');
  expect(await toSync(getNotesToSync)).toEqual([['talk'], []]);
  // Emptying a note that exists deletes it, so the talk changes from the first list to the second.
  await noteActions.saveNote(talk, '');
  expect(await toSync(getNotesToSync)).toEqual([[], ['talk']]);
});

test('a rating of 0 takes the rating back', async () => {
  await setRating({ objectId: 'talk', rate: 4, title: 'Salt', lastUpdate: '1804153200001' });
  await setRating({ objectId: 'late', rate: 0 });
  const database = await DatabaseManager.getInstance();
  expect(getRatingsToSync(database, false)).toEqual([
    { objectId: 'talk', rate: 4, title: 'Salt', lastUpdate: 1804153200001 },
  ]);
  // Even an object that was never rated gets a row to remove, with null for what wasn't given.
  expect(getRatingsToSync(database, true)).toEqual([
    { objectId: 'late', rate: 0, title: null, lastUpdate: null },
  ]);
});

test('signing out leaves nothing for the next one', async () => {
  await toggle(ada);
  // Toggled twice, so that a removal is waiting too, not just a favourite. The second check-in of
  // early does the same.
  await toggle(late);
  await toggle(late);
  for (const item of [talk, early, early]) await checkIn(item);
  await saveNote(convertItemToNote(ada, '<p>Hello</p>'));
  await deleteNote(ada);
  await setRating({ objectId: 'talk', rate: 0 });
  await saveItem('Appointment', { id: 'm1', title: 'Lunch' });
  // The app had ended while this was written, and could not read the event at its next start.
  await storeData(TYPED_NOTE, JSON.stringify(convertItemToNote(ben, '<p>Half a</p>')));
  // restoreTypedNote ignores events that aren't installed; without this the typed note would be
  // passed over even if signing out had left it there.
  store.dispatch(INSTALL_EVENT.SUCCESS({ eventId: EVENT }));
  // An event without any data here must not keep the next one from being cleared.
  await clearAllPersonalData(['never-installed', EVENT]);
  await store.dispatch(restoreTypedNote());
  const reads = [getFavoritesToSync, getCheckinToSync, getNotesToSync, getRatingsToSync];
  const database = await DatabaseManager.getInstance();
  const rows = reads.flatMap((read) => [...read(database, false), ...read(database, true)]);
  expect(rows).toEqual([]);
  expect(database.objects('Appointment')).toEqual([]);
  // The talk itself is content and stays; what goes is the time its check-in had left on it.
  expect(database.object('Programelement', 'talk')!.timestamp).toBeNull();
});

// Each row gives the text found in the database after the restart, how many milliseconds newer
// than the typed note it is, and the text expected after restoring.
test.each([
  ['that a sync has brought', '<p>Boats</p>', 0, '<p>Tides and nets</p><p>Boats</p>'],
  ['of a later change', '<p>Boats</p>', 1000, '<p>Tides and nets</p><p>Boats</p>'],
  ['that it began with only once', '<p>Tides</p>', 0, '<p>Tides and nets</p>'],
])('a half-written note that outlives the app keeps the text %s', async (_, held, ms, restored) => {
  store.dispatch(INSTALL_EVENT.SUCCESS({ eventId: EVENT }));
  await saveNote(convertItemToNote(ben, '<p>Tides</p>', true));
  const typed = convertItemToNote(ben, '<p>Tides and nets</p>', true);
  // Stays mounted, as when the app is ended: unmounting would count as closing the editor and
  // forget the typed text.
  await renderHook(() => useTypedNote(async () => typed));
  await waitFor(async () => expect(await retrieveData(TYPED_NOTE)).toBeTruthy());
  const timestamp = new Date(Date.parse(typed.timestamp!) + ms).toISOString();
  // Goes past saveNote, so no mark of a replaced text is added. The typed note knows the mark of
  // '<p>Tides</p>' alone: '<p>Boats</p>' is therefore foreign and gets joined, while
  // '<p>Tides</p>' is what it began with and adds nothing.
  await saveItem('Notes', { objectId: ben.id, content: held, timestamp });
  await store.dispatch(restoreTypedNote());
  const database = await DatabaseManager.getInstance();
  expect(database.object('Notes', ben.id)!.content).toBe(restored);
});
