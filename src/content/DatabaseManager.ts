import { ErrorService } from '../app/ErrorService';
import { PARENT_ID } from '../app/properties';
import { removeCurrentEvent } from '../app/storage';
import { openDatabase } from '../platform/objectDatabase/objectDatabase';
import {
  EVENT_SCHEMAS,
  SOCIETY_SCHEMAS,
  type EventDatabase,
  type SocietyDatabase,
} from './schemas';

/** Rows of the event that was left may still be drawn for a moment. */
const CLOSING_DELAY = 1500;

export const MigratedSchemas = {
  getSocietySchemas: () => ({ schemas: SOCIETY_SCHEMAS, version: 16 }),
  getEventSchemas: () => ({ schemas: EVENT_SCHEMAS, version: 33 }),
};

type OpenFile = { opening: Promise<EventDatabase>; database?: EventDatabase };

const reportSaving = (error: unknown) =>
  ErrorService.handleDBError({ error, context: 'Save database' });

/**
 * While no event is current, `getInstance` answers the society's database, which has fewer kinds:
 * a query for any other kind throws there.
 */
class Manager {
  private files = new Map<string, OpenFile>();
  private currentEventId = '';
  private closing: ReturnType<typeof setTimeout> | undefined;

  getInstance(): Promise<EventDatabase> {
    return this.open(this.getCurrentRealmId());
  }

  /** What `getInstance` answers, when it is open already: rows of lists cannot wait. */
  getOpenInstance(): EventDatabase | undefined {
    return this.files.get(this.getCurrentRealmId())?.database;
  }

  getInstanceByEventId(eventId: string): Promise<EventDatabase> {
    return this.open(eventId);
  }

  getSocietyInstance(): Promise<SocietyDatabase> {
    return this.open(PARENT_ID) as Promise<unknown> as Promise<SocietyDatabase>;
  }

  getCurrentRealmId(): string {
    return this.currentEventId || PARENT_ID;
  }

  async setEventId(eventId: string): Promise<void> {
    this.currentEventId = eventId;
    await this.open(eventId);
  }

  async setSocietyId(societyId: string): Promise<void> {
    await this.open(societyId);
  }

  /** Leaves the current event at once; only the stored event takes time to go. */
  async resetEventInstance(): Promise<void> {
    const left = this.files.get(this.currentEventId);
    if (left) {
      clearTimeout(this.closing);
      this.closing = setTimeout(() => {
        left.opening.then((database) => database.close()).catch(() => undefined);
      }, CLOSING_DELAY);
    }
    this.files.delete(this.currentEventId);
    this.currentEventId = '';
    await removeCurrentEvent();
  }

  async deleteEventRealm(eventId: string): Promise<void> {
    const database = await this.open(eventId);
    database.write(() => database.removeAll());
    await database.saved();
    this.files.delete(eventId);
  }

  private open(id: string): Promise<EventDatabase> {
    const known = this.files.get(id);
    if (known) return known.opening;
    const file: OpenFile = { opening: this.createInstance(id) };
    this.files.set(id, file);
    file.opening.then(
      (database) => (file.database = database),
      () => this.files.get(id) === file && this.files.delete(id), // the next request tries again
    );
    return file.opening;
  }

  private async createInstance(id: string): Promise<EventDatabase> {
    try {
      if (!id) throw new Error('A database needs an id.');
      const { schemas } =
        id === PARENT_ID ? MigratedSchemas.getSocietySchemas() : MigratedSchemas.getEventSchemas();
      return (await openDatabase(`${id}.realm`, schemas, reportSaving)) as EventDatabase;
    } catch (error) {
      ErrorService.handleDBError({ error, context: 'Create realm instance' });
      throw new Error(error instanceof Error ? error.message : String(error));
    }
  }
}

export const DatabaseManager = new Manager();
