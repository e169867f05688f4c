/*
 * Ties a component to the isFavorite field of one live object. React subscribes through listen,
 * which uses the open database or waits for one, and a change of that field makes React compare
 * the value and draw again.
 */
import { useCallback, useSyncExternalStore } from 'react';
import { DatabaseManager } from '../../content/DatabaseManager';
import type { EventKind } from '../../content/schemas';
import { isLive } from '../../platform/objectDatabase/objectDatabase';
import type { ContentItem } from './contentItem';

const forever = () => undefined;

type Saved = Pick<ContentItem, 'kind' | 'isFavorite'>;

function listen(item: Saved, changed: (names: string[]) => void): () => void {
  const open = DatabaseManager.getOpenInstance();
  if (open) return open.listen(item, changed);
  let end: (() => void) | undefined;
  // Remembers an unsubscribe that comes before the database: the listener is then not added, as
  // nobody would be left to end it.
  let hasLeft = false;
  DatabaseManager.getInstance(item.kind as EventKind).then((database) => {
    if (!hasLeft) end = database.listen(item, changed);
  }, forever);
  return () => {
    hasLeft = true;
    end?.();
  };
}

/** Draws the caller again, and nothing else, whenever the object is saved or unsaved anywhere. */
export function useFavoriteUpdater(item: Saved): void {
  // Kept for as long as the item is the same, because React subscribes anew whenever this function
  // changes. Plain copies and objects without the field get an empty unsubscribe.
  const subscribe = useCallback(
    (redraw: () => void) =>
      item.isFavorite !== undefined && isLive(item)
        ? listen(item, (names) => names.includes('isFavorite') && redraw())
        : forever,
    [item],
  );
  useSyncExternalStore(
    subscribe,
    () => item.isFavorite,
    () => item.isFavorite,
  );
}
