import { useEffect, useEffectEvent } from 'react';

import { networkState } from '../../platform/services/networkState';

/** Retry: tries again what has failed, once a network that was lost has returned. */
export function useNextNetwork(hasFailed: boolean, tryAgain: () => void): void {
  const retry = useEffectEvent(tryAgain);
  useEffect(() => {
    if (!hasFailed) return;
    let wasLost = false;
    return networkState.listen(({ isConnected }) => {
      if (isConnected && wasLost) retry();
      wasLost = !isConnected;
    });
  }, [hasFailed]);
}
