import type { Day, EventClock } from '../../app/dates/eventClock';
import { getEventClock } from '../../app/dates/getEventClock';
import { store } from '../../app/store';
import { DatabaseManager } from '../DatabaseManager';
import { orElse } from '../databaseFailures';
import { sortBy } from '../../platform/objectDatabase/sortBy';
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
  const database = await DatabaseManager.getInstance('Timeslot');
  const roots = database.objects('Timeslot', { type }, undefined, ['start']);
  return roots.map(({ id, start }) => ({ id, start }));
}

/** The days on which sessions start, by the clock that the member reads. */
export async function getProgrammeDays(schedule: string, clock: EventClock): Promise<Day[]> {
  const database = await DatabaseManager.getInstance('Timeslot');
  const isRoot = ({ parent, start }: Timeslot) => !parent && !!start;
  const roots = database.objects('Timeslot', { schedule }, isRoot);
  return [...new Set(roots.map(clock.programmeDayOf))].sort();
}

/** As stored, from the first start to the last end. */
export async function getStartAndEndEventDates() {
  const database = await DatabaseManager.getInstance('Timeslot');
  const timeslots = database.objects('Timeslot');
  const ends = timeslots.flatMap(({ end }) => end ?? []);
  return { start: sortBy(timeslots, 'start')[0]?.start, end: ends.sort().at(-1) };
}

/** Other saved sessions that need a registration and start at the same time. */
export async function getProgrammeItemsSameStartTime(session: Pick<Timeslot, 'id' | 'start'>) {
  const database = await DatabaseManager.getInstance('Timeslot');
  const clock = getEventClock(store.getState());
  return database.objects(
    'Timeslot',
    { isFavorite: true },
    (other) =>
      other.id !== session.id &&
      other.params?.registrationRequired === true &&
      clock.instantOf(other) === clock.instantOf(session),
  );
}

const readGroups = (
  where: Partial<Timeslot>,
  classifierId?: string,
): Promise<ProgrammeGroup[] | null> =>
  orElse(null, FAILURE, async () => {
    const database = await DatabaseManager.getInstance('Timeslot', 'Classifier');
    const order = ['start', 'orderingName', 'name'] as const;
    return database.objects('Timeslot', where, undefined, ['start']).map((group) => {
      const sessions = database.objects('Timeslot', { parent: group.id }, undefined, order);
      return Object.assign(group, { data: withClassifiers(database, sessions, classifierId) });
    });
  });

export const getProgrammeDataForRootItem = (rootId: string, classifierId?: string) =>
  readGroups({ parent: rootId }, classifierId);

/** The same for a day that holds its sessions itself: it is its only part. */
export const getProgrammeDataForWholeDay = (rootId: string, classifierId?: string) =>
  readGroups({ id: rootId }, classifierId);

const MINUTE = 60_000;

/**
 * The frames' hours are read off the clock on the wall: on the days on which clocks change, a day
 * has 23 or 25 hours and still every session has one place.
 */
function emptyBuckets(day: Day, frames: Frames, clock: EventClock): TimeframeBucket[] {
  const at = (minutes: number) =>
    new Date(clock.instantAt(Date.parse(day) + minutes * MINUTE)).toISOString();
  const startOf = ({ start }: Frame) => {
    const [hour, minute] = start.split(':').map(Number);
    return at(hour * 60 + minute);
  };
  const ids = ['night', 'morning', 'afternoon', 'evening'] as const;
  const bounds = [at(0), ...ids.slice(1).map((id) => startOf(frames[id])), at(24 * 60)];
  return ids.map((id, index) => ({
    id,
    name: frames[id].name,
    start: bounds[index],
    end: bounds[index + 1],
    data: [],
  }));
}

type DayQuery = { day: Day; schedule: string; frames: Frames; classifierId?: string };

export const getProgrammeDataForDay = (
  { day, schedule, frames, classifierId }: DayQuery,
  clock: EventClock,
): Promise<TimeframeBucket[] | null> =>
  orElse(null, FAILURE, async () => {
    const database = await DatabaseManager.getInstance('Timeslot', 'Classifier');
    const buckets = emptyBuckets(day, frames, clock);
    const starts = buckets.map((bucket) => clock.instantOf(bucket));
    const end = clock.instantOf(buckets[3], 'end');
    const bucketOf = (session: Timeslot) => {
      const start = clock.instantOf(session);
      return start < end ? buckets[starts.findLastIndex((begin) => begin <= start)] : undefined;
    };
    const isOfDay = (session: Timeslot) => !session.parent && !!bucketOf(session);
    const sessions = database.objects('Timeslot', { schedule }, isOfDay, [
      'start',
      'orderingName',
      'name',
    ]);
    for (const session of withClassifiers(database, sessions, classifierId))
      bucketOf(session)?.data.push(session);
    return buckets.filter(({ data }) => data.length > 0);
  });

export type HappeningQuery = {
  typeIds: readonly string[];
  /** Minutes: sessions that start this soon count too. */
  offset?: number | null;
  filterClassifierId?: string | null;
};

export async function loadHappeningEvents({ typeIds, offset, filterClassifierId }: HappeningQuery) {
  const database = await DatabaseManager.getInstance('Timeslot');
  const clock = getEventClock(store.getState());
  const now = Date.now();
  const isHappening = (timeslot: Timeslot) =>
    clock.instantOf(timeslot) - (offset ?? 0) * MINUTE <= now &&
    now < clock.instantOf(timeslot, 'end');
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
