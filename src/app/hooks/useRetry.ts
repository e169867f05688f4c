import { useState } from 'react';
import { useSelector } from 'react-redux';

import { getNetworkInfo } from '../requests/networkState';
import { useAppState } from './useAppState';
import { useTimeout } from './useTimeout';

const DELAY = 5000;
/** The network or the app has just come back. */
const SOON = 500;

/** Retries what could not be loaded while there is a network and somebody looks. */
export function useRetry(hasFailed: boolean, load: () => unknown): void {
  const isConnected = useSelector(getNetworkInfo).isConnected !== false;
  const isActive = useAppState() === 'active';
  const canTry = isConnected && isActive;
  const [isBack, setIsBack] = useState(false);
  if (!canTry && !isBack) setIsBack(true);
  // Some loads leave what they failed for as it was: the next try comes all the same.
  const [isTrying, setIsTrying] = useState(false);
  const tryAgain = async () => {
    setIsBack(false);
    setIsTrying(true);
    await load();
    setIsTrying(false);
  };
  const delay = isBack ? SOON : DELAY;
  useTimeout(() => void tryAgain(), hasFailed && canTry && !isTrying ? delay : null);
}
