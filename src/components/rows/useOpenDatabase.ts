import { useEffect, useState } from 'react';
import { DatabaseManager } from '../../content/DatabaseManager';
import type { EventDatabase, EventKind } from '../../content/schemas';

/** The event's database: at once, unless the kinds, or all, are still to be read from its file. */
export function useOpenDatabase(
  isNeeded: boolean,
  ...kinds: EventKind[]
): EventDatabase | undefined {
  const [database, setDatabase] = useState(() => DatabaseManager.getOpenInstance(...kinds));
  const isMissing = isNeeded && !database;
  useEffect(() => {
    if (!isMissing) return undefined;
    let isShown = true;
    DatabaseManager.getInstance(...kinds).then(
      (opened) => isShown && setDatabase(opened),
      () => undefined, // the manager has reported it
    );
    return () => {
      isShown = false;
    };
    // eslint-disable-next-line react-hooks/exhaustive-deps -- a caller always names the same kinds
  }, [isMissing]);
  return database;
}
