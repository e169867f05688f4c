/*
 * Covers two cases: an unused event database is closed and later reopened with its data, and an
 * event is left in the middle of a read. `Date.now` is mocked, so idle time passes without
 * waiting.
 */
import { crash } from '../platform/services/crash';
import { createTestStore } from '../root/testing/createTestStore';
import { DatabaseManager } from './DatabaseManager';
import { enterEvent, leaveEvent } from './openEvent';
import { getObjects } from './queries/queries';

const SIX_MINUTES = 6 * 60_000;

test('an event that nobody is in gives its memory back, and is complete when it opens again', async () => {
  const now = jest.spyOn(Date, 'now');
  const start = Date.now();
  await DatabaseManager.setEventId('left');
  const left = await DatabaseManager.getInstance();
  left.create('Feed', { relatedId: 'left', data: '[]' });
  const feed = left.object('Feed', 'left');

  now.mockReturnValue(start + SIX_MINUTES);
  await DatabaseManager.setEventId('next');
  const isOpen = () => left.object('Feed', 'left') !== null;
  expect(isOpen()).toBe(true); // It was just left: a sync may still write into it.

  // Leaving set the last use of `left` to minute 6; at minute 12 it has been idle for 6, more than
  // the 5 that `DatabaseManager` allows.
  now.mockReturnValue(start + 2 * SIX_MINUTES);
  await DatabaseManager.setEventId('last');
  expect(isOpen).toThrow('closed');
  // An object fetched before the closing can still be read.
  expect(feed?.data).toBe('[]');

  await DatabaseManager.setEventId('left');
  const again = await DatabaseManager.getInstance();
  expect(again.object('Feed', 'left')?.data).toBe('[]');
});

test('who leaves an event while it is read leaves no fault behind', async () => {
  const report = jest.spyOn(crash, 'capture');
  const store = createTestStore();
  store.dispatch(enterEvent({ id: 'left', name: 'Dunes' }));
  // A kind forced past the type check fails and is reported once, which proves the spy works; the
  // count must then stay at one.
  expect(await getObjects('Sessions' as 'Timeslot')).toEqual([]);
  expect(report).toHaveBeenCalledTimes(1);
  const reading = getObjects('Timeslot');
  store.dispatch(leaveEvent());
  expect(await reading).toEqual([]);
  expect(await getObjects('Timeslot')).toEqual([]);
  expect(report).toHaveBeenCalledTimes(1);
});
