import { useEffect } from 'react';

import { dialogQueue } from './dialogQueue';

let windows = 0;

/** For each window over the screens, while it stands. */
export function useCover(): void {
  useEffect(() => {
    windows += 1;
    return () => {
      windows -= 1;
    };
  }, []);
}

/** Whether a window lies over the screens, or is about to. */
export const isCovered = (): boolean => windows > 0 || !!dialogQueue.first();
