/*
 * Builds the state afresh from the browser's `navigator` for each read and each report.
 */
import type { NetworkState, NetworkStateService } from './networkState';

export type { NetworkState, NetworkStateService };

type Connection = { type?: string; saveData?: boolean };

function current(): NetworkState {
  // Not every browser tells the kind of the connection.
  const connection = (navigator as { connection?: Connection }).connection;
  // Without `connection` the type is null and the cost counts as low; with `saveData` even wifi
  // counts as expensive.
  return {
    type: connection?.type ?? null,
    isConnected: navigator.onLine,
    isInternetReachable: navigator.onLine,
    details: { isConnectionExpensive: connection?.type === 'cellular' || !!connection?.saveData },
  };
}

export const networkState: NetworkStateService = {
  read: async () => current(),
  listen(listener) {
    const report = () => listener(current());
    // Put off by a timer, so the caller holds the removal before the first call and can still
    // cancel it.
    const first = setTimeout(report, 0);
    window.addEventListener('online', report);
    window.addEventListener('offline', report);
    return () => {
      clearTimeout(first);
      window.removeEventListener('online', report);
      window.removeEventListener('offline', report);
    };
  },
};
