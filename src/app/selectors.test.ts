/*
 * Checks the society selectors on small states that stateWith builds around the same three tiles.
 * Results must keep their identity while the content is equal, and installed or listed events are
 * matched with the tiles by id. The last test tries the comparison of lists alone.
 */
import type { SocietyGridEntry, SocietyState } from '../society/societyState';
import { isEqualContentArrays } from './deepEqual';
import {
  getInstalledEventIds,
  getSocietyData,
  getSocietyEventData,
  getSocietySettings,
} from './selectors';
import { getEventList, getEventListTags, installedEvents } from '../society/societySelectors';

/**
 * The news tile has no id, so no lookup by event id can find it.
 */
const tiles: SocietyGridEntry[] = [
  { id: 'a', type: 'event', name: 'Congress' },
  { id: 'b', type: 'event', name: 'Workshop' },
  { type: 'announcements', name: 'News' },
];

const stateWith = (society: Partial<SocietyState>, unreadCount = 0) => ({
  society: {
    data: tiles,
    installedEvents: [],
    eventList: [],
    ...society,
  } as unknown as SocietyState,
  feed: { society: { unreadCount } },
});

/**
 * Equal content under new references, which a comparison by identity would take for a change.
 */
const copy = <T>(value: T): T => JSON.parse(JSON.stringify(value));

it('keeps a result while its content stays the same', () => {
  const settings = { colors: { multiAppBar: '#000000' } } as SocietyState['settings'];
  const first = getSocietySettings(stateWith({ settings }));
  expect(getSocietySettings(stateWith({ settings: copy(settings) }))).toBe(first);

  const data = getSocietyData(stateWith({}));
  // A reversed copy counts as equal too, so the earlier array comes back in its earlier order.
  expect(getSocietyData(stateWith({ data: copy(tiles).reverse() }))).toBe(data);
  const renamed = tiles.map((tile) => ({ ...tile, name: `${tile.name}!` }));
  expect(getSocietyData(stateWith({ data: renamed }))).not.toBe(data);
});

it('counts unread news on their tile alone', () => {
  const counts = getSocietyData(stateWith({}, 3)).map(({ unreadCount }) => unreadCount);
  expect(counts).toEqual([undefined, undefined, 3]);
  expect(getSocietyEventData(stateWith({}), 'b')?.name).toBe('Workshop');
  // An empty id gives null without a search; an unknown one gives undefined after it.
  expect(getSocietyEventData(stateWith({}), '')).toBeNull();
  expect(getSocietyEventData(stateWith({}), 'gone')).toBeUndefined();
});

it('lists installed events in their order, without those that left the grid', () => {
  const state = stateWith({
    installedEvents: ['b', 'gone', 'a'].map((id) => ({ id, installationDate: '' })),
  });
  expect(getInstalledEventIds(state)).toEqual(['b', 'gone', 'a']);
  // The order is that of installation, b before a, although the grid has a first.
  expect(installedEvents(state).map(({ id }) => id)).toEqual(['b', 'a']);
});

it('lays the studio’s list over the tiles', () => {
  // Only a has a tile to take a name from; the tile b is not on this list and stays out.
  const state = stateWith({
    eventList: [{ _id: 'a', tags: ['x', 'y'] }, { _id: 'c' }, { _id: 'd', tags: ['y', 'z'] }],
  });
  expect(getEventList(state).map(({ _id, name }) => [_id, name])).toEqual([
    ['a', 'Congress'],
    ['c', undefined],
    ['d', undefined],
  ]);
  // The y of both a and d comes once, and c, which has no tags, adds nothing.
  expect(getEventListTags(state)).toEqual(['x', 'y', 'z']);
});

it('compares lists by content, whatever the order', () => {
  const [a, b] = [{ id: 1, list: [1, { deep: true }] }, { id: 2 }];
  // The second list holds b twice and still counts as equal: neither order nor repetition matters.
  expect(isEqualContentArrays([a, b], [copy(b), copy(a), copy(b)])).toBe(true);
  expect(isEqualContentArrays([a, b], [a])).toBe(false);
  // An object with the keys 0 and 1 is not equal to an array with the same items.
  expect(isEqualContentArrays([a], [{ id: 1, list: { 0: 1, 1: { deep: true } } }])).toBe(false);
});
