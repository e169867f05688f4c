import { useMemo } from 'react';
import { ErrorService } from '../../app/ErrorService';
import type { EventDatabase, EventKind } from '../../content/schemas';
import { useOpenDatabase } from './useOpenDatabase';

/**
 * Reads more about `subject` while the row is drawn: a row that waits for it would change its height
 * under the finger. Only while the kinds that `read` looks into, or all, are still to be read from the
 * event's file, the answer comes later.
 */
export function useContent<Subject, Answer>(
  read: (database: EventDatabase, subject: Subject) => Answer,
  subject: Subject | null | undefined,
  nothing: Answer,
  ...kinds: EventKind[]
): Answer {
  const database = useOpenDatabase(!!subject, ...kinds);
  return useMemo(() => {
    try {
      return database && subject ? read(database, subject) : nothing;
    } catch (error) {
      ErrorService.handleDBError({ error, context: 'get item by id' });
      return nothing;
    }
  }, [database, read, subject, nothing]);
}

export const findType = (database: EventDatabase, id: string) => database.object('Type', id);
