import { findById } from '../../content/queries/queries';
import {
  CHECKIN_KINDS,
  FAVORITE_KINDS,
  type EVENT_SCHEMAS,
  type EventDatabase,
} from '../../content/schemas';
import { hasUnsentChange } from '../../meetings/appointmentsToSync';
import type { Staged } from '../../platform/objectDatabase/objectDatabase';
import type { CheckinKind } from '../checkins';
import type { Favorite } from '../favorites';
import type { Flag } from '../changeTimes';
import { convertItemToNote, isWritten, joinWithOther } from '../notes';
import { ratingOf } from '../ratings';
import type { SyncAllResponse, SyncChange, SyncedRating } from './personalApi';

// The answer has no times. What it brings keeps the time that the device knew: with a new one it
// would pass for a change of the member, later than a real one on another device.

type Answered = {
  database: EventDatabase;
  eventId: string;
  /** When the device read what it sent. Later changes stay, and go out with the next sync. */
  readAt: number;
  staged: Staged<typeof EVENT_SCHEMAS>;
};

export const listOf = <T>(list: T[] | null | undefined): T[] => (Array.isArray(list) ? list : []);

/** What was not sent the backend can't know yet, however long ago the member made it. */
export const isChangedSince = (
  item: { timestamp: string | null; sentTimestamp: string | null } | null,
  readAt: number,
): boolean => !!item && (hasUnsentChange(item) || Date.parse(item.timestamp ?? '') >= readAt);

/** The changes in this event, each with its object's id. */
export const changesOf = (changes: SyncChange[] | undefined, eventId: string) =>
  listOf(changes).flatMap(({ ExternalObject, action, text }) =>
    ExternalObject?.Event?.reference === eventId
      ? [
          {
            id: ExternalObject.reference,
            name: ExternalObject.title,
            isSet: action === 'Add',
            text: text ?? '',
          },
        ]
      : [],
  );

function findFlagged(database: EventDatabase, kinds: readonly string[], id: string) {
  for (const kind of kinds) {
    const item = database.object(kind as CheckinKind, id);
    if (item) return { kind: kind as CheckinKind, item };
  }
  return undefined;
}

/** Answers the objects whose flag changes. */
function applyFlags(
  { database, eventId, readAt, staged }: Answered,
  flag: Flag,
  kinds: readonly string[],
  changes?: SyncChange[],
): Favorite[] {
  const changed: Favorite[] = [];
  for (const { id, isSet } of changesOf(changes, eventId)) {
    const found = findFlagged(database, kinds, id);
    if (!found || (found.item[flag] ?? false) === isSet) continue;
    if (isChangedSince(found.item, readAt)) continue;
    staged.create(found.kind, { id, [flag]: isSet });
    changed.push(found.item);
  }
  return changed;
}

/** Answers how many notes change. */
function applyNotes(answered: Answered, changes?: SyncChange[]) {
  const { database, eventId, readAt, staged } = answered;
  let changed = 0;
  for (const { id, name, isSet, text } of changesOf(changes, eventId)) {
    const note = database.object('Notes', id);
    // The organiser may have removed the object, or this device doesn't have it yet.
    const item = isSet ? findById(database, id) : null;
    const isKnown = isWritten(note) && note.contentKind === (item?.kind ?? note.contentKind);
    const isSame = isSet ? isKnown && note.content === text : !note;
    if (isSame) continue;
    if (isChangedSince(note, readAt)) {
      const joined = isSet && isWritten(note) && joinWithOther(note, text);
      if (!joined) continue;
      // With the member's own time: what was written later elsewhere still counts more.
      staged.create('Notes', { objectId: id, ...joined });
    } else if (isSet) staged.create('Notes', convertItemToNote(item ?? { id, name }, text));
    else staged.remove('Notes', id);
    changed += 1;
  }
  return changed;
}

function applyRatings({ database, readAt, staged }: Answered, ratings?: SyncedRating[]) {
  let changed = 0;
  for (const { ExternalObject, rate, timestamp } of listOf(ratings)) {
    if (!ExternalObject) continue;
    const { reference: objectId, title } = ExternalObject;
    const known = database.object('Rating', objectId);
    if ((known?.rate ?? 0) === rate || isChangedSince(known, readAt)) continue;
    const times = {
      timestamp,
      sentTimestamp: timestamp,
      lastUpdate: String(Date.parse(timestamp)),
    };
    staged.create('Rating', ratingOf({ objectId, title, rate, ...times }));
    changed += 1;
  }
  return changed;
}

export type Applied = {
  hasChanges: boolean;
  /** Objects that are now saved, or no longer. */
  favorites: Favorite[];
};

/** Takes over all but the meetings, in one write. */
export function applyAnswer(
  database: EventDatabase,
  answer: SyncAllResponse,
  eventId: string,
  readAt: number,
): Applied {
  const staged = database.stage();
  const answered = { database, eventId, readAt, staged };
  const favorites = applyFlags(answered, 'isFavorite', FAVORITE_KINDS, answer.favorites);
  const checkins = applyFlags(answered, 'isCheckin', CHECKIN_KINDS, answer.checkins);
  const notes = applyNotes(answered, answer.notes);
  const ratings = applyRatings(answered, answer.ratings);
  const hasChanges = favorites.length + checkins.length + notes + ratings > 0;
  if (hasChanges) staged.apply();
  return { hasChanges, favorites };
}
