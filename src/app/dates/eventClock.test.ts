/*
 * Checks that an event's clock finds the same instants however the event stores its times and
 * wherever the device is. Stored times are either the event's wall times, written as if they were
 * UTC, or real instants; each session stands here in both forms, so that one set of expected texts
 * serves both. Tests that depend on the device's zone set `TZ` before they create a clock.
 */
import { runInThisContext } from 'node:vm';

import { createEventClock, type ClockSettings } from './eventClock';

/** Jest gives tests a copy of the environment; the engine follows the real one. */
const environment = runInThisContext('process.env') as NodeJS.ProcessEnv;
const { TZ } = environment;
afterAll(() => {
  // Assigning `undefined` would store the text "undefined", so a variable that wasn't set has to
  // be deleted.
  if (TZ) environment.TZ = TZ;
  else delete environment.TZ;
});

const FORMAT = 'ddd D MMM HH:mm';
const AMSTERDAM = { timezone: 'Europe/Amsterdam', timeOffset: 0 };

/**
 * The given settings come last, so an explicit `timezone: undefined` also replaces Amsterdam.
 */
const clockOf = (settings: Partial<ClockSettings>) =>
  createEventClock({ ...AMSTERDAM, storesInstants: false, showsDeviceTime: false, ...settings });

/** As stored; 10:00 and 11:30 on the event's wall on both sides of a clock change, and the night of it. */
const SESSIONS = [
  [
    ['2027-03-27T10:00:00.000Z', '2027-03-27T11:30:00.000Z'],
    ['2027-03-27T09:00:00.000Z', '2027-03-27T10:30:00.000Z'],
  ],
  [
    ['2027-03-28T10:00:00.000Z', '2027-03-28T11:30:00.000Z'],
    ['2027-03-28T08:00:00.000Z', '2027-03-28T09:30:00.000Z'],
  ],
  [
    ['2027-10-31T01:30:00.000Z', '2027-10-31T04:00:00.000Z'],
    ['2027-10-30T23:30:00.000Z', '2027-10-31T03:00:00.000Z'],
  ],
].map(([wallTimes, instants]) => ({ wallTimes, instants }));

test.each([
  ['Europe/Amsterdam', 'Sat 27 Mar 10:00', 'Sun 28 Mar 10:00', 'Sun 31 Oct 01:30'],
  ['America/New_York', 'Sat 27 Mar 05:00', 'Sun 28 Mar 04:00', 'Sat 30 Oct 19:30'],
  ['Asia/Tokyo', 'Sat 27 Mar 18:00', 'Sun 28 Mar 17:00', 'Sun 31 Oct 08:30'],
  ['Pacific/Auckland', 'Sat 27 Mar 22:00', 'Sun 28 Mar 21:00', 'Sun 31 Oct 12:30'],
])('on a device in %s a time is one instant, however it is stored', (zone, ...onDevice) => {
  environment.TZ = zone;
  const atEvent = ['Sat 27 Mar 10:00', 'Sun 28 Mar 10:00', 'Sun 31 Oct 01:30'];
  for (const storesInstants of [false, true]) {
    for (const showsDeviceTime of [false, true]) {
      const clock = clockOf({ storesInstants, showsDeviceTime });
      const texts = SESSIONS.map(({ wallTimes, instants }) => {
        // Amsterdam is at UTC+1 on 27 March and at UTC+2 a day later, so 10:00 on the wall is
        // first 09:00Z and then 08:00Z.
        const [start, end] = storesInstants ? instants : wallTimes;
        const [realStart, realEnd] = instants.map(Date.parse);
        const session = { kind: 'Timeslot', start, end };
        expect(clock.instantOf(session)).toBe(realStart);
        // In the October night the wall shows 01:30 to 04:00, but an hour is repeated: the session
        // lasts three and a half hours, not two and a half.
        expect(clock.durationOf(session)).toBe(realEnd - realStart);
        // The start belongs to the session, the end doesn't.
        expect(
          [realStart - 1, realStart, realEnd - 1, realEnd].map((now) => clock.isOn(session, now)),
        ).toEqual([false, true, true, false]);
        expect(clock.textAt(realStart, FORMAT)).toBe(clock.textOf(session, FORMAT));
        expect(clock.instantAt(clock.wallTimeAt(realStart))).toBe(realStart);
        // A meeting is the same in every event.
        const meeting = { kind: 'Appointment', start: realStart / 1000 };
        // A meeting's start is an instant in seconds, also in an event that stores wall times.
        expect(clock.textOf(meeting, FORMAT)).toBe(clock.textOf(session, FORMAT));
        return clock.textOf(session, FORMAT);
      });
      expect(texts).toEqual(showsDeviceTime ? onDevice : atEvent);
    }
  }
});

test('an event with wall times keeps the days of its programme, another one shows the device’s', () => {
  environment.TZ = 'Pacific/Auckland';
  const dayOf = (storesInstants: boolean, start: string) => {
    const clock = clockOf({ storesInstants, showsDeviceTime: true });
    return [clock.dayOf({ start }), clock.programmeDayOf({ start })];
  };
  // 13:00 in Amsterdam is 12:00Z, which is 01:00 on the next day in Auckland. The programme's day
  // stays the 2nd only where wall times are stored.
  expect(dayOf(false, '2027-01-02T13:00:00.000Z')).toEqual(['2027-01-03', '2027-01-02']);
  expect(dayOf(true, '2027-01-02T12:00:00.000Z')).toEqual(['2027-01-03', '2027-01-03']);
});

test('a night has one day, and what lasts for longer than a day has its last one, too', () => {
  // The first end comes 5 hours after the start, on another date but within a day; the second
  // comes 68 hours after it.
  const daysUntil = (end: string) =>
    clockOf({}).daysOf({ start: '2027-01-01T21:00:00Z', end }, 'D MMM');
  expect(daysUntil('2027-01-02T02:00:00Z')).toBe('1 Jan');
  expect(daysUntil('2027-01-04T17:00:00Z')).toBe('1 Jan - 4 Jan');
});

test.each([undefined, 'Atlantis/Capital'])(
  'reads a fixed offset when the zone is %s',
  (timezone) => {
    // 330 minutes are 5:30 hours, so 10:00 on the wall is 04:30Z. A zone name that doesn't exist
    // counts as none.
    const clock = clockOf({ timezone, timeOffset: 330 });
    const session = { start: '2027-07-05T10:00:00Z' };
    expect(clock.textOf(session, 'HH:mm')).toBe('10:00');
    expect(clock.instantOf(session)).toBe(Date.parse('2027-07-05T04:30:00Z'));
  },
);

test('what has no time has no text, no day and never runs', () => {
  const clock = clockOf({});
  for (const start of [null, undefined, '', 'soon']) {
    const item = { start, end: null };
    expect([clock.textOf(item, FORMAT), clock.dayOf(item), clock.isOn(item)]).toEqual([
      '',
      '',
      false,
    ]);
    // The duration is 0 and not `NaN`, even for a start that can't be read.
    expect(clock.durationOf(item)).toBe(0);
  }
});
