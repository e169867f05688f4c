import { ErrorService } from '../../app/ErrorService';
import { readInstant } from '../../app/dates/eventClock';
import { store } from '../../app/store';
import {
  addReminderToUpdate,
  remindedSession,
  type RemindedItem,
} from '../../news/centre/notificationState';
import { copyOf, type Staged } from '../../platform/objectDatabase/objectDatabase';
import type { ImportedItem, ReleaseChangeLine } from './importLine';
import { noResults, updateDb } from './updateDb';
import { linkPlaces } from '../queries/places';
import { findById } from '../queries/queries';
import type { EVENT_SCHEMAS, EventDatabase, EventKind, Timeslot } from '../schemas';

/** What a release that brings everything replaces; the user's own records stay. */
const RELEASED_KINDS = [
  'Person',
  'Timeslot',
  'Programelement',
  'Type',
  'Place',
  'Floorplan',
  'Institution',
  'Classifier',
  'Webpage',
  'Image',
  'Page',
  'Configuration',
  'RelatedOf',
  'RolesOf',
] as const satisfies EventKind[];

/** Kinds that users mark. */
const MARKED_KINDS = ['Person', 'Timeslot', 'Programelement', 'Institution', 'Classifier'] as const;

type Marks = {
  id: string;
  isFavorite?: boolean | null;
  isCheckin?: boolean | null;
  favoriteTimestamp?: string | null;
  checkinTimestamp?: string | null;
  timestamp?: string | null;
  lastUpdate?: number | null;
  sentTimestamp?: string | null;
};

/** A mark that was taken back counts too: the next sync has to tell of it. */
const isMarked = ({ isFavorite, isCheckin }: Marks) =>
  typeof isFavorite === 'boolean' || typeof isCheckin === 'boolean';

const marksOf = (item: Marks): Marks => ({
  id: item.id,
  isFavorite: item.isFavorite,
  isCheckin: item.isCheckin,
  favoriteTimestamp: item.favoriteTimestamp,
  checkinTimestamp: item.checkinTimestamp,
  timestamp: item.timestamp,
  lastUpdate: item.lastUpdate,
  sentTimestamp: item.sentTimestamp,
});

/** Empties the released kinds, lets them be filled again and puts the user's marks back. */
function replaceContent(database: EventDatabase, fill: () => void): void {
  const marked = MARKED_KINDS.map((kind) => ({
    kind,
    marks: (database.objects(kind) as Marks[]).filter(isMarked).map(marksOf),
  }));
  for (const kind of RELEASED_KINDS) database.removeAll(kind);
  fill();
  for (const { kind, marks } of marked)
    for (const mark of marks) if (database.object(kind, mark.id)) database.create(kind, mark);
}

function addRelation(database: EventDatabase, { kind, ...row }: ImportedItem): void {
  const { objectKind, objectId } = row as { objectKind: string; objectId: string };
  const owner = objectKind === kind ? findById(database, objectId) : null;
  const relation = { ...row, objectKind: owner?.kind ?? objectKind };
  const table = kind as 'RolesOf';
  if (database.objects(table, relation).length === 0) database.create(table, relation);
}

const isChange = (line: Partial<ReleaseChangeLine> | null) => !!line?.op && !!line.objectClass;

/**
 * Atomic import: takes a release's lines as they arrive. Nothing in the database changes until
 * `apply`, so whatever the user saves meanwhile stays, and an import that is dropped leaves no
 * trace.
 */
export class ChangeImport {
  readonly results = noResults();
  private readonly staged: Staged<typeof EVENT_SCHEMAS>;
  private readonly written?: Set<string>;
  private hasChanges = false;

  /** `isWhole`: the lines are the whole event and not changes to it. */
  constructor(
    private readonly database: EventDatabase,
    private readonly isWhole: boolean,
  ) {
    this.staged = database.stage();
    if (isWhole) this.written = new Set();
  }

  add(lines: readonly ReleaseChangeLine[]): void {
    this.hasChanges ||= lines.some(isChange);
    updateDb(lines, this.staged, this.results, this.written);
  }

  /** One short write. */
  apply(): void {
    const { database, isWhole, results, hasChanges } = this;
    // An update may bring nothing but kinds that a newer app knows. What has no changes at all is no
    // release, but a server's word that it has none now.
    if (isWhole ? !results.used : !hasChanges) throw new Error('The file holds no release.');
    const saved = database
      .objects('Timeslot', { isFavorite: true })
      .map(({ id, kind, event }) => ({ id, kind, event }));
    const fill = () => this.staged.apply((error) => (results.refused ??= error));
    database.write(() => {
      if (isWhole) replaceContent(database, fill);
      else fill();
      for (const row of results.relations) addRelation(database, row);
      this.linkPlaces();
      this.updateNotes();
    });
    this.queueReminders(saved);
    // Once for all: where one object has a wrong value, many may have it.
    if (results.refused)
      ErrorService.sendCrashReport({ error: results.refused, context: 'Import - Wrong values' });
  }

  /** Places that a timeslot waited for may have come without a line for the timeslot. */
  private linkPlaces(): void {
    const { database, results } = this;
    const touched = results.timeslots.flatMap((id) => database.object('Timeslot', id) ?? []);
    const places = new Set(results.places);
    const waiting = places.size
      ? database.objects('Timeslot', { place: null }, ({ locations }) =>
          places.has(locations[0]?._id ?? ''),
        )
      : [];
    linkPlaces(database, [...touched, ...waiting]);
  }

  /** A note shows the name and time of its object, also once that has left the event. */
  private updateNotes(): void {
    const { database } = this;
    for (const { objectId, title, date } of database.objects('Notes')) {
      const object = findById(database, objectId) as Partial<Timeslot> | null;
      if (!object?.name) continue;
      const start = readInstant(object.start) || undefined;
      if (object.name === title && start === date?.getTime()) continue;
      database.create('Notes', {
        objectId,
        title: object.name,
        date: start ? new Date(start) : null,
      });
    }
  }

  /** What brings the whole event may move saved sessions, too, or leave them out. */
  private queueReminders(saved: readonly RemindedItem[]): void {
    for (const data of saved) {
      // Without a start it only loses what was to ring.
      if (!this.database.object('Timeslot', data.id)) store.dispatch(addReminderToUpdate({ data }));
    }
    for (const id of this.results.timeslots) {
      const timeslot = this.database.object('Timeslot', id);
      if (!timeslot?.isFavorite) continue;
      store.dispatch(addReminderToUpdate({ data: copyOf(remindedSession(timeslot)) }));
    }
  }
}
