import { runInThisContext } from 'node:vm';

import { storeTimezoneSettings } from '../../app/uiState';
import { setEventInfo, updateFinished } from '../../content/eventConfigurationState';
import { createTestStore } from '../../root/testing/createTestStore';
import { openingValues, toRecord } from './formValues';

const EVENT = 'event';

/** Jest gives tests a copy of the environment; the engine follows the real one. */
const environment = runInThisContext('process.env') as NodeJS.ProcessEnv;
const { TZ } = environment;

beforeAll(() => {
  environment.TZ = 'America/New_York';
});
afterAll(() => {
  if (TZ) environment.TZ = TZ;
  else delete environment.TZ;
});

const meeting = { id: 'ap-1', start: '2027-07-01T08:00:00.000Z', end: '2027-07-01T09:30:00.000Z' };

test.each([
  [{ timezone: 'Europe/Paris' }, false, '10:00'],
  [{ offsetTimezone: 180 }, false, '11:00'],
  [{ timezone: 'Europe/Paris' }, true, '04:00'],
])(
  'in %j, device time %s, 08:00 UTC reads %s and is saved as it was',
  (settings, isLocal, time) => {
    const store = createTestStore();
    store.dispatch(setEventInfo({ id: EVENT, name: 'Dunes' }));
    const config = { settings, tabBarNav: [] };
    store.dispatch(updateFinished({ config, eventId: EVENT, currentRelease: 1 }));
    store.dispatch(storeTimezoneSettings({ eventId: EVENT, useLocalTimezone: isLocal }));
    const values = openingValues({ appointment: meeting, ownId: 1 });
    expect(values.start.format('HH:mm')).toBe(time);
    expect(toRecord(values)).toMatchObject(meeting);
  },
);

test('a new meeting is on the first day of the event, with the other one', () => {
  createTestStore();
  const event = { start: '2027-05-12T22:00:00.000Z', end: '2027-05-14T18:00:00.000Z' };
  const people = [{ id: 4711 }, { id: '4712' }];
  const values = openingValues({ participant: people[1], event, ownId: 4711 });
  expect(values.start.format('YYYY-MM-DD HH:mm')).toBe('2027-05-12 00:00');
  expect(values.end.format('HH:mm')).toBe('01:00');
  expect(toRecord(values).buddyId).toBe('4712');
  expect(openingValues({ participant: people[0], event, ownId: 4711 }).attendee).toBeUndefined();
});
