import { useCallback, useSyncExternalStore } from 'react';
import { DatabaseManager } from '../../content/DatabaseManager';
import type { EventKind } from '../../content/schemas';
import { isLive } from '../../platform/objectDatabase/objectDatabase';
import type { ContentItem } from './contentItem';

const forever = () => undefined;

export type Savable = Pick<ContentItem, 'id' | 'kind' | 'isFavorite'>;

function listen(item: Savable, changed: (names: string[]) => void): () => void {
  const open = DatabaseManager.getOpenInstance();
  if (open) return open.listen(item, changed);
  let end: (() => void) | undefined;
  let hasLeft = false;
  DatabaseManager.getInstance(item.kind as EventKind).then((database) => {
    if (!hasLeft) end = database.listen(item, changed);
  }, forever);
  return () => {
    hasLeft = true;
    end?.();
  };
}

/**
 * Whether the object is saved. Draws the caller again, and nothing else, whenever it is saved or
 * unsaved anywhere.
 */
export function useIsSaved(item: Savable): boolean {
  const subscribe = useCallback(
    (redraw: () => void) =>
      item.isFavorite !== undefined && isLive(item)
        ? listen(item, (names) => names.includes('isFavorite') && redraw())
        : forever,
    [item],
  );
  const isSaved = () => item.isFavorite === true;
  return useSyncExternalStore(subscribe, isSaved, isSaved);
}
