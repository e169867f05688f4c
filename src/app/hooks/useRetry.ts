import { useSelector } from 'react-redux';

import { getNetworkInfo } from '../requests/networkState';
import { useAppState } from './useAppState';
import { useTimeout } from './useTimeout';

const DELAY = 5000;

/** Retries what could not be loaded while there is a network and somebody looks. */
export function useRetry(hasFailed: boolean, load: () => void): void {
  const isConnected = useSelector(getNetworkInfo).isConnected !== false;
  const isActive = useAppState() === 'active';
  useTimeout(load, hasFailed && isConnected && isActive ? DELAY : null);
}
