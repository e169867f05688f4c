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

type Times = { start: string; end: string };
type Line = { sessions: ProgrammeTimeslot[]; times: Times[] };
type FindLine = (lines: Line[], isBusy: (line: Line) => boolean) => number;

const overlap = (one: Times, other: Times) =>
  one.start === other.start || (one.start < other.end && other.start < one.end);

/** In one line the later of two sessions would cover the other one. */
function spread(sessions: readonly ProgrammeTimeslot[], find: FindLine): ProgrammeTimeslot[][] {
  const lines: Line[] = [];
  for (const session of sessions) {
    // A plain copy: every look at a live object costs.
    const start = session.start ?? '';
    const times = { start, end: session.end ?? start };
    const index = find(lines, (line) => line.times.some((other) => overlap(times, other)));
    const line = (lines[index] ??= { sessions: [], times: [] });
    line.sessions.push(session);
    line.times.push(times);
  }
  return lines.map((line) => line.sessions);
}

const firstFree: FindLine = (lines, isBusy) => {
  const index = lines.findIndex((line) => !isBusy(line));
  return index < 0 ? lines.length : index;
};

const belowAllBusy: FindLine = (lines, isBusy) => lines.findLastIndex(isBusy) + 1;

const rowsOf = ({ name, sessions }: Group): GridRow[] =>
  spread(sessions, firstFree).map((line, index) => ({
    key: `${index} ${name}`,
    ...(index ? { space: SMALL_GAP } : { title: name ?? undefined, space: TITLE }),
    sessions: line,
  }));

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

const getDataNoGrouping = (sessions: readonly ProgrammeTimeslot[]): GridRow[] =>
  spread(sessions, belowAllBusy).map((line, index) => ({
    key: `${index}`,
    space: index ? GAP : 0,
    sessions: line,
  }));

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
