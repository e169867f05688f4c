/*
 * Answers whether the open database holds at least one Type with an interactive section whose
 * query asks for the check-in feature, with false handed to orElse as the fallback.
 */
import { orElse } from '../content/databaseFailures';
import { DatabaseManager } from '../content/DatabaseManager';
import { INTERACTIVITY } from '../content/queries/getInteractivityForItem';

/** Whether members can check in anywhere in the open event. */
export const getOneItemWithCheckin = (): Promise<boolean> =>
  orElse(false, 'get one item with checkin', async () => {
    const database = await DatabaseManager.getInstance();
    const types = database.objects('Type', undefined, ({ sections }) =>
      sections.some(
        ({ kind, query }) => kind === 'interactive' && query?.feature === INTERACTIVITY.CHECKIN,
      ),
    );
    return types.length > 0;
  });
