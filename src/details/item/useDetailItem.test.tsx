import { renderHook } from '@testing-library/react-native';

import { DatabaseManager } from '../../content/DatabaseManager';
import { createTestStore } from '../../root/testing/createTestStore';
import { useDetailItem } from './useDetailItem';

test('what the organiser has removed is gone, not broken', async () => {
  createTestStore();
  const event = 'detail-item-event';
  await DatabaseManager.setEventId(event);
  const database = await DatabaseManager.getInstance();
  database.write(() => {
    database.create('Type', { id: 'session', event });
    database.create('Timeslot', { id: 'tides', kind: 'Timeslot', type: 'session', name: 'Tides' });
    database.create('Timeslot', { id: 'broken', kind: 'Timeslot', type: 'unknown' });
  });
  const read = async (id: string, kind?: string) =>
    (await renderHook(() => useDetailItem({ id, kind }))).result.current;
  expect(await read('tides')).toMatchObject({ item: { name: 'Tides' } });
  expect(await read('broken')).toEqual({ isLoading: false });
  for (const kind of [undefined, 'Timeslot'])
    expect(await read('gone', kind)).toEqual({ isGone: true, isLoading: false });
});
