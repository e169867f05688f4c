/*
 * Runs one small list through each sort choice and compares the names, which shows how ties,
 * capitals and installation order come out.
 */
import { sortEvents, type SortChoice } from './sortEvents';

const INSTALLED = [
  { name: 'alpha', start: '2027-03-01' },
  { name: 'Zeta', start: '2027-05-01' },
  { name: 'beta', start: '2027-03-01' },
];

test.each<[SortChoice, string[]]>([
  ['date', ['Zeta', 'alpha', 'beta']],
  ['name', ['Zeta', 'alpha', 'beta']],
  ['installDate', ['beta', 'Zeta', 'alpha']],
])('by %s', (choice, names) => {
  expect(sortEvents(INSTALLED, choice).map(({ name }) => name)).toEqual(names);
});
