import { ErrorService } from '../app/ErrorService';
import { DatabaseManager } from '../content/DatabaseManager';
import type { EventDatabase } from '../content/schemas';

const KINDS = ['Timeslot', 'Institution', 'Person', 'Programelement', 'Classifier'] as const;

const NEVER_SET = { isFavorite: null, timestamp: null, lastUpdate: null };

function clear(database: EventDatabase) {
  for (const kind of KINDS) {
    const flagged = [true, false].flatMap((isFavorite) => database.objects(kind, { isFavorite }));
    for (const { id } of flagged) database.create(kind, { id, ...NEVER_SET });
  }
  database.removeAll('Rating');
  database.removeAll('Appointment');
  database.removeAll('Notes');
}

/** What the user kept in these events: favourites, ratings, appointments and notes. */
export async function clearAllPersonalData(eventIds: readonly string[]): Promise<void> {
  for (const eventId of eventIds) {
    try {
      const database = await DatabaseManager.getInstanceByEventId(eventId);
      database.write(() => clear(database));
    } catch (error) {
      // The other events are cleared, and the sign-out goes on.
      ErrorService.handleDBError({ error, context: 'clear personal data' });
    }
  }
}
