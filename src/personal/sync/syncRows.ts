import { CHECKIN_KINDS, FAVORITE_KINDS, type EventDatabase } from '../../content/schemas';
import { timestampOf, type Flag } from '../changeTimes';

// What the backend is told of an event. Of each kind it gets the present state, and apart from it
// what the user has removed.

/** `lastUpdate` is in milliseconds since 1970. */
export type SyncItem = { objectId: string; title: string | null; lastUpdate: number | null };
export type RatingSyncItem = SyncItem & { rate: number | null };

type Stamped = { timestamp: string | null; lastUpdate: number | string | null };

/** `lastUpdate` is stored in steps of two minutes, or as a text. */
function timeOf({ timestamp, lastUpdate }: Stamped): number | null {
  const time = Date.parse(timestamp ?? '') || Number(lastUpdate);
  return time || null;
}

/**
 * What the device has only heard of from the backend has no time of its own. It goes back as older
 * than every change, or it would undo what another device did meanwhile.
 */
const LONG_AGO = 1;

type Flagged = Parameters<typeof timestampOf>[0] & Stamped & { id: string; name: string | null };

function toRow(item: Flagged, flag: Flag): SyncItem {
  const timestamp = timestampOf(item, flag);
  // `lastUpdate` belongs to the last change of either flag.
  const lastUpdate = timestamp === item.timestamp ? item.lastUpdate : null;
  const time = timeOf({ timestamp, lastUpdate });
  return { objectId: item.id, title: item.name, lastUpdate: time ?? LONG_AGO };
}

export const getFavoritesToSync = (database: EventDatabase, removed: boolean): SyncItem[] =>
  FAVORITE_KINDS.flatMap((kind) =>
    database.objects(kind, { isFavorite: !removed }).map((item) => toRow(item, 'isFavorite')),
  );

export const getCheckinToSync = (database: EventDatabase, removed: boolean): SyncItem[] =>
  CHECKIN_KINDS.flatMap((kind) =>
    database.objects(kind, { isCheckin: !removed }).map((item) => toRow(item, 'isCheckin')),
  );

const isoText = (date: Date | null) => date && date.toISOString();

export const getNotesToSync = (database: EventDatabase, removed: boolean) =>
  database
    .objects('Notes', undefined, ({ deleted }) => (deleted === true) === removed)
    .map((note) => ({
      objectId: note.objectId,
      content: note.content,
      text: note.content,
      event: note.event,
      type: note.type,
      contentKind: note.contentKind,
      title: note.title,
      date: isoText(note.date),
      updatedAt: isoText(note.updatedAt),
      deleted: note.deleted,
      timestamp: note.timestamp,
      lastUpdate: timeOf(note) ?? LONG_AGO,
    }));

export type NoteRow = ReturnType<typeof getNotesToSync>[number];

export const getRatingsToSync = (database: EventDatabase, removed: boolean): RatingSyncItem[] =>
  database
    .objects('Rating', undefined, ({ rate, deleted }) =>
      removed ? rate === 0 && deleted === 1 : rate !== 0 && deleted !== 1,
    )
    .map((rating) => ({
      objectId: rating.objectId,
      rate: rating.rate,
      lastUpdate: timeOf(rating),
      title: rating.title,
    }));
