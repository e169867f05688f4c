import { readInstant } from '../app/dates/eventClock';
import { getEventClock } from '../app/dates/getEventClock';
import { toIsoText } from '../app/dates/toIsoText';
import { store } from '../app/store';
import { orElse } from '../content/databaseFailures';
import { DatabaseManager } from '../content/DatabaseManager';
import type { EventDatabase, EventObject } from '../content/schemas';
import { getAllAppointments } from '../meetings/appointments';
import { copyOf } from '../platform/objectDatabase/objectDatabase';
import { getAllCheckinsForKind } from './checkins';
import { groupByDay } from './dayGroups';
import { getAllFavorites, getAllFavoritesForKind, type Favorite } from './favorites';

export type Note = EventObject<'Notes'>;

export type FavoritesGroup = {
  /** The kind of its objects. */
  title: string;
  /** By the name of their type. */
  sections: { title: string; data: Favorite[] }[];
};

/** The notes about objects of one type, with its names for many and for one. */
export type NotesGroup = { title: string; type: string; data: Note[] };

/** Saved sessions and meetings by day. */
export async function loadMyProgrammeScreenData() {
  const sessions = (await getAllFavoritesForKind('Timeslot')).filter(({ start }) => start);
  const meetings = (await getAllAppointments()).map((meeting) => ({
    ...copyOf(meeting),
    start: toIsoText(meeting.start ?? ''),
    end: toIsoText(meeting.end ?? ''),
  }));
  return { data: groupByDay([...sessions, ...meetings], getEventClock(store.getState())) };
}

/** Talks have no time of their own: they stand under today. */
export async function loadMyCheckinsScreenData(now = Date.now()) {
  const sessions = await getAllCheckinsForKind('Timeslot');
  const talks = await getAllCheckinsForKind('Programelement');
  const clock = getEventClock(store.getState());
  return { data: groupByDay([...sessions, ...talks], clock, clock.programmeDayAt(now)) };
}

/** The list under a key, which is added behind the others when it is new. */
function listFor<Key, Item>(lists: Map<Key, Item[]>, key: Key): Item[] {
  const known = lists.get(key) ?? [];
  lists.set(key, known);
  return known;
}

const namesOf = (database: EventDatabase, type: string | null) => {
  const { plural, singular } = database.object('Type', type) ?? {};
  return { plural: plural ?? '', singular: singular ?? '' };
};

export async function getMyFavorites(): Promise<FavoritesGroup[]> {
  const database = await DatabaseManager.getInstance();
  const kinds = new Map<string, Map<string, Favorite[]>>();
  for (const item of await getAllFavorites()) {
    const sections = kinds.get(item.kind ?? '') ?? new Map<string, Favorite[]>();
    kinds.set(item.kind ?? '', sections);
    listFor(sections, namesOf(database, item.type).plural).push(item);
  }
  return Array.from(kinds, ([title, sections]) => ({
    title,
    sections: Array.from(sections, ([name, data]) => ({ title: name, data })),
  }));
}

/** What the user has written; a deleted note stays until a sync has reported it. */
export const getWrittenNotes = (database: EventDatabase): Note[] =>
  database.objects('Notes', undefined, ({ content, deleted }) => !!content && deleted !== true);

/** A meeting may have been moved since the note about it was written. Updates see to all others. */
function asItIsNow(database: EventDatabase, note: Note): Note {
  const isOfMeeting = note.contentKind === 'Appointment';
  const meeting = isOfMeeting && database.object('Appointment', note.objectId);
  if (!meeting) return note;
  const start = readInstant(meeting.start);
  return { ...note, title: meeting.title, date: start ? new Date(start) : null };
}

export const loadNotes = (): Promise<NotesGroup[]> =>
  orElse([], 'load notes', async () => {
    const database = await DatabaseManager.getInstance();
    const types = new Map<string | null, Note[]>();
    for (const note of getWrittenNotes(database))
      listFor(types, note.type).push(asItIsNow(database, note));
    const groups = Array.from(types, ([id, data]) => {
      const { plural, singular } = namesOf(database, id);
      return { title: plural, type: singular, data };
    });
    // Without a heading, notes about what the event no longer has would seem to belong to others.
    return groups.sort((one, other) => Number(!!one.title) - Number(!!other.title));
  });
