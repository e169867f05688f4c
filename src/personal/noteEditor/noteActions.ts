import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import { ErrorService } from '../../app/ErrorService';
import { getCurrentEvent } from '../../app/selectors';
import { store } from '../../app/store';
import { getItemById } from '../../content/queries/queries';
import { GAMIFICATION } from '../../gamification/achievementTypes';
import { trackAchievementUser } from '../../gamification/gamificationActions';
import * as notes from '../notes';
import { changedHere } from '../personalState';
import { syncEverything } from '../sync/syncActions';

/** Who writes on starts no sync yet. */
const SYNC_DELAY = 1500;

let nextSync: ReturnType<typeof setTimeout> | undefined;

/** Debounce: one sync for a burst of changes, with the wish of the last one. */
function syncSoon(skipRealmUpdate: boolean): void {
  const event = getCurrentEvent(store.getState());
  // Until then the app may have ended.
  store.dispatch(changedHere({ eventId: event.id }));
  clearTimeout(nextSync);
  nextSync = setTimeout(
    () => void store.dispatch(syncEverything({ event, skipRealmUpdate })),
    SYNC_DELAY,
  );
}

async function orTell<Answer>(context: string, work: () => Promise<Answer>): Promise<Answer> {
  try {
    return await work();
  } catch (error) {
    ErrorService.showErrorAlert({ error, context });
    throw error;
  }
}

/**
 * Stores what the user wrote about an object; fails, and says so, when it can't be stored. Who has
 * written nothing, or taken all of it out, wants no note.
 */
export async function saveNote(item: notes.Annotated, html: string): Promise<void> {
  if (!html) return deleteNote(item);
  await orTell('Save note', () => notes.saveNote(notes.convertItemToNote(item, html, true)));
  const id = item.objectId || item.id || '';
  void AnalyticsService.addSample(
    'addNote',
    id,
    {},
    { objectName: item.name ?? '', objectKind: item.kind ?? '' },
  );
  syncSoon(true);
  void store.dispatch(trackAchievementUser(GAMIFICATION.types.NOTE, id));
}

/** One that was never saved needs no more than a closed editor. */
export async function deleteNote(item: notes.Annotated): Promise<void> {
  if (!(await getItemById('Notes', item.objectId || item.id || ''))) return;
  await orTell('Delete note', () => notes.deleteNote(item));
  syncSoon(false);
}
