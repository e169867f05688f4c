import { store } from '../../app/store';
import type { EventDatabase, EventObject } from '../../content/schemas';
import { hasUnsentChange } from '../../meetings/appointmentsToSync';
import { timesAfter } from '../changeTimes';
import { isWritten, joinWithOther } from '../notes';
import { changesOf } from './applyAnswer';
import { personalApi } from './personalApi';
import { buildEmptyRequest, getOutsideLogin, type SyncedEvent } from './syncRequest';

/**
 * Notes that were written while the device could not hear of other devices: the backend would take
 * them for later versions of what those have sent meanwhile, or drop them for it. This asks first,
 * and answers whether a note has changed. `heardAt` is when the device last knew all.
 */
export async function joinWaitingNotes(
  database: EventDatabase,
  event: SyncedEvent,
  heardAt: number,
  isWanted: () => boolean,
): Promise<boolean> {
  const isWaiting = (note: EventObject<'Notes'>) =>
    isWritten(note) && hasUnsentChange(note) && !(Date.parse(note.timestamp ?? '') >= heardAt);
  if (!database.objects('Notes', undefined, isWaiting).length) return false;
  const data = { ...buildEmptyRequest(event), ...getOutsideLogin(store.getState()) };
  const { notes } = await personalApi.syncAll({ data });
  if (!isWanted()) return false;
  const staged = database.stage();
  let hasChanges = false;
  for (const { id, isSet, text } of changesOf(notes, event.id)) {
    const note = database.object('Notes', id);
    if (!isSet || !isWritten(note) || !hasUnsentChange(note)) continue;
    const joined = joinWithOther(note, text);
    if (!joined) continue;
    // The other text may be the later one, and would win.
    staged.create('Notes', { objectId: id, ...joined, ...timesAfter(note.timestamp) });
    hasChanges = true;
  }
  if (hasChanges) staged.apply();
  return hasChanges;
}
