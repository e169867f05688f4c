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

const reportSaving = (error: unknown) =>
  ErrorService.handleDBError({ error, context: 'Save database' });

/**
 * While no event is current, `getInstance` answers the society's database, which has fewer kinds:
 * a query for any other kind throws there.
 */
class Manager {
  private databases = new Map<string, Promise<EventDatabase>>();
  private opened = new WeakMap<Promise<EventDatabase>, EventDatabase>();
  private currentEventId = '';
  private closing: ReturnType<typeof setTimeout> | undefined;

  getInstance(): Promise<EventDatabase> {
    return this.open(this.getCurrentRealmId());
  }

  /** What `getInstance` answers, when it is open already: rows of lists cannot wait. */
  getOpenInstance(): EventDatabase | undefined {
    const opening = this.databases.get(this.getCurrentRealmId());
    return opening && this.opened.get(opening);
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
    const left = this.databases.get(this.currentEventId);
    if (left) {
      clearTimeout(this.closing);
      this.closing = setTimeout(() => {
        left.then((database) => database.close()).catch(() => undefined);
      }, CLOSING_DELAY);
    }
    this.databases.delete(this.currentEventId);
    this.currentEventId = '';
    await removeCurrentEvent();
  }

  async deleteEventRealm(eventId: string): Promise<void> {
    const database = await this.open(eventId);
    database.write(() => database.removeAll());
    await database.saved();
    this.databases.delete(eventId);
  }

  private open(id: string): Promise<EventDatabase> {
    const opened = this.databases.get(id);
    if (opened) return opened;
    const opening = this.createInstance(id).catch((error) => {
      if (this.databases.get(id) === opening) this.databases.delete(id);
      throw error;
    });
    this.databases.set(id, opening);
    opening.then(
      (database) => this.opened.set(opening, database),
      () => undefined, // the caller hears of it
    );
    return opening;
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
