/*
 * Checks the helpers that name users, shorten texts, strip HTML, measure appointments and search
 * items. Each is a plain function of its input, so the tests share no state.
 */
import {
  getAppointmentDuration,
  getUserDisplayName,
  searchQueryMatchesData,
  stripWithoutNewlines,
} from './texts';
import { truncate } from './truncate';

it('names users', () => {
  const user = { firstName: 'Ada', lastName: 'Marsh', title: 'Dr.' };
  expect(getUserDisplayName(user)).toBe('Dr. Ada Marsh');
  expect(getUserDisplayName({ ...user, displayName: 'Ada' })).toBe('Ada');
  expect(getUserDisplayName({ lastName: 'Marsh' })).toBe('Marsh');
  expect(getUserDisplayName(undefined)).toBe('');
});

it('cuts only texts that get shorter by it', () => {
  const text = 'abcdefghijklmnopqrstuvwxyz';
  // 20 letters and three dots make 23, so a text of 23 would gain nothing; 24 is the first length
  // that is cut.
  expect(truncate({ input: text.slice(0, 23) })).toBe(text.slice(0, 23));
  expect(truncate({ input: text.slice(0, 24) })).toBe('abcdefghijklmnopqrst...');
  expect(truncate({ input: '🌊'.repeat(24) })).toBe(`${'🌊'.repeat(20)}...`);
});

it.each([
  ['<p>See <a href="https://a.org">the map</a><img src="a.png" alt="a > b"></p>', 'See the map'],
  [
    '<h2>Day  one</h2>\n\n<div>Doors\nopen<br/>at 9 &amp; close</div>',
    'Day one\nDoors open\nat 9 & close',
  ],
  ['<ul><li>One</li> <li>Two</li></ul><script>three()</script>', 'One\nTwo'],
  ['plain', 'plain'],
])('turns %j into text', (html, text) => expect(stripWithoutNewlines(html)).toBe(text));

it.each([
  ['2027-07-05T10:00:00Z', '2027-07-05T11:01:01Z', '1h 2m'],
  [0, 3600, '1h'],
  [0, 2700, '45m'],
  [new Date(0), new Date(30_000), '1m'],
  [5, 5, ''],
])('measures an appointment from %s to %s', (start, end, duration) =>
  expect(getAppointmentDuration({ start, end })).toBe(duration),
);

it('finds the whole query in one field', () => {
  const item = {
    firstName: 'Ada',
    lastName: 'Marsh (Orvane)',
    params: { searchableText: 'Tides' },
  };
  const finds = (query: string) => searchQueryMatchesData(item, query);
  expect(['(marsh)', 'tide', ''].map(finds)).toEqual([true, true, true]);
  // 'ada marsh' spans two fields and no single one holds it; absent fields are searched as empty
  // text, not as "undefined".
  expect(['ada marsh', 'undefined'].map(finds)).toEqual([false, false]);
});
