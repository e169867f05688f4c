import { useCallback, useState } from 'react';

import { useReadInFront } from '../useReadInFront';

/**
 * Reads a list each time its screen comes to the front. What `load` hands to `show` is drawn at
 * once; a failure leaves what was there.
 */
export function usePersonalList<Data>(
  load: (show: (data: Data) => void) => Promise<void>,
): Data | undefined {
  const [data, setData] = useState<Data>();
  useReadInFront(
    useCallback((isInFront) => load((loaded) => isInFront() && setData(loaded)), [load]),
  );
  return data;
}
