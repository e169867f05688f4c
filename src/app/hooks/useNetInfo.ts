/*
 * Subscribes a component to the platform's network reports and keeps the latest in local state. A
 * caller that passes a message also gets it as a snackbar.
 */
import { useEffect, useState } from 'react';

import { networkState, type NetworkState } from '../../platform/services/networkState';
import { setSnackbarMessage } from '../uiState';
import { useAppDispatch } from './useAppDispatch';

type Options = { isConnectionExpensiveMessage?: string };

/** The last reported network state; connected until the first report. */
export function useNetInfo({ isConnectionExpensiveMessage }: Options = {}): NetworkState {
  const dispatch = useAppDispatch();
  const [state, setState] = useState<NetworkState>({ type: null, isConnected: true });
  useEffect(
    () =>
      networkState.listen((reported) => {
        setState(reported);
        // Shown again with each report that calls the connection expensive, not just when it
        // becomes so.
        if (isConnectionExpensiveMessage && reported.details?.isConnectionExpensive) {
          dispatch(setSnackbarMessage(isConnectionExpensiveMessage));
        }
      }),
    [dispatch, isConnectionExpensiveMessage],
  );
  return state;
}
