import { useMemo } from 'react';

import { ErrorService } from '../../app/ErrorService';
import { useOpenDatabase } from '../../components/rows/useOpenDatabase';
import { readItem, type DetailItem } from '../../content/queries/detailItem';

export type WantedItem = { id?: string | null; kind?: string | null };

/** An object with all that its details show, in the first frame when the event is open. */
export function useDetailItem({ id, kind }: WantedItem): {
  item?: DetailItem;
  isLoading: boolean;
} {
  const database = useOpenDatabase(!!id);
  const item = useMemo(() => {
    if (!database || !id) return undefined;
    try {
      return readItem(database, { id, kind });
    } catch (error) {
      ErrorService.handleDBError({ error, context: 'load item data' });
      return undefined;
    }
  }, [database, id, kind]);
  return { item, isLoading: !!id && !database };
}
