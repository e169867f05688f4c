import moment from 'moment-timezone';
import { getUtcToSelectedTimezone, isNow } from '../../app/dates/dates';
import { DatabaseManager } from '../DatabaseManager';
import { orElse } from '../databaseFailures';
import { sortBy } from './ordering';
import type { Classifier, EventDatabase, Timeslot } from '../schemas';

/** An entry is null where the event has no classifier with that id. */
export type ProgrammeTimeslot = Timeslot & { classifiers?: (Classifier | null)[] };
export type ProgrammeGroup = Timeslot & { data: ProgrammeTimeslot[] };

export type TimeframeBucket = {
  id: 'night' | 'morning' | 'afternoon' | 'evening';
  name: string;
  start: string;
  /** The first instant after the bucket. */
  end: string;
  data: ProgrammeTimeslot[];
};

/** `start` as "HH:mm". */
type Frame = { name: string; start: string };
export type Frames = Record<TimeframeBucket['id'], Frame>;

/** Both programme reads share it. */
const FAILURE = 'get programme data for root item';

const isClassifiedBy = ({ classifications }: Timeslot, classifierId: string) =>
  classifications.some(({ _id }) => _id === classifierId);

/** The timeslots of one classifier, or all; each gets its classifiers. */
export function withClassifiers(
  database: EventDatabase,
  timeslots: Timeslot[],
  classifierId?: string,
) {
  const kept = classifierId
    ? timeslots.filter((timeslot) => isClassifiedBy(timeslot, classifierId))
    : timeslots;
  return kept.map((timeslot): ProgrammeTimeslot => {
    const ids = timeslot.classifications.map(({ _id }) => _id);
    if (ids.length === 0) return timeslot;
    const classifiers = ids.map((id) => database.object('Classifier', id));
    return Object.assign(timeslot, { classifiers });
  });
}

/** The days of a programme whose days are timeslots of their own. */
export async function getProgrammeRootItems(type: string) {
  const database = await DatabaseManager.getInstance();
  const roots = database.objects('Timeslot', { type }, undefined, ['start']);
  return roots.map(({ id, start }) => ({ id, start }));
}

/** The first instant of each day on which sessions start, in the zone that the user sees. */
export async function getProgrammeDays(schedule: string): Promise<string[]> {
  const database = await DatabaseManager.getInstance();
  const isRoot = ({ parent, start }: Timeslot) => !parent && !!start;
  const roots = database.objects('Timeslot', { schedule }, isRoot, ['start']);
  const days = new Set<string>();
  let nextDay = '';
  for (const { start } of roots) {
    if (start! < nextDay) continue;
    const day = getUtcToSelectedTimezone(start!).startOf('day');
    days.add(day.toISOString());
    nextDay = day.add(1, 'day').toISOString();
  }
  return [...days];
}

/** Other saved sessions that need a registration and start at the same time. */
export async function getProgrammeItemsSameStartTime({
  id,
  start,
}: Pick<Timeslot, 'id' | 'start'>) {
  const database = await DatabaseManager.getInstance();
  return database.objects(
    'Timeslot',
    { start, isFavorite: true },
    (other) => other.id !== id && other.params?.registrationRequired === true,
  );
}

export const getProgrammeDataForRootItem = (
  rootId: string,
  classifierId?: string,
): Promise<ProgrammeGroup[] | null> =>
  orElse(null, FAILURE, async () => {
    const database = await DatabaseManager.getInstance();
    const groups = database.objects('Timeslot', { parent: rootId }, undefined, ['start']);
    return groups.map((group) => {
      const where = { parent: group.id };
      const sessions = database.objects('Timeslot', where, undefined, [
        'start',
        'orderingName',
        'name',
      ]);
      return Object.assign(group, { data: withClassifiers(database, sessions, classifierId) });
    });
  });

/**
 * The frames' hours are read off the clock on the wall: on the days on which clocks change, a day
 * has 23 or 25 hours and still every session has one place.
 */
function emptyBuckets(dayStart: string, frames: Frames): TimeframeBucket[] {
  const day = getUtcToSelectedTimezone(dayStart);
  const at = ({ start }: Frame) => {
    const [hour, minute] = start.split(':').map(Number);
    return day.clone().set({ hour, minute }).toISOString();
  };
  const midnight = day.clone().add(1, 'day').startOf('day').toISOString();
  const ids = ['night', 'morning', 'afternoon', 'evening'] as const;
  const bounds = [day.toISOString(), ...ids.slice(1).map((id) => at(frames[id])), midnight];
  return ids.map((id, index) => ({
    id,
    name: frames[id].name,
    start: bounds[index],
    end: bounds[index + 1],
    data: [],
  }));
}

export const getProgrammeDataForDay = (
  dayStart: string,
  schedule: string,
  frames: Frames,
  classifierId?: string,
): Promise<TimeframeBucket[] | null> =>
  orElse(null, FAILURE, async () => {
    const database = await DatabaseManager.getInstance();
    const buckets = emptyBuckets(dayStart, frames);
    const [first, last] = [buckets[0].start, buckets[3].end];
    const isOfDay = ({ parent, start }: Timeslot) =>
      start !== null && start >= first && start < last && !parent;
    const sessions = database.objects('Timeslot', { schedule }, isOfDay, [
      'start',
      'orderingName',
      'name',
    ]);
    for (const session of withClassifiers(database, sessions, classifierId))
      buckets
        .find(({ start, end }) => session.start! >= start && session.start! < end)
        ?.data.push(session);
    return buckets.filter(({ data }) => data.length > 0);
  });

export type HappeningQuery = {
  typeIds: readonly string[];
  /** Minutes: sessions that start this soon count too. */
  offset?: number | null;
  filterClassifierId?: string | null;
};

export async function loadHappeningEvents({ typeIds, offset, filterClassifierId }: HappeningQuery) {
  const database = await DatabaseManager.getInstance();
  const isHappening = ({ start, end }: Timeslot) => {
    if (!start || !end) return false;
    if (isNow(start, end)) return true;
    return !!offset && isNow(moment.utc(start).subtract(offset, 'minutes').toISOString(), end);
  };
  const happening = [...new Set(typeIds)].flatMap((type) =>
    database.objects(
      'Timeslot',
      { type },
      (timeslot) =>
        (!filterClassifierId || isClassifiedBy(timeslot, filterClassifierId)) &&
        isHappening(timeslot),
    ),
  );
  return sortBy(happening, 'start', 'name');
}
