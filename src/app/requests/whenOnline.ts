import { networkState } from '../../platform/services/networkState';

const waiting = new Map<string, () => void>();
let stopListening: (() => void) | undefined;

/** Deferred retry: runs the work once the network is back; of each key only the last one given. */
export function whenOnline(key: string, work: () => void): void {
  waiting.set(key, work);
  stopListening ??= networkState.listen(({ isConnected, isInternetReachable }) => {
    if (!isConnected && !isInternetReachable) return;
    stopListening?.();
    stopListening = undefined;
    const works = [...waiting.values()];
    waiting.clear();
    for (const next of works) next();
  });
}
