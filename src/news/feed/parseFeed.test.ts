/*
 * Checks how parseFeed merges the server's list with the device's: which messages stay, in what
 * order, and where the read state comes from.
 */
import { deepEqual } from '../../app/deepEqual';
import type { Announcement } from './feedState';
import { parseFeed } from './parseFeed';

const message = (_id: string, day: number, more: Partial<Announcement> = {}): Announcement => ({
  _id,
  subject: _id,
  body: '',
  date: `2027-03-0${day}T08:00:00.000Z`,
  ...more,
});

test('fresh news keep what was read here; pinned ones lead, old copies and expired ones go', () => {
  const fresh = [
    message('targeted', 1, { subject: 'old copy' }),
    message('new', 4, { read: true }),
    message('expired', 5, { expired: true }),
    message('pinned', 2, { pinned: true }),
    message('targeted', 1),
  ];
  // Only this list decides on the read state: "pinned" becomes read, while "new" stays unread
  // although the server says otherwise. "gone" is missing from the fresh list and is dropped.
  const cached = [message('new', 4), message('pinned', 2, { read: true }), message('gone', 3)];
  const list = parseFeed(fresh, cached);
  expect(list.map(({ subject, read }) => [subject, read])).toEqual([
    ['pinned', true],
    ['new', false],
    ['targeted', false],
  ]);
});

test('the same news are the same list as the one on the device: nothing is drawn again', () => {
  const fresh = [message('one', 2), message('other', 1)];
  // The round trip through JSON stands for storing, as cacheNews keeps the list as text.
  const cached = JSON.parse(JSON.stringify(parseFeed(fresh, [])));
  expect(deepEqual(parseFeed(fresh, cached), cached)).toBe(true);
});
