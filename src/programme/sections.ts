import { getStoredNow, isNow } from '../app/dates/dates';
import type {
  ProgrammeGroup,
  ProgrammeTimeslot,
  TimeframeBucket,
} from '../content/queries/programmeQueries';

/** A part of a day: a time frame, or a timeslot that holds others. */
export type ProgrammeSection = TimeframeBucket | ProgrammeGroup;

/** The section that is on now, else the first one. */
export const getInitialSelectedTimeframeIndex = (sections: readonly ProgrammeSection[]): number =>
  Math.max(
    0,
    sections.findIndex(({ start, end }) => isNow(start, end)),
  );

/** Tells for all sessions whether lists of them show places. */
export const getItemWithPlace = (
  sections: readonly { data: readonly ProgrammeTimeslot[] }[],
): ProgrammeTimeslot | undefined => sections.flatMap(({ data }) => data).find(({ place }) => place);

type Timed = { start?: string | null; end?: string | null };

/**
 * Where a list of sessions opens today: at those that began together and are on now, the most if
 * there are several such groups; else at the next ones. The list is in the order of the starts.
 */
export function getInitialSessionIndex(
  sessions: readonly Timed[],
  now = getStoredNow().toISOString(),
): number {
  const groups = new Map<string, { index: number; count: number; on: number }>();
  sessions.forEach(({ start, end }, index) => {
    const group = groups.get(start ?? '') ?? { index, count: 0, on: 0 };
    groups.set(start ?? '', group);
    group.count += 1;
    if (start && end && start <= now && now < end) group.on += 1;
  });
  // Of a group that is over, only long sessions are left.
  const on = [...groups.values()].filter((group) => group.on > group.count / 2);
  const most = Math.max(...on.map((group) => group.on));
  const next = sessions.findIndex(({ start }) => !!start && start > now);
  return on.findLast((group) => group.on === most)?.index ?? Math.max(0, next);
}
