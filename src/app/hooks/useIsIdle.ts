import { useEffect, useState } from 'react';

import { whenIdle } from './whenIdle';

/**
 * Defers what is not urgent. False while a screen comes up: what can wait comes once that is done.
 */
export function useIsIdle(): boolean {
  const [isIdle, setIsIdle] = useState(false);
  useEffect(() => whenIdle(() => setIsIdle(true)), []);
  return isIdle;
}
