import { sortBy } from '../../platform/objectDatabase/sortBy';
import type { ProgrammeTimeslot } from '../../content/queries/programmeQueries';

export type GridRow = {
  key: string;
  /** Missing on a row that goes on with the one above it, and where rows have no names. */
  title?: string;
  /** Height of its title, or of the gap above it. */
  space: number;
  sessions: ProgrammeTimeslot[];
};

const TITLE = 24;
const GAP = 8;
const SMALL_GAP = 4;

type Named = { name?: string | null; orderingName?: string | null };
type Group = Named & { sessions: ProgrammeTimeslot[] };
type FindName = (session: ProgrammeTimeslot) => Named | null | undefined;

/** Of sessions that start together, the next would cover the one before: it goes one row down. */
function rowsOf({ name, sessions }: Group): GridRow[] {
  const rows: GridRow[] = [];
  const sameStart = new Map<string | null, number>();
  for (const session of sessions) {
    const { start } = session;
    const index = sameStart.get(start) ?? 0;
    sameStart.set(start, index + 1);
    rows[index] ??= { key: `${index} ${name}`, space: SMALL_GAP, sessions: [] };
    rows[index].sessions.push(session);
  }
  Object.assign(rows[0], { title: name, space: TITLE });
  return rows;
}

/** A row for each name, in their order; at the end one for the sessions without a name. */
function groupByName(sessions: readonly ProgrammeTimeslot[], find: FindName, noName: string) {
  const groups = new Map<string | undefined, Group>();
  for (const session of sessions) {
    const found = find(session);
    const name = found?.name || undefined;
    const group = groups.get(name) ?? { name, orderingName: found?.orderingName, sessions: [] };
    groups.set(name, group);
    group.sessions.push(session);
  }
  const others = groups.get(undefined);
  groups.delete(undefined);
  const sorted = sortBy([...groups.values()], 'orderingName', 'name');
  return [...sorted, ...(others ? [{ ...others, name: noName }] : [])].flatMap(rowsOf);
}

const getDataGroupedByPlace = (sessions: readonly ProgrammeTimeslot[]) =>
  groupByName(sessions, ({ place }) => place, 'No specified location');

const getDataGroupedByClassifiers = (
  sessions: readonly ProgrammeTimeslot[],
  classifierType?: string | null,
) =>
  groupByName(
    sessions,
    ({ classifiers }) => classifiers?.find((classifier) => classifier?.type === classifierType),
    'Not classified',
  );

/** Each session goes below all that are on when it starts. */
function getDataNoGrouping(sessions: readonly ProgrammeTimeslot[]): GridRow[] {
  const rows: GridRow[] = [];
  /** Plain copies: every look at a live object costs. */
  const times: { start: string; end: string }[][] = [];
  for (const session of sessions) {
    const start = session.start ?? '';
    const isOn = (other: { start: string; end: string }) =>
      other.start === start || (other.start < start && start < other.end);
    const index = times.findLastIndex((row) => row.some(isOn)) + 1;
    rows[index] ??= { key: `${index}`, space: index ? GAP : 0, sessions: [] };
    times[index] ??= [];
    rows[index].sessions.push(session);
    times[index].push({ start, end: session.end ?? '' });
  }
  return rows;
}

/** The rows of the grid: by place, unless the page asks for another grouping. */
export function getData(
  sessions: readonly ProgrammeTimeslot[],
  groupingOption?: string | null,
  groupingValue?: string | null,
): GridRow[] {
  if (groupingOption === 'noGrouping') return getDataNoGrouping(sessions);
  return groupingOption === 'byClassifier'
    ? getDataGroupedByClassifiers(sessions, groupingValue)
    : getDataGroupedByPlace(sessions);
}
