/*
 * Checks which sessions of a day the filters leave, how they are grouped and in what order. One
 * small day is written to the database and read back through the programme query, so the sections
 * have the shape that the app works with. The tests only read it and can share it. Results are
 * compared as lines of a type's plural name and its session names, which shows the grouping and
 * the order at once.
 */
import { DatabaseManager } from '../../content/DatabaseManager';
import { getProgrammeDataForRootItem } from '../../content/queries/programmeQueries';
import type { EventDatabase } from '../../content/schemas';
import { defaultFilters, PROGRAMME_ITEM, type ProgrammeFilters } from '../programmeFilters';
import type { ProgrammeSection } from '../sections';
import { filterDay } from './filterDay';

const event = 'filter-event';
/**
 * A full hour in UTC, so the order does not depend on the timezone of the machine.
 */
const at = (hour: number) => new Date(Date.UTC(2027, 0, 1, hour)).toISOString();

/**
 * Not in the order of their starts, so the expected results also prove the sorting. The last name
 * is full of characters that a query or a pattern could take for syntax.
 */
const SESSIONS = [
  { id: 'Dunes', start: at(11), classifications: ['sand', 'talk'], isFavorite: true },
  { id: 'Reefs', start: at(10), classifications: ['water', 'talk'], roles: ['Ann'] },
  { id: 'Ports', start: at(12), classifications: ['water'], roles: ['Quay Ltd'] },
  { id: '100% "sea" \\ $0', start: at(13), type: 'lunch', info: 'Fish and words' },
];
/** What a session holds. */
const TALKS = [
  { id: 'Shells', parent: 'Dunes', classifications: ['sand', 'talk'] },
  { id: 'Old Reefs', parent: 'Reefs', isFavorite: true },
];
/**
 * Two types share the plural Sessions, and what belongs to them has to come out as one group.
 */
const TYPES = { session: 'Sessions', lunch: 'Breaks', talk: 'Talks', workshop: 'Sessions' };

let database: EventDatabase;
let sections: readonly ProgrammeSection[];

beforeAll(async () => {
  await DatabaseManager.setEventId(event);
  database = await DatabaseManager.getInstance();
  // Fills in what a test entry leaves out. The rest is spread last and so wins over the defaults,
  // such as the start at 11, which both talks keep.
  const slot = ({ id = '', classifications = [] as string[], roles = [] as string[], ...more }) =>
    database.create('Timeslot', {
      id,
      event,
      kind: 'Timeslot',
      name: id,
      start: at(11),
      isFavorite: false,
      classifications: classifications.map((_id) => ({ _id })),
      roles: roles.map((actor) => ({ actor })),
      ...more,
    });
  database.write(() => {
    for (const [id, plural] of Object.entries(TYPES))
      database.create('Type', { id, event, plural });
    // Three levels: the day holds the morning, the morning holds the sessions, and talks hang
    // below their session by its id.
    slot({ id: 'day' });
    slot({ id: 'morning', parent: 'day' });
    // The session's own fields come last, which lets the lunch replace the common type.
    for (const session of SESSIONS) slot({ type: 'session', parent: 'morning', ...session });
    for (const talk of TALKS) slot({ type: 'talk', ...talk });
    slot({ id: 'Workshop', parent: 'morning', start: at(9), type: 'workshop' });
    // Only the poster's name should lead to Ports; its info is there to show that it does not. The
    // same goes for the info of Ann.
    const poster = { id: 'poster', event, kind: 'Programelement', parent: 'Ports' };
    database.create('Programelement', { ...poster, name: 'Cranes', info: 'harbour' });
    database.create('Person', {
      id: 'Ann',
      event,
      kind: 'Person',
      name: 'Ann Marsh',
      info: 'diver',
    });
    database.create('Institution', {
      id: 'Quay Ltd',
      event,
      kind: 'Institution',
      name: 'Quay Ltd',
    });
  });
  // Read after the write has ended. The section it yields is the morning, the parent of all the
  // sessions.
  sections = (await getProgrammeDataForRootItem('day'))!;
});

/**
 * Starts from the default filters, so each test states only what it changes; another day can stand
 * in for the common one.
 */
function filter(filters: Partial<ProgrammeFilters>, day = sections) {
  const found = filterDay(database, day, { ...defaultFilters.filters, ...filters });
  return Object.entries(found).map(
    ([title, sessions]) => `${title}: ${sessions.map(({ name }) => name).join(', ')}`,
  );
}

/**
 * No classifiers are created for this event, so a bare id stands in. That is enough, as filtering
 * compares ids alone.
 */
const chosen = (...ids: string[]) => ids.map((id) => database.object('Classifier', id) ?? { id });
const classifiers = (ids: string[]) => chosen(...ids) as ProgrammeFilters[string];

// Case, extra spaces and the order of the words do not matter. The words "sea fish" find nothing
// because one is in the name and the other in the info, while "fish words" are both in the info. A
// lone dot holds no word, so nothing is filtered out.
test.each<[string, string[]]>([
  ['reefs', ['Sessions: Reefs', 'Talks: Old Reefs']],
  ['OLD  reefs', ['Sessions: Reefs', 'Talks: Old Reefs']],
  // Of the talk inside, of its speaker, of the company behind it and of its poster.
  ['shells', ['Sessions: Dunes', 'Talks: Shells']],
  ['marsh ann', ['Sessions: Reefs']],
  ['quay', ['Sessions: Ports']],
  ['cranes', ['Sessions: Ports']],
  // Not what is told of them.
  ['diver', []],
  ['harbour', []],
  ['fish words', ['Breaks: 100% "sea" \\ $0']],
  ['sea fish', []],
  ['\\ "sea" 100% $0', ['Breaks: 100% "sea" \\ $0']],
  ['$1', []],
  [
    ' . ',
    [
      'Sessions: Workshop, Reefs, Dunes, Ports',
      'Breaks: 100% "sea" \\ $0',
      'Talks: Old Reefs, Shells',
    ],
  ],
])('sessions with the words "%s"', (searchQuery, expected) => {
  expect(filter({ searchQuery })).toEqual(expected);
});

test('one classifier of each type is needed', () => {
  // Within one type any chosen classifier will do: Dunes has sand, Reefs and Ports have water. Old
  // Reefs has no classifiers and drops out.
  expect(filter({ Topics: classifiers(['sand', 'water']) })).toEqual([
    'Sessions: Reefs, Dunes, Ports',
    'Talks: Shells',
  ]);
  const both = { Topics: classifiers(['sand', 'water']), Formats: classifiers(['talk']) };
  // A second type narrows the result: Ports has water but not talk, so it goes, while Shells has
  // sand and talk.
  expect(filter(both)).toEqual(['Sessions: Reefs, Dunes', 'Talks: Shells']);
  expect(filter({ ...both, searchQuery: 'marsh' })).toEqual(['Sessions: Reefs']);
});

test('what is not saved stays away, whatever it holds', () => {
  const programmeItems = PROGRAMME_ITEM.SAVED;
  // Talks are sought in all sessions of the day, even in those that drop out: Old Reefs is saved
  // and appears although Reefs is not. Shells is not saved, and being held by the saved Dunes does
  // not help it.
  expect(filter({ programmeItems })).toEqual(['Sessions: Dunes', 'Talks: Old Reefs']);
  expect(filter({ programmeItems, searchQuery: 'reefs' })).toEqual(['Talks: Old Reefs']);
});

test('sessions in time frames stand for themselves', () => {
  const data = sections.flatMap((section) => [...section.data]);
  // The frame's id is not the parent of its sessions, which is still the morning. So their talks
  // are not looked up, and Old Reefs stays out although its name fits.
  const frame = { id: 'night' as const, name: 'Night', start: at(0), end: at(6) };
  expect(filter({ searchQuery: 'reefs' }, [{ ...frame, data }])).toEqual(['Sessions: Reefs']);
});
