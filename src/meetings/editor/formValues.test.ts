/*
 * Checks how the form's opening values are made from a meeting, a participant or nothing, and what
 * record they turn back into. Times are tried under different event settings with the device set
 * to New York, since a mix-up of event time and device time shows only where the two differ. The
 * rest covers who counts as invited, which time a new meeting is given and when an invitation lies
 * in the past.
 */
import moment from 'moment-timezone';
import { runInThisContext } from 'node:vm';

import { createEventClock } from '../../app/dates/eventClock';
import { getEventClock } from '../../app/dates/getEventClock';
import { storeTimezoneSettings } from '../../app/uiState';
import { setEventInfo, updateFinished } from '../../content/eventConfigurationState';
import { createTestStore } from '../../root/testing/createTestStore';
import { isInvitationToThePast, openingValues, toRecord } from './formValues';

const EVENT = 'event';

/** Jest gives tests a copy of the environment; the engine follows the real one. */
const environment = runInThisContext('process.env') as NodeJS.ProcessEnv;
/**
 * Kept to be put back after the tests.
 */
const { TZ } = environment;

beforeAll(() => {
  // In July New York is four hours behind UTC, which neither of the event settings below matches.
  environment.TZ = 'America/New_York';
});
afterAll(() => {
  // Assigning undefined to an environment variable would store the text "undefined", so one that
  // was not set has to be deleted.
  if (TZ) environment.TZ = TZ;
  else delete environment.TZ;
});

/**
 * Lasts an hour and a half, so an end replaced by the usual hour after the start would be noticed.
 */
const meeting = { id: 'ap-1', start: '2027-07-01T08:00:00.000Z', end: '2027-07-01T09:30:00.000Z' };

// 08:00 UTC is 10:00 in Paris in summer, 11:00 with an offset of 180 minutes, and 04:00 on the
// device in New York.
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
    const values = openingValues({
      appointment: meeting,
      ownId: 1,
      clock: getEventClock(store.getState()),
    });
    expect(values.start.format('HH:mm')).toBe(time);
    // Another choice meanwhile, as from another device, moves nothing.
    store.dispatch(storeTimezoneSettings({ eventId: EVENT, useLocalTimezone: !isLocal }));
    // The values must carry what is needed to turn them back: a record made with the clock as it
    // is now would be hours off.
    expect(toRecord(values)).toMatchObject(meeting);
  },
);

test('who is invited stays so when their name could not be loaded', () => {
  // The clock is declared further down. That works because this runs with the test, after the
  // whole module has been evaluated.
  const opening = (appointment: object) =>
    toRecord(openingValues({ appointment: { ...meeting, ...appointment }, ownId: 1, clock }));
  expect(opening({ buddyId: '2' })).toMatchObject({ buddyId: '2' });
  // Whoever has no account any more is not invited again.
  expect(opening({ buddyId: '2', participants: [{ id: 1 }] })).toMatchObject({ buddyId: null });
});

/**
 * A fixed clock for the tests that need no store: event time in Paris, whatever the device says.
 */
const clock = createEventClock({
  timezone: 'Europe/Paris',
  timeOffset: 0,
  storesInstants: false,
  showsDeviceTime: false,
});
const firstDay = '2027-05-12T22:00:00.000Z';

// Before the event, its first day is proposed from midnight. While it runs, 08:10 UTC is 10:10 in
// Paris and gives 10:30; 21:40 UTC is 23:40 and gives midnight, so the date has to move on as
// well.
test.each([
  ['before the event', '2027-05-01T08:10:00Z', '2027-05-12 00:00'],
  ['while it runs', '2027-05-12T08:10:00Z', '2027-05-12 10:30'],
  ['late in the evening', '2027-05-12T21:40:00Z', '2027-05-13 00:00'],
])('a new meeting is proposed %s', (_, now, start) => {
  // Has to be set before the opening values are made, as they depend on the current time.
  jest.useFakeTimers({ now: new Date(now) });
  const values = openingValues({ firstDay, ownId: 4711, clock });
  expect(values.start.format('YYYY-MM-DD HH:mm')).toBe(start);
  expect(values.end.diff(values.start, 'minutes')).toBe(60);
  jest.useRealTimers();
});

test('one meets another member, and invites nobody to what is over', () => {
  // The first is the member, so no one is invited. The second has its id as text, which the record
  // must keep.
  const people = [{ id: 4711 }, { id: '4712' }];
  const [alone, both] = people.map((participant) =>
    openingValues({ participant, firstDay, ownId: 4711, clock }),
  );
  expect([alone, both].map((values) => toRecord(values).buddyId)).toEqual([null, '4712']);
  const past = moment.utc('2020-01-01');
  // Without another person a meeting is no invitation, and the second one is still to come. Only
  // the third has both a guest and a start that is over.
  expect([alone, both, { ...both, start: past }].map(isInvitationToThePast)).toEqual([
    ...[false, false, true],
  ]);
});
