import { useEffect, useEffectEvent, useRef } from 'react';

import { useAppState } from '../../app/hooks/useAppState';
import { getInstalledEventIds } from '../../app/selectors';
import { removeData, retrieveData, storeData } from '../../app/storage/storage';
import { TYPED_NOTE } from '../../app/storage/storageKeys';
import type { AppThunk } from '../../app/store';
import { DatabaseManager } from '../../content/DatabaseManager';
import type { EventDatabase } from '../../content/schemas';
import { timesOf } from '../changeTimes';
import { isWritten, joinWithOther, withReplaced, type NoteRecord } from '../notes';
import { changedHere } from '../personalState';

const INTERVAL = 2000;

/**
 * Autosave: phones end an app that waits behind the camera without telling it. `read` answers what
 * the open editor would save, and nothing while its text is as it was.
 */
export function useTypedNote(read: () => Promise<NoteRecord | undefined>): void {
  const isOpen = useRef(true);
  const kept = useRef<NoteRecord['content']>(undefined);
  const keep = useEffectEvent(async () => {
    const note = await read().catch(() => undefined);
    const database = await DatabaseManager.getInstance();
    // Who has closed the editor meanwhile has saved the note, or doesn't want it.
    if (!isOpen.current || !note || kept.current === note.content) return;
    kept.current = note.content;
    await storeData(TYPED_NOTE, JSON.stringify(withReplaced(database, note)));
  });
  const appState = useAppState();
  useEffect(() => {
    void keep();
    const timer = setInterval(() => void keep(), INTERVAL);
    return () => clearInterval(timer);
  }, [appState]);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
      void forgetTypedNote();
    };
  }, []);
}

/** Once it is stored as a note. */
export const forgetTypedNote = () => removeData(TYPED_NOTE);

/** Another device may have changed the note since: both texts stay. */
function joinWithHeld(database: EventDatabase, note: NoteRecord): NoteRecord {
  const held = database.object('Notes', note.objectId ?? null);
  const joined = isWritten(held) && joinWithOther(note, held.content);
  // With the time of the half-written text the backend would drop it for the other one.
  const times = joined && timesOf(Date.now());
  return withReplaced(database, { ...note, ...joined, ...times });
}

/** After a start: what was being written when the app ended is a note now. */
export const restoreTypedNote = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const note = await retrieveData<NoteRecord>(TYPED_NOTE);
  if (!note) return;
  const eventId = note.event ?? '';
  if (getInstalledEventIds(getState()).includes(eventId)) {
    const database = await DatabaseManager.getInstanceByEventId(eventId);
    database.write(() => database.create('Notes', joinWithHeld(database, note)));
    await database.saved();
    dispatch(changedHere({ eventId }));
  }
  await forgetTypedNote();
};
