/*
 * Runs the favourite actions against a database filled with two people and a session, and checks
 * what would be reported to the backend. The tests share that database and depend on their order:
 * the second starts with Ben and the session still favourites and Ada's taken back.
 */
import { store } from '../app/store';
import { DatabaseManager } from '../content/DatabaseManager';
import { createTestStore } from '../root/testing/createTestStore';
import { clearAllPersonalData } from './clearAllPersonalData';
import { toggleFavoriteItem } from './favoriteActions';
import {
  flipCheckinFlag,
  getFavoritesToSync,
  getIsFavoriteItem,
  getMyFavorites,
} from './favorites';

const EVENT = 'favourites-event';

const ada = { id: 'ada', kind: 'Person' };
const ben = { id: 'ben', kind: 'Person' };
const talk = { id: 'talk', kind: 'Timeslot' };

const toggle = (item: typeof ada, forceFlag?: boolean) =>
  store.dispatch(toggleFavoriteItem({ item, forceFlag }));

const idsToSync = async (removed: boolean) =>
  (await getFavoritesToSync(removed)).map(({ objectId }) => objectId);

beforeAll(async () => {
  createTestStore();
  // Selects the event first, because getInstance is called without an id.
  await DatabaseManager.setEventId(EVENT);
  const database = await DatabaseManager.getInstance();
  database.write(() => {
    database.create('Type', {
      id: 'speaker',
      event: EVENT,
      plural: 'Speakers',
      singular: 'Speaker',
    });
    // Has the same plural as the type above but another singular, so that the first test can show
    // both people in one section titled by the plural.
    database.create('Type', { id: 'guest', event: EVENT, plural: 'Speakers', singular: 'Guest' });
    database.create('Person', {
      id: 'ada',
      event: EVENT,
      kind: 'Person',
      name: 'Ada',
      type: 'speaker',
    });
    database.create('Person', {
      id: 'ben',
      event: EVENT,
      kind: 'Person',
      name: 'Ben',
      type: 'guest',
    });
    database.create('Timeslot', {
      id: 'talk',
      event: EVENT,
      kind: 'Timeslot',
      name: 'Tides',
      start: '2027-03-04T08:00:00.000Z',
    });
  });
});

test('a favourite is told to the backend as saved, and as removed once it is taken back', async () => {
  // An id that isn't in the database gives undefined, which differs from the false of a favourite
  // taken back.
  expect(await toggle({ ...ada, id: 'nobody' })).toBeUndefined();
  expect([await toggle(ada), await toggle(ben, true), await toggle(talk)]).toEqual([
    true,
    true,
    true,
  ]);
  expect(await idsToSync(false)).toEqual(['ada', 'ben', 'talk']);
  // The session has a start, so it is expected to be missing here although it is among the
  // favourites to sync.
  const [people, ...others] = await getMyFavorites();
  expect(others).toEqual([]);
  expect(people!.sections.map(({ title, data }) => [title, data.length])).toEqual([
    ['Speakers', 2],
  ]);
  expect(await toggle(ada)).toBe(false);
  // Ada moves from one list to the other and doesn't vanish from both, or the backend would not
  // learn of the removal.
  expect([await idsToSync(false), await idsToSync(true)]).toEqual([['ben', 'talk'], ['ada']]);
});

test('signing out forgets favourites of every state, but not the check-ins', async () => {
  // The session is still a favourite from the first test, so it carries both flags when the data
  // is cleared.
  await flipCheckinFlag(talk);
  await clearAllPersonalData([EVENT]);
  expect([await idsToSync(false), await idsToSync(true)]).toEqual([[], []]);
  expect(await getIsFavoriteItem('ben')).toBe(false);
  const session = (await DatabaseManager.getInstance()).object('Timeslot', talk.id);
  // Clearing writes null to lastUpdate but leaves isCheckin out of what it writes, which is why
  // the check-in survives.
  expect([session?.isCheckin, session?.lastUpdate]).toEqual([true, null]);
});
