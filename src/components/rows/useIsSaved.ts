/*
 * Gives a component the current value of a yes-or-no field of an object and keeps it up to date.
 * The two exported hooks only choose the field; useFlag reads it from the item itself and
 * subscribes through listen. The database serves to report changes, not to supply the value.
 */
import { useCallback, useSyncExternalStore } from 'react';
import { DatabaseManager } from '../../content/DatabaseManager';
import type { EventKind } from '../../content/schemas';
import { isLive } from '../../platform/objectDatabase/objectDatabase';
import type { ContentItem } from './contentItem';

const forever = () => undefined;

export type Savable = Pick<ContentItem, 'id' | 'kind' | 'isFavorite'>;
type Flagged = Savable & { isCheckin?: boolean | null };

function listen(item: Flagged, changed: (names: string[]) => void): () => void {
  const kind = item.kind as EventKind;
  const open = DatabaseManager.getOpenInstance(kind);
  if (open) return open.listen(item, changed);
  let end: (() => void) | undefined;
  // Once this is set, a database that arrives late gets no listener; otherwise it would outlive
  // the component.
  let hasLeft = false;
  DatabaseManager.getInstance(kind).then((database) => {
    if (!hasLeft) end = database.listen(item, changed);
  }, forever);
  return () => {
    hasLeft = true;
    end?.();
  };
}

/** Draws the caller again, and nothing else, whenever the flag changes anywhere. */
function useFlag(item: Flagged, flag: 'isFavorite' | 'isCheckin'): boolean {
  // Without the field, or on an item that is not live, nothing is listened to, and the value is
  // just read at each drawing.
  const subscribe = useCallback(
    (redraw: () => void) =>
      item[flag] !== undefined && isLive(item)
        ? listen(item, (names) => names.includes(flag) && redraw())
        : forever,
    [item, flag],
  );
  // Null and undefined count as false, so a change from null to false draws nothing again.
  const isSet = () => item[flag] === true;
  return useSyncExternalStore(subscribe, isSet, isSet);
}

export const useIsSaved = (item: Savable): boolean => useFlag(item, 'isFavorite');

/** Whether the user has checked in at the session. */
export const useIsCheckedIn = (item: Flagged): boolean => useFlag(item, 'isCheckin');
