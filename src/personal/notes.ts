import { stripWithoutNewlines } from '../app/texts/texts';
import { DatabaseManager } from '../content/DatabaseManager';
import { deleteItemById, saveItem } from '../content/queries/queries';
import type { EVENT_SCHEMAS, EventDatabase, EventObject } from '../content/schemas';
import type { Given } from '../platform/objectDatabase/objectDatabase';
import { timesAfter, timesOf } from './changeTimes';

export type NoteRecord = Given<typeof EVENT_SCHEMAS, 'Notes'>;

/** A content object, or a note about one. */
export type Annotated = {
  id?: string | null;
  objectId?: string | null;
  kind?: string | null;
  event?: string | null;
  type?: string | null;
  name?: string | null;
  start?: string | null;
  timestamp?: string | null;
};

/** Content may hold any text there. */
const timeIn = (text: string | null | undefined) => (Date.parse(text ?? '') ? text : undefined);

/** Leaves out what is not known: a stored note keeps it then. */
const known = (fields: NoteRecord): NoteRecord =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value ?? false));

/** The note to save about an object; `stamp` when the user has just written it. */
export function convertItemToNote(
  item: Annotated | null | undefined,
  content: string,
  stamp = false,
): NoteRecord {
  const now = new Date();
  const { id, objectId, kind, event, type, name, start, timestamp } = item ?? {};
  return {
    content,
    updatedAt: stamp ? now : (timeIn(timestamp) ?? now),
    ...(stamp && timesOf(now.getTime())),
    ...known({
      type,
      contentKind: kind,
      objectId: objectId || id,
      date: timeIn(start),
      title: name,
    }),
    // Some objects don't say to which event they belong.
    event: event || DatabaseManager.getCurrentRealmId(),
    deleted: false,
  };
}

/** Tells contents apart. Short: notes hold pictures. */
export function markOf(content: string): string {
  let hash = 0;
  for (let index = 0; index < content.length; index++)
    hash = (Math.imul(hash, 31) + content.charCodeAt(index)) | 0;
  return `${content.length}/${hash}`;
}

/**
 * Each change of a note remembers what it replaces. A text of the backend that is none of these
 * comes from another device. One is not enough: the answer to what was sent last may be lost.
 */
export const withReplaced = (database: EventDatabase, note: NoteRecord): NoteRecord => {
  const held = database.object('Notes', note.objectId ?? null);
  if (!held) return note;
  const times = note.timestamp && timesAfter(held.timestamp, Date.parse(note.timestamp));
  return { ...note, ...times, replaced: [...held.replaced, markOf(held.content)] };
};

/** Fields that the record leaves out keep their stored values. */
export const saveNote = async (note: NoteRecord): Promise<NoteRecord> =>
  saveItem('Notes', withReplaced(await DatabaseManager.getInstance(), note));

/**
 * Soft delete: the note stays, empty, until a sync has told the backend; a `hard` deletion removes
 * it.
 */
export async function deleteNote(
  { objectId, id }: Pick<Annotated, 'objectId' | 'id'>,
  hard = false,
): Promise<void> {
  const key = objectId || id || '';
  if (hard) return deleteItemById('Notes', key);
  const database = await DatabaseManager.getInstance();
  if (!database.object('Notes', key)) throw new Error('There is no note to delete.');
  await saveNote({ objectId: key, content: '', deleted: true, ...timesOf(Date.now()) });
}

const hasPictures = (html: string) => /<img/i.test(html);

const holds = (html: string, other: string) =>
  html.includes(other) ||
  (!hasPictures(other) && stripWithoutNewlines(html).includes(stripWithoutNewlines(other)));

/** Merge: of two versions of a note nothing gets lost. One that holds the other stands for both. */
export function joinTexts(own: string, other: string): string {
  if (holds(own, other)) return own;
  return holds(other, own) ? other : own + other;
}

export const isWritten = (note: EventObject<'Notes'> | null): note is EventObject<'Notes'> =>
  !!note && !note.deleted;

/**
 * A note that its member has gone on with from a text that another device had replaced already:
 * both stay. Answers nothing when the other text is one that this device knew.
 */
export function joinWithOther(note: NoteRecord, text: string) {
  const content = note.content ?? '';
  const replaced = note.replaced ?? [];
  const other = markOf(text);
  if (text === content || replaced.includes(other)) return undefined;
  return { content: joinTexts(content, text), replaced: [...replaced, other] };
}
