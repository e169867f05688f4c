import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useSelector } from 'react-redux';

import { getNetworkInfo } from '../requests/networkState';
import { useTimeout } from './useTimeout';

const RETRY_DELAY = 10_000;

/**
 * Retry: while something could not be loaded, asks for it again, at once when the network or the
 * screen is back, else every ten seconds.
 */
export function useAskAgain(hasFailed: boolean, ask: () => void): void {
  const isOnline = useSelector(getNetworkInfo).isConnected !== false;
  const isInFront = useIsFocused();
  const canAsk = isOnline && isInFront;
  const couldAsk = useRef(canAsk);
  const returned = useEffectEvent(() => hasFailed && ask());
  useEffect(() => {
    if (canAsk && !couldAsk.current) returned();
    couldAsk.current = canAsk;
  }, [canAsk]);
  useTimeout(ask, hasFailed && canAsk ? RETRY_DELAY : null);
}
