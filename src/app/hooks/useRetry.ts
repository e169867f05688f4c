import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';

import { getNetworkInfo } from '../requests/networkState';
import { spreadOut } from '../../platform/services/spreadOut';
import { useAppState } from './useAppState';

const DELAY = 5000;
const LONGEST_DELAY = 60_000;
/** The network or the app has just come back. */
const SOON = 500;

/** Backoff: a hall full of phones must not keep a server down that has just failed. */
const delayAfter = (tries: number) => Math.min(DELAY * 2 ** Math.max(0, tries - 1), LONGEST_DELAY);

/** Retries what could not be loaded while there is a network and somebody looks. */
export function useRetry(hasFailed: boolean, load: () => unknown): void {
  const isConnected = useSelector(getNetworkInfo).isConnected !== false;
  const isActive = useAppState() === 'active';
  const canTry = isConnected && isActive;
  const [isBack, setIsBack] = useState(false);
  if (!canTry && !isBack) setIsBack(true);
  // Some loads leave what they failed for as it was: the next try comes all the same.
  const [isTrying, setIsTrying] = useState(false);
  const [tries, setTries] = useState(0);
  const hasWorked = tries > 0 && !hasFailed && !isTrying;
  useEffect(() => {
    if (!hasWorked) return;
    // Some loads only begin anew, and fail a moment later.
    const timer = setTimeout(() => setTries(0), LONGEST_DELAY);
    return () => clearTimeout(timer);
  }, [hasWorked]);
  const tryAgain = useEffectEvent(async () => {
    setIsBack(false);
    setIsTrying(true);
    setTries(isBack ? 1 : tries + 1);
    try {
      await load();
    } catch {
      // It shows as what has failed before.
    }
    setIsTrying(false);
  });
  const isDue = hasFailed && canTry && !isTrying;
  const delay = isBack ? SOON : delayAfter(tries);
  useEffect(() => {
    if (!isDue) return;
    const timer = setTimeout(() => void tryAgain(), spreadOut(delay));
    return () => clearTimeout(timer);
    // A try may end before it shows: the next one comes all the same.
  }, [isDue, delay, tries]);
}
