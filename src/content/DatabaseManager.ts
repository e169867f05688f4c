import { ErrorService } from '../app/ErrorService';
import { featureCalls } from '../app/featureCalls';
import { PARENT_ID } from '../app/build/properties';
import { connectDatabase, deleteDatabase } from '../platform/objectDatabase/objectDatabase';
import { messageOf } from './databaseFailures';
import {
  EVENT_SCHEMAS,
  SOCIETY_SCHEMAS,
  type EventDatabase,
  type EventKind,
  type SocietyDatabase,
} from './schemas';

/** Small ones, that the first screens of an event read. */
export const FIRST_KINDS: EventKind[] = ['Configuration', 'Page', 'Type', 'Feed', 'Image'];

export const MigratedSchemas = {
  getSocietySchemas: () => ({ schemas: SOCIETY_SCHEMAS, version: 16 }),
  getEventSchemas: () => ({ schemas: EVENT_SCHEMAS, version: 33 }),
};

const fileOf = (id: string) => `${id}.realm`;

type OpenFile = {
  opening: Promise<EventDatabase>;
  database?: EventDatabase;
  usedAt: number;
  /** Works that `keepOpen` waits for. */
  works: number;
};

/** An event that nobody has asked for so long can be closed: a short work in it is done sooner. */
const UNUSED_TIME = 5 * 60_000;

const reportSaving = (error: unknown) =>
  ErrorService.handleDBError({ error, context: 'Save database' });

function failToOpen(error: unknown): never {
  ErrorService.handleDBError({ error, context: 'Create realm instance' });
  throw new Error(messageOf(error));
}

/**
 * While no event is current, `getInstance` answers the society's database, which has fewer kinds:
 * a query for any other kind throws there.
 */
class Manager {
  private files = new Map<string, OpenFile>();
  private currentEventId = '';

  /**
   * Whoever names the kinds that they read need not wait until the others, too, are out of the
   * file. A big event's take their time in a browser.
   */
  getInstance(...kinds: EventKind[]): Promise<EventDatabase> {
    return this.load(this.getCurrentRealmId(), kinds);
  }

  /** What `getInstance` answers, when the kinds are there already: rows of lists cannot wait. */
  getOpenInstance(...kinds: EventKind[]): EventDatabase | undefined {
    const database = this.files.get(this.getCurrentRealmId())?.database;
    return database?.isLoaded(kinds.length ? kinds : undefined) ? database : undefined;
  }

  getInstanceByEventId(eventId: string, ...kinds: EventKind[]): Promise<EventDatabase> {
    return this.load(eventId, kinds);
  }

  getSocietyInstance(): Promise<SocietyDatabase> {
    return this.load(PARENT_ID) as Promise<unknown> as Promise<SocietyDatabase>;
  }

  getCurrentRealmId(): string {
    return this.currentEventId || PARENT_ID;
  }

  async setEventId(eventId: string): Promise<void> {
    this.resetEventInstance();
    this.currentEventId = eventId;
    this.closeUnused();
    await this.load(eventId, FIRST_KINDS);
    // What members ask for first: read while the screens come up. Who needs it, hears of a failure.
    // Thousands of people would hold those up.
    this.load(eventId, ['Timeslot', 'Classifier']).catch(() => undefined);
  }

  async setSocietyId(societyId: string): Promise<void> {
    await this.open(societyId).opening;
  }

  /** The file stays open: members come back, and an installation may be writing into it. */
  resetEventInstance(): void {
    const file = this.files.get(this.currentEventId);
    if (file) file.usedAt = Date.now();
    this.currentEventId = '';
  }

  /** For work that may take long, also because the system halts the app meanwhile. */
  async keepOpen<T>(eventId: string, work: () => Promise<T>): Promise<T> {
    const file = this.open(eventId);
    file.works += 1;
    try {
      return await work();
    } finally {
      file.works -= 1;
      file.usedAt = Date.now();
    }
  }

  async deleteEventRealm(eventId: string): Promise<void> {
    try {
      const database = await this.load(eventId);
      database.write(() => database.removeAll());
      await database.saved();
    } catch {
      // What can't be read or written can't be emptied: the file itself goes.
      await deleteDatabase(fileOf(eventId));
    }
    this.files.delete(eventId);
  }

  /** What was read of a big event takes 40 MB. */
  private closeUnused(): void {
    for (const [id, { database, usedAt, works }] of this.files) {
      if (!database || works || id === PARENT_ID || id === this.currentEventId) continue;
      if (Date.now() - usedAt < UNUSED_TIME) continue;
      this.files.delete(id);
      void database.close().catch(() => undefined);
    }
  }

  private open(id: string): OpenFile {
    const known = this.files.get(id);
    if (known) {
      known.usedAt = Date.now();
      return known;
    }
    const file: OpenFile = { opening: this.createInstance(id), usedAt: Date.now(), works: 0 };
    this.files.set(id, file);
    // The next request tries again.
    file.opening.catch(() => this.files.get(id) === file && this.files.delete(id));
    return file;
  }

  /** All kinds when none are named. */
  private async load(id: string, kinds: EventKind[] = []): Promise<EventDatabase> {
    const file = this.open(id);
    const database = (file.database = await file.opening);
    await database.load(kinds.length ? kinds : undefined).catch(failToOpen);
    return database;
  }

  private async createInstance(id: string): Promise<EventDatabase> {
    try {
      if (!id) throw new Error('A database needs an id.');
      const { schemas } =
        id === PARENT_ID ? MigratedSchemas.getSocietySchemas() : MigratedSchemas.getEventSchemas();
      const tellDamage = () => {
        if (id === this.currentEventId) void featureCalls.tellDamage(id);
      };
      const database = await connectDatabase(fileOf(id), schemas, reportSaving, tellDamage);
      return database as EventDatabase;
    } catch (error) {
      return failToOpen(error);
    }
  }
}

export const DatabaseManager = new Manager();
