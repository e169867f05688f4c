/*
 * Splits one day into rows, by place and without grouping, and compares each row's title and the
 * order of its sessions.
 */
import type { ProgrammeTimeslot } from '../../content/queries/programmeQueries';
import { getData } from './gridRows';

const session = (name: string, start: string, end: string, place?: string) =>
  ({
    name,
    start: `2027-03-04T${start}:00.000Z`,
    end: `2027-03-04T${end}:00.000Z`,
    place: place && { name: place },
  }) as unknown as ProgrammeTimeslot;

/**
 * The toast has no end and counts as the moment 12:30, which still falls within lunch.
 */
const DAY = [
  session('registration', '08:00', '18:00', 'Hall'),
  session('opening', '09:00', '09:30', 'Hall'),
  session('poster', '09:00', '10:00', 'Hall'),
  session('tides', '09:30', '10:00', 'Hall'),
  session('lunch', '12:00', '13:00', 'Pier'),
  { ...session('toast', '12:30', '', 'Pier'), end: null },
  session('walk', '19:00', '20:00', 'Hall'),
];

// Tides begins just as the opening ends, which is no overlap. By place it takes the first free
// row, behind the opening; without grouping it goes below the poster, the lowest row that is busy
// then.
test.each([
  [
    'byPlace',
    [
      ['Hall', 'registration, walk'],
      [undefined, 'opening, tides'],
      [undefined, 'poster'],
      ['Pier', 'lunch'],
      [undefined, 'toast'],
    ],
  ],
  [
    'noGrouping',
    [
      [undefined, 'registration, walk'],
      [undefined, 'opening, lunch'],
      [undefined, 'poster, toast'],
      [undefined, 'tides'],
    ],
  ],
])('%s: no session covers another one', (grouping, rows) => {
  const shown = getData(DAY, grouping).map(({ title, sessions }) => [
    title,
    sessions.map(({ name }) => name).join(', '),
  ]);
  expect(shown).toEqual(rows);
});
