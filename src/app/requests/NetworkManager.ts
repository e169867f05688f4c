/*
 * Forwards network reports from the platform to the store, between `start` and `stop`.
 */
import { networkState } from '../../platform/services/networkState';
import { setNetworkInfo } from './networkState';
import { store } from '../store';
import { translate } from '../texts/TranslationService';
import { setSnackbarMessage } from '../uiState';

let unsubscribe: (() => void) | undefined;

/** Keeps the `network` slice current and says when the connection is gone. */
export const NetworkManager = {
  start(): void {
    // A second `start` replaces the first subscription; with two, each report would be dispatched
    // twice.
    unsubscribe?.();
    unsubscribe = networkState.listen((state) => {
      // An unknown state, null or undefined, does not count as offline.
      if (state.isConnected === false) {
        store.dispatch(setSnackbarMessage(translate('warningNoNetworkTitle')));
      }
      store.dispatch(setNetworkInfo(state));
    });
  },
  stop(): void {
    unsubscribe?.();
    unsubscribe = undefined;
  },
};
