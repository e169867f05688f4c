import { useEffect, useState } from 'react';

import { ErrorService } from '../../app/ErrorService';
import { makeItem, type DetailItem } from '../../content/queries/detailItem';

type Wanted = { id?: string | null; kind?: string | null };
type Found = { id: string; item?: DetailItem };

/** An object with all that its details show; `isLoading` also while another one is still there. */
export function useDetailItem({ id, kind }: Wanted): { item?: DetailItem; isLoading: boolean } {
  const [found, setFound] = useState<Found>();
  useEffect(() => {
    if (!id) return;
    let isShown = true;
    const show = (item?: DetailItem) => isShown && setFound({ id, item });
    makeItem({ id, kind }).then(show, (error) => {
      ErrorService.handleDBError({ error, context: 'load item data' });
      show();
    });
    return () => {
      isShown = false;
    };
  }, [id, kind]);
  const isFound = found?.id === id;
  return { item: isFound ? found?.item : undefined, isLoading: !!id && !isFound };
}
