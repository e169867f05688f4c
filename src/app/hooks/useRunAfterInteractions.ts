import { useEffect, useRef, type DependencyList } from 'react';

import { useTimeout } from './useTimeout';
import { whenIdle } from './whenIdle';

const LATEST_START = 600;

/**
 * Runs `task` once the screen's opening has come to rest, again whenever a value changes.
 * A screen that does not come to rest runs it after 600 ms, and then once more at its rest.
 */
export function useRunAfterInteractions(task: () => void, values: DependencyList = []): void {
  const done = useRef(false);
  const run = () => {
    done.current = true;
    task();
  };
  // The caller's values decide, not the task's identity.
  // eslint-disable-next-line react-hooks/exhaustive-deps
  useEffect(() => whenIdle(run), values);
  useTimeout(() => {
    if (!done.current) run();
  }, LATEST_START);
}
