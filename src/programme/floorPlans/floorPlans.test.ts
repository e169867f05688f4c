/*
 * Tests the pure helpers behind the floor plans: search over all floors, the choice kept for each
 * floor, and the sessions of one day. The builders fill a few fields and cast to the full types,
 * so a helper that begins to read another field finds undefined here.
 */
import { createEventClock } from '../../app/dates/eventClock';
import type { FloorPlanData, FloorPlanPlace } from '../../content/queries/places';
import type { Timeslot } from '../../content/schemas';
import { findLocations } from './findLocations';
import { selectPlace } from './selectPlace';
import { todaysSessions } from './todaysSessions';

/**
 * The id is the name too, so that expected results can be read as names.
 */
const place = (id: string, orderingName: string | null, type = 'room', searchable = true) =>
  ({ id, name: id, orderingName, type: { id: type }, searchable }) as FloorPlanPlace;

const floor = (id: string, ...places: FloorPlanPlace[]) => ({ id, places }) as FloorPlanData;

const [hall, bar] = [place('Main Hall', '10'), place('Ébène bar', '', 'facility')];
/**
 * The cellar has the lowest order but cannot be searched for; it would lead the first list if the
 * filter let it through.
 */
const floors = [
  floor('ground', hall, place('Atrium', null), place('Cellar hall', '01', 'hidden', false)),
  floor('first', bar, place('HALL B', '02')),
];

// Expected names are in order: 02 before 10, then those without an order by name. Letter case does
// not matter, and `.*` is looked for as it stands, not as a pattern.
test.each<[string, Parameters<typeof findLocations>[1], string[]]>([
  ['all that can be searched for', {}, ['HALL B', 'Main Hall', 'Atrium', 'Ébène bar']],
  ['a part of the name', { text: 'hall' }, ['HALL B', 'Main Hall']],
  ['one kind', { typeId: 'facility' }, ['Ébène bar']],
  ['signs that search texts know', { text: '.*' }, []],
])('finds places by %s', (_, wanted, names) => {
  expect(findLocations(floors, wanted).map(({ name }) => name)).toEqual(names);
});

test('each floor keeps its place', () => {
  // The inner call chooses on the ground floor, the outer one then moves to the first floor and
  // must leave the ground floor's choice alone.
  const both = selectPlace(floors, selectPlace(floors, { floor: 0, places: {} }, hall), bar);
  expect(both).toEqual({ floor: 1, places: { ground: hall, first: bar } });
  // Without a place the floor in view stays and its entry becomes undefined, which `toEqual`
  // treats like a missing key.
  expect(selectPlace(floors, both)).toEqual({ floor: 1, places: { ground: hall } });
});

test('a room tells what begins on the day of now, in its order', () => {
  const session = (start: string | null, name: string, orderingName: string | null = null) =>
    ({ start, name, orderingName }) as Timeslot;
  const noon = '2027-03-04T12:00:00.000Z';
  const sessions = [
    session(noon, 'b'),
    session(noon, 'a'),
    session(noon, 'c', '1'),
    session('2027-03-04T00:00:00.000Z', 'first'),
    session('2027-03-03T22:30:00.000Z', 'yesterday'),
    session(null, 'never'),
  ];
  const clock = createEventClock({
    timeOffset: 0,
    storesInstants: false,
    showsDeviceTime: false,
  });
  // One second before midnight the whole day still counts: a start at 00:00 is in, 22:30 of the
  // evening before is out, and so is a session without a start.
  const today = todaysSessions(sessions, clock, Date.parse('2027-03-04T23:59:59Z'));
  // Start comes first, then the order, then the name: of the three at noon, c leads by its order,
  // and a goes before b.
  expect(today.map(({ name }) => name)).toEqual(['first', 'c', 'a', 'b']);
});
