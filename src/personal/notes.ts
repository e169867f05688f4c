import { stripWithoutNewlines } from '../app/texts/texts';
import { DatabaseManager } from '../content/DatabaseManager';
import { deleteItemById, saveItem } from '../content/queries/queries';
import type { EVENT_SCHEMAS } from '../content/schemas';
import type { Given } from '../platform/objectDatabase/objectDatabase';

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

const timesOf = (now: Date) => ({ timestamp: now.toISOString(), lastUpdate: now.getTime() });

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
    ...(stamp && timesOf(now)),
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

/** Fields that the record leaves out keep their stored values. */
export const saveNote = (note: NoteRecord): Promise<NoteRecord> => saveItem('Notes', note);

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
  await saveNote({ objectId: key, content: '', deleted: true, ...timesOf(new Date()) });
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
