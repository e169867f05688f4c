import { dayOfWallTime, type Day, type EventClock, type Timed } from '../../app/dates/eventClock';

const MINUTE = 60_000;
const HOUR = 60;

const hourOf = (minutes: number) => ((Math.floor(minutes / HOUR) % 24) + 24) % 24;

export type GridTimes = {
  clock: EventClock;
  /** A label that is the first of another day than the one before it names that day. */
  labels: { hour: string; day?: Day }[];
  /** What the clock shows at the first label, in minutes. */
  begin: number;
  /** The same as an instant: whatever clock is shown. */
  origin: number;
  /** The end of the last session. */
  latest: number;
  /** How many sessions are on in the hour that follows each label. */
  counts: number[];
};

type Hours = Pick<GridTimes, 'clock' | 'origin'> & { count: number };

function countByHour(sessions: readonly Timed[], { clock, origin, count }: Hours): number[] {
  const counts = new Array<number>(count).fill(0);
  const hourAt = (instant: number) => (instant - origin) / (HOUR * MINUTE);
  for (const session of sessions) {
    const end = Math.min(hourAt(clock.instantOf(session, 'end')), count);
    for (let hour = Math.floor(hourAt(clock.instantOf(session))); hour < end; hour++)
      counts[hour] += 1;
  }
  return counts;
}

/** Hours count on after midnight: those of the next day begin at 24. */
function labelsFrom(begin: number, last: number, heading: Day): GridTimes['labels'] {
  let before = heading;
  return Array.from({ length: last - hourOf(begin) + 1 }, (_, index) => {
    const hour = hourOf(begin) + index;
    // "24:00" ends a day.
    const day = dayOfWallTime((begin + index * HOUR - (hour === 24 ? 1 : 0)) * MINUTE);
    const isNew = day !== before;
    before = day;
    return { hour: `${hour > 24 ? hour - 24 : hour}:00`, ...(isNew && { day }) };
  });
}

/** The hours from the first session to the last, for a day that the strip above has named. */
export function getTimes(
  sessions: readonly Timed[],
  clock: EventClock,
  heading: Day,
): GridTimes | undefined {
  if (!sessions.length) return undefined;
  const isKnown = (instant: number) => !Number.isNaN(instant);
  const starts = sessions.map((session) => clock.instantOf(session)).filter(isKnown);
  const ends = sessions.map((session) => clock.instantOf(session, 'end')).filter(isKnown);
  const minutesAt = (instant: number) => Math.floor(clock.wallTimeAt(instant) / MINUTE);

  const earliest = starts.length ? Math.min(...starts) : clock.instantAt(Date.parse(heading));
  const latest = Math.max(earliest, ...ends);
  const opening = minutesAt(earliest);
  const begin = Math.floor(opening / HOUR) * HOUR;
  const isOneDay = ends.length > 0 && clock.dayAt(latest) === clock.dayAt(earliest);
  const closing = isOneDay ? hourOf(minutesAt(latest)) + 1 : 24;
  // In device time an evening may lie after midnight.
  const lastStart = minutesAt(Math.max(earliest, ...starts)) - begin;
  const lastHour = hourOf(opening) + Math.floor(lastStart / HOUR);

  const labels = labelsFrom(begin, lastHour < 24 ? closing : lastHour + 1, heading);
  const origin = earliest - (opening - begin) * MINUTE;
  const counts = countByHour(sessions, { clock, origin, count: labels.length });
  return { clock, labels, begin, origin, latest, counts };
}

/** How far from the grid's left edge an instant lies: each label has it in its middle. */
export const calculateXOffset = (instant: number, times: GridTimes, hourWidth: number) =>
  ((Math.floor(times.clock.wallTimeAt(instant) / MINUTE) - times.begin) * hourWidth) / HOUR +
  hourWidth / 2;
