/*
 * Checks `comingDays` with a fixed clock and a given present, so the result doesn't depend on when
 * the test runs.
 */
import { createEventClock } from '../../app/dates/eventClock';
import type { Timeslot } from '../../content/schemas';
import { comingDays } from './comingDays';

const clock = createEventClock({ timeOffset: 0, storesInstants: false, showsDeviceTime: false });

const session = (id: string, start: string, parent?: string) =>
  ({ id, start, parent }) as unknown as Timeslot;

/**
 * The parent of "early" is not in the list, so it stays; "talk" is dropped because its parent is.
 */
const SESSIONS = [
  session('late', '2027-03-02T14:00:00Z'),
  session('early', '2027-03-02T08:00:00Z', 'the day itself'),
  session('talk', '2027-03-02T08:20:00Z', 'early'),
  session('over', '2027-03-01T08:00:00Z'),
];

// At 20:00 both sessions have begun, yet their day still counts.
test.each([
  ['while the event goes on', '2027-03-02T20:00:00Z', [['early', 'late']]],
  ['afterwards', '2027-03-09T08:00:00Z', [['over'], ['early', 'late']]],
])("a room's sessions by day, each once: %s", (_, now, expected) => {
  const days = comingDays(SESSIONS, clock, Date.parse(now));
  expect(days.map(({ data }) => data.map(({ id }) => id))).toEqual(expected);
});
