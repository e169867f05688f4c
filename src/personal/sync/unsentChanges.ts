import { CHECKIN_KINDS, FAVORITE_KINDS, type EventDatabase } from '../../content/schemas';
import { hasUnsentChange } from '../../meetings/appointmentsToSync';
import { copyOf } from '../../platform/objectDatabase/objectDatabase';
import { markOf } from '../notes';

const OWN_KINDS = ['Notes', 'Rating', 'Appointment'] as const;

type ContentKind = (typeof FAVORITE_KINDS)[number];
type Kind = ContentKind | (typeof OWN_KINDS)[number];

/** A change of the member that the backend has not confirmed yet. */
export type UnsentChange = {
  kind: Kind;
  id: string;
  timestamp: string;
  /** As the database takes it back. Of content only what is the member's. */
  record: Record<string, unknown>;
};

const keyOf = (kind: Kind) => (kind === 'Notes' || kind === 'Rating' ? 'objectId' : 'id');

const toChange = (kind: Kind, record: Record<string, unknown>): UnsentChange => ({
  kind,
  id: record[keyOf(kind)] as string,
  timestamp: record.timestamp as string,
  record,
});

const FLAGS = [
  'id',
  'isFavorite',
  'isCheckin',
  'favoriteTimestamp',
  'checkinTimestamp',
  'timestamp',
  'lastUpdate',
] as const;

function findFlagged(database: EventDatabase, kind: ContentKind): UnsentChange[] {
  // Every kind with a flag has the fields of this one.
  const flagged = kind as 'Timeslot';
  const hasCheckins = CHECKIN_KINDS.some((one) => one === kind);
  const states = [true, false].flatMap((is) => [
    { isFavorite: is },
    ...(hasCheckins ? [{ isCheckin: is }] : []),
  ]);
  const found = states.flatMap((state) => database.objects(flagged, state, hasUnsentChange));
  return Array.from(new Set(found), (item) =>
    toChange(kind, Object.fromEntries(FLAGS.map((field) => [field, item[field] ?? null]))),
  );
}

const findOwn = (database: EventDatabase, kind: (typeof OWN_KINDS)[number]) =>
  database
    .objects(kind as 'Appointment', undefined, hasUnsentChange)
    .map((item) => toChange(kind, copyOf(item)));

/** With `onFailure` it leaves out the kinds that a damaged file no longer gives. */
export function findUnsentChanges(
  database: EventDatabase,
  onFailure?: (error: unknown) => void,
): UnsentChange[] {
  const finds = [
    ...FAVORITE_KINDS.map((kind) => () => findFlagged(database, kind)),
    ...OWN_KINDS.map((kind) => () => findOwn(database, kind)),
  ];
  return finds.flatMap((find) => {
    try {
      return find();
    } catch (error) {
      if (!onFailure) throw error;
      onFailure(error);
      return [];
    }
  });
}

/**
 * The backend has these now. Whatever was changed again since stays to be sent. Meetings are marked
 * with the ids that they got: `noteWhenSent`.
 */
export function markAsSent(database: EventDatabase, changes: UnsentChange[]): void {
  const staged = database.stage();
  const sent = changes.filter(
    ({ kind, id }) => kind !== 'Appointment' && database.object(kind as 'Timeslot', id),
  );
  for (const { kind, id, timestamp, record } of sent) {
    staged.create(kind as 'Timeslot', { [keyOf(kind)]: id, sentTimestamp: timestamp });
    if (kind === 'Notes')
      staged.create(kind, { objectId: id, replaced: [markOf(record.content as string)] });
  }
  if (sent.length) staged.apply();
}

/** Lays back what `findUnsentChanges` has found, but for what was changed later. Answers the rest. */
export function restoreChanges(database: EventDatabase, changes: UnsentChange[]): UnsentChange[] {
  const isWanted = ({ kind, id, timestamp }: UnsentChange) => {
    const held = database.object(kind as 'Timeslot', id);
    // What is content, the organiser may have removed.
    if (!held) return OWN_KINDS.some((one) => one === kind);
    return !(Date.parse(held.timestamp ?? '') > Date.parse(timestamp));
  };
  const restored = changes.filter(isWanted);
  const staged = database.stage();
  for (const { kind, record } of restored) staged.create(kind as 'Timeslot', record);
  staged.apply();
  return restored;
}
