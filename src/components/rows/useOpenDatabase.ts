import { useEffect, useState } from 'react';
import { DatabaseManager } from '../../content/DatabaseManager';
import type { EventDatabase } from '../../content/schemas';

/** The event's database: at once, unless it is still opening. */
export function useOpenDatabase(isNeeded: boolean): EventDatabase | undefined {
  const [database, setDatabase] = useState(() => DatabaseManager.getOpenInstance());
  const isMissing = isNeeded && !database;
  useEffect(() => {
    if (!isMissing) return undefined;
    let isShown = true;
    DatabaseManager.getInstance().then(
      (opened) => isShown && setDatabase(opened),
      () => undefined, // the manager has reported it
    );
    return () => {
      isShown = false;
    };
  }, [isMissing]);
  return database;
}
