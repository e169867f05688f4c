/*
 * Fills a database once with a few objects and runs real searches on it. The tests compare names
 * only: which objects are found, in which order and under which title. They write nothing, so they
 * can share the data and run in any order.
 */
import { DatabaseManager } from '../../content/DatabaseManager';
import { searchData } from './searchData';

const event = 'search-event';

/**
 * The kind of object behind each type's id. Two types share `Person`, and 'odd' points to a kind
 * that does not exist.
 */
const TYPES = { talk: 'Timeslot', member: 'Person', guest: 'Person', page: 'Webpage', odd: 'Nope' };

const OBJECTS = {
  Timeslot: [
    { name: 'Tides at noon', type: 'talk', start: '2027-01-02T12:00:00.000Z' },
    { name: 'Early tides', type: 'talk', start: '2027-01-02T08:00:00.000Z' },
  ],
  Person: [
    { name: 'Ann Marsh', type: 'member', orderingName: 'Marsh', info: 'Reads tides' },
    { name: 'Tides Tidy', type: 'member', orderingName: 'Tidy' },
    { name: 'José Ñandú', type: 'member', params: { searchableText: 'Jose Nandu' } },
    { name: 'Q "quoted" back\\slash $0 100% a_b', type: 'guest' },
  ],
  Webpage: [{ name: 'Getting here', type: 'page', body: '<p>Mind the tides</p>' }],
};

/**
 * 'People' stands here twice, so the finds of two types have to end up under one title. 'none' has
 * no type in the database; neither it nor 'odd' may leave an entry or make the search fail.
 */
const SECTIONS = [
  { title: 'People', typeId: 'member' },
  { title: 'Sessions', typeId: 'talk' },
  { title: 'People', typeId: 'guest' },
  { title: 'Pages', typeId: 'page' },
  { title: 'Odd', typeId: 'odd' },
  { title: 'Missing', typeId: 'none' },
];

beforeAll(async () => {
  await DatabaseManager.setEventId(event);
  const database = await DatabaseManager.getInstance();
  database.write(() => {
    for (const [id, target] of Object.entries(TYPES))
      database.create('Type', { id, event, target });
    // Names serve as ids here, so each object needs its own.
    for (const [kind, objects] of Object.entries(OBJECTS))
      for (const object of objects)
        database.create(kind as 'Person', { id: object.name, event, kind, ...object });
  });
});

/**
 * Joins the names under each title into one string, which checks matches and order together. A
 * title without finds has no entry, hence the undefined in the table below.
 */
async function find(query: string) {
  const { searchResults } = await searchData(query, SECTIONS);
  return Object.fromEntries(
    [...searchResults].map(([title, items]) => [title, items.map(({ name }) => name).join(', ')]),
  );
}

test('names come before other fields, sessions by their start', async () => {
  // Marsh sorts before Tidy, yet Ann Marsh comes second, as only her info has the word. The
  // session at 08:00 comes before the one at 12:00, though it was created later.
  expect(await find(' TIDES ')).toEqual({
    People: 'Tides Tidy, Ann Marsh',
    Sessions: 'Early tides, Tides at noon',
    Pages: 'Getting here',
  });
});

// Words may come in any order, and a lone dot among them does not matter. Quotes, backslashes,
// `%`, `_` and `.*` have to count as plain text, not as a pattern or a piece of a query.
test.each([
  ['tidy . tides', 'Tides Tidy'],
  // One word in the name, the other in the text.
  ['ann tides', undefined],
  ['jose', 'José Ñandú'],
  ['JOSE ñandú', 'José Ñandú'],
  ['"quoted', 'Q "quoted" back\\slash $0 100% a_b'],
  ['$0 \\ % _', 'Q "quoted" back\\slash $0 100% a_b'],
  ['.*', undefined],
  ["' OR 1 = 1 --", undefined],
  [Array.from({ length: 200 }, (_, n) => `word${n}`).join(' '), undefined],
])('looking for "%s" among the people', async (query, expected) => {
  expect((await find(query)).People).toBe(expected);
});
