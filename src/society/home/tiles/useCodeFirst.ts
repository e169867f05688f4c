import { useEffect, useState } from 'react';

import { holdIdleTasks } from '../../../app/hooks/whenIdle';
import { InstallableEvent } from '../../../installing/details/InstallableEvent';
import { isCodeOnDevice } from '../../../platform/services/codeFiles';

/** From then on others share a slow network with the code. */
const LONGEST_WAIT = 1500;

const longEnough = () => new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT));

/** What a tap on a tile needs. It asks again for what is lost. */
const loadTapCode = () =>
  Promise.all([import('./openTile'), InstallableEvent.preload()]).catch(() => undefined);

/**
 * On a first visit the code for a tap comes before pictures, for which the hook says whether they wait,
 * and before all that nobody has asked for. Side by side on a slow network all would be late. It comes
 * also where data are dear: the start needs the same file.
 */
export function useCodeFirst(): boolean {
  const [isWaiting, setIsWaiting] = useState(() => !isCodeOnDevice());
  useEffect(() => {
    if (!isWaiting) return;
    const end = holdIdleTasks();
    void Promise.race([loadTapCode(), longEnough()]).then(() => {
      end();
      setIsWaiting(false);
    });
    return end;
  }, [isWaiting]);
  return isWaiting;
}
