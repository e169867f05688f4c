/*
 * Runs the hook against a real test database and checks its three outcomes: found, found without a
 * known type, and gone.
 */
import { renderHook } from '@testing-library/react-native';

import { DatabaseManager } from '../../content/DatabaseManager';
import { createTestStore } from '../../root/testing/createTestStore';
import { useDetailItem } from './useDetailItem';

test('what the organiser has removed is gone; without its type an object still shows', async () => {
  createTestStore();
  const event = 'detail-item-event';
  // The event is chosen before the instance is requested, so the objects below are written into
  // the database of that event.
  await DatabaseManager.setEventId(event);
  const database = await DatabaseManager.getInstance();
  database.write(() => {
    database.create('Type', { id: 'session', event });
    const session = { kind: 'Timeslot', name: 'Tides' };
    database.create('Timeslot', { ...session, id: 'tides', type: 'session' });
    // No type with this id is created, so the lookup of the type finds nothing.
    database.create('Timeslot', { ...session, id: 'untyped', type: 'unknown' });
  });
  const read = async (id: string, kind?: string) =>
    (await renderHook(() => useDetailItem({ id, kind }))).result.current;
  for (const id of ['tides', 'untyped'])
    expect(await read(id)).toMatchObject({ item: { name: 'Tides' } });
  // An absent object must be recognised with and without a kind. `toEqual` also fails if an item
  // comes along.
  for (const kind of [undefined, 'Timeslot'])
    expect(await read('gone', kind)).toEqual({ isGone: true, isLoading: false });
});
