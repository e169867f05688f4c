import { orElse } from '../content/databaseFailures';
import { DatabaseManager } from '../content/DatabaseManager';
import type { EventObject } from '../content/schemas';

/** The open event's person with an account on the backend. False when the database fails. */
export const getPersonByPravikId = (
  pravikId: number,
): Promise<EventObject<'Person'> | undefined | false> =>
  orElse(false as const, 'get person by account', async () => {
    const database = await DatabaseManager.getInstance();
    return database.objects('Person', { pravikId }).at(0);
  });
