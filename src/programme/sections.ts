import type { EventClock, Timed } from '../app/dates/eventClock';
import type {
  ProgrammeGroup,
  ProgrammeTimeslot,
  TimeframeBucket,
} from '../content/queries/programmeQueries';

/** A part of a day: a time frame, or a timeslot that holds others. */
export type ProgrammeSection = TimeframeBucket | ProgrammeGroup;

/** The section that is on now. On other days the first one that is not nearly empty, as nights are. */
export function getInitialSelectedTimeframeIndex(
  sections: readonly ProgrammeSection[],
  clock: EventClock,
): number {
  const isOn = sections.findIndex((section) => clock.isOn(section));
  if (isOn >= 0) return isOn;
  const most = Math.max(...sections.map(({ data }) => data.length));
  return Math.max(
    0,
    sections.findIndex(({ data }) => data.length >= most / 2),
  );
}

/** Tells for all sessions whether lists of them show places. */
export const getItemWithPlace = (
  sections: readonly { data: readonly ProgrammeTimeslot[] }[],
): ProgrammeTimeslot | undefined => sections.flatMap(({ data }) => data).find(({ place }) => place);

/**
 * Where a list of sessions opens today: at those that began together and are on now, the most if
 * there are several such groups; else at the next ones. The list is in the order of the starts.
 */
export function getInitialSessionIndex(
  sessions: readonly Timed[],
  clock: EventClock,
  now = Date.now(),
): number {
  const starts = sessions.map((session) => clock.instantOf(session));
  const groups = new Map<number, { index: number; count: number; on: number }>();
  sessions.forEach((session, index) => {
    const start = starts[index];
    const group = groups.get(start) ?? { index, count: 0, on: 0 };
    groups.set(start, group);
    group.count += 1;
    if (start <= now && now < clock.instantOf(session, 'end')) group.on += 1;
  });
  // Of a group that is over, only long sessions are left.
  const on = [...groups.values()].filter((group) => group.on > group.count / 2);
  const most = Math.max(...on.map((group) => group.on));
  const next = starts.findIndex((start) => start > now);
  return on.findLast((group) => group.on === most)?.index ?? Math.max(0, next);
}
