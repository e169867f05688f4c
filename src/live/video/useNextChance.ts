import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';

import { getIsAuthenticated } from '../../auth/authState';
import { networkState } from '../../platform/services/networkState';

/**
 * Retry: tries again what has failed, once a network that was lost has returned, or a member whose
 * sign-in had run out.
 */
export function useNextChance(hasFailed: boolean, tryAgain: () => void): void {
  const isSignedIn = useSelector(getIsAuthenticated);
  const retry = useEffectEvent(() => {
    if (hasFailed) tryAgain();
  });
  useEffect(() => {
    if (!hasFailed) return;
    let wasLost = false;
    return networkState.listen(({ isConnected }) => {
      if (isConnected && wasLost) retry();
      wasLost = !isConnected;
    });
  }, [hasFailed]);
  useEffect(() => {
    if (isSignedIn) retry();
  }, [isSignedIn]);
}
