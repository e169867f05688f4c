/*
 * Pins down which headings and rows come out of `getContactRows`, and in which order, as pending,
 * attending and other contacts are present or absent, and then what a search matches. Rows are
 * flattened to short strings first, a heading marked with `#`, so that a whole list can be
 * compared at once.
 */
import { getContactRows } from './contactRows';
import type { ContactEntry } from './contactsApi';

const people = (...names: string[]): ContactEntry[] =>
  names.map((firstName, index) => ({ id: index, firstName, lastName: 'Byrne', title: 'Dr' }));

const textsOf = (...args: Parameters<typeof getContactRows>) =>
  getContactRows(...args).map((row) =>
    row.type === 'heading' ? `# ${row.title}` : row.entry.firstName,
  );

const A = people('Ada');
const B = people('Bo');
const C = people('Cy');

test.each([
  [
    'all kinds',
    [A, B, C],
    ['# Pending requests', 'Ada', '# Contacts attending Forum', 'Bo', '# Others', 'Cy'],
  ],
  ['requests and one kind', [A, [], C], ['# Pending requests', 'Ada', '# Contacts', 'Cy']],
  ['requests alone', [A, [], []], ['# Pending requests', 'Ada']],
  ['both kinds', [[], B, C], ['# Contacts attending Forum', 'Bo', '# Others', 'Cy']],
  ['one kind', [[], B, []], ['Bo']],
  ['nobody', [[], [], []], []],
])('the list has the headings that it needs: %s', (_, [pending, attending, other], texts) => {
  const data = { pending: pending!, attending: attending!, other: other! };
  expect(textsOf(data, { eventName: 'Forum' })).toEqual(texts);
});

test('a search finds whole names, and what else is known', () => {
  const other = [...people('Ada', 'Bo'), { id: 9, companyName: 'Adair Optics' }];
  const find = (search: string) => textsOf({ pending: [], attending: [], other }, { search });
  // `dr ada b` runs across title, first and last name. `ADA` also reaches a company name, whose
  // entry has no first name and so reads `undefined`. `.*` is taken literally, not as a pattern.
  expect(find('dr ada b')).toEqual(['Ada']);
  expect(find('ADA')).toEqual(['Ada', undefined]);
  expect(find('.*')).toEqual([]);
});
