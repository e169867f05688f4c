import { useMemo } from 'react';

import { ErrorService } from '../../app/ErrorService';
import { useOpenDatabase } from '../../components/rows/useOpenDatabase';
import { isInEvent, readItem, type DetailItem } from '../../content/queries/detailItem';

export type WantedItem = { id?: string | null; kind?: string | null };

/** An object with all that its details show, in the first frame when the event is open. */
export function useDetailItem({ id, kind }: WantedItem): {
  item?: DetailItem;
  isLoading: boolean;
  /** The event doesn't have it, or no longer. */
  isGone?: boolean;
} {
  const database = useOpenDatabase(!!id);
  const found = useMemo(() => {
    if (!id) return { isGone: true };
    if (!database) return {};
    try {
      if (!isInEvent(database, { id, kind })) return { isGone: true };
      return { item: readItem(database, { id, kind }) };
    } catch (error) {
      ErrorService.handleDBError({ error, context: 'load item data' });
      return {};
    }
  }, [database, id, kind]);
  return { ...found, isLoading: !!id && !database };
}
