import type { MomentInput } from 'moment-timezone';
import { getShareDate } from '../../app/dates/dates';

const HOUR = 60;

/** What the clock shows, as its minutes since 1970. */
function clockMinutes(date: MomentInput): number {
  const time = getShareDate(date);
  return Math.floor(time.valueOf() / 60_000) + time.utcOffset();
}

const hourOf = (minutes: number) => ((Math.floor(minutes / HOUR) % 24) + 24) % 24;

/** Hours count on after midnight: those of the next day begin at 24. */
const addTimes = (first: number, last: number): string[] =>
  Array.from({ length: last - first + 1 }, (_, index) => {
    const hour = first + index;
    return `${hour > 24 ? hour - 24 : hour}:00`;
  });

type Timed = { start: string | null; end: string | null };

export type GridTimes = {
  labels: string[];
  /** The clock at the first label, in minutes. */
  begin: number;
  /** The same, as the stored time in ms: whatever clock is shown. */
  origin: number;
  /** As stored: the end of the last session. */
  latest?: string;
  /** How many sessions are on in the hour that follows each label. */
  counts: number[];
};

function countByHour(sessions: readonly Timed[], hours: number, origin: number): number[] {
  const counts = new Array<number>(hours).fill(0);
  const hourAt = (time: string | null) => (Date.parse(time ?? '') - origin) / 3_600_000;
  for (const { start, end } of sessions)
    for (let hour = Math.floor(hourAt(start)); hour < Math.min(hourAt(end), hours); hour++)
      counts[hour] += 1;
  return counts;
}

/** The hours from the first session to the last. */
export function getTimes(sessions: readonly Timed[]): GridTimes | undefined {
  const starts = sessions.flatMap(({ start }) => start || []).sort();
  const ends = sessions.flatMap(({ end }) => end || []).sort();
  const [earliest] = starts;
  if (!earliest)
    return sessions.length
      ? { labels: addTimes(0, 24), begin: 0, origin: 0, counts: [] }
      : undefined;
  const opening = clockMinutes(earliest);
  const first = hourOf(opening);
  const begin = Math.floor(opening / HOUR) * HOUR;

  const latest = ends.at(-1);
  const isOneDay = latest?.slice(0, 10) === earliest.slice(0, 10);
  const closing = isOneDay ? hourOf(clockMinutes(latest)) + 1 : 24;
  // In device time an evening may lie after midnight.
  const lastStart = first + Math.floor((clockMinutes(starts.at(-1)) - begin) / HOUR);
  const last = Math.max(closing > first ? closing : 24, lastStart < 24 ? 0 : lastStart + 1);
  const labels = addTimes(first, last);
  const origin = Date.parse(earliest) - (opening - begin) * 60_000;
  return { labels, begin, origin, latest, counts: countByHour(sessions, labels.length, origin) };
}

/** How far from the grid's left edge a time lies: each label has it in its middle. */
export const calculateXOffset = (date: MomentInput, { begin }: GridTimes, hourWidth: number) =>
  ((clockMinutes(date) - begin) * hourWidth) / HOUR + hourWidth / 2;
