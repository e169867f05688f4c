/*
 * Checks the width of each box in a row and the free room beside it, with hours that getTimes
 * derives from the same sessions.
 */
import { createEventClock } from '../../app/dates/eventClock';
import type { ProgrammeTimeslot } from '../../content/queries/programmeQueries';
import { boxPlaces } from './boxPlaces';
import { getTimes } from './gridTimes';

const at = (start: string, end?: string) =>
  ({
    start: `2027-01-02T${start}:00Z`,
    end: end && `2027-01-02T${end}:00Z`,
  }) as ProgrammeTimeslot;

test('a session that is too short for its title has the room up to the next one', () => {
  const clock = createEventClock({ timeOffset: 0, storesInstants: false, showsDeviceTime: false });
  const sessions = [at('09:00'), at('10:00', '10:15'), at('10:15', '11:00')];
  const times = getTimes(sessions, clock, '2027-01-02')!;
  // A minute is one point wide here. The boxes begin at 32, 92 and 107, so the room beside them is
  // 92 - 32 - 10 = 50, then 0, then 240 - 107 - 45 = 88.
  const size = { hourWidth: 60, width: 240, rowHeight: 70, inSight: 240 };
  const places = boxPlaces(sessions, times, size).map(({ width, beside }) => [width, beside]);
  expect(places).toEqual([
    [10, 50],
    [15, 0],
    [45, 88],
  ]);
});
