/*
 * Turns the system's network reports into the app's own shape, for a single read or for a listener
 * that gets a first read and then the changes.
 */
import * as Network from 'expo-network';

export type NetworkState = {
  type: string | null;
  isConnected?: boolean;
  /** Empty while undetermined. */
  isInternetReachable?: boolean | null;
  details?: { isConnectionExpensive?: boolean } | null;
};

export type NetworkStateService = {
  read(): Promise<NetworkState>;
  /** Calls `listener` with the present state soon, then on every change. Answers its removal. */
  listen(listener: (state: NetworkState) => void): () => void;
};

const asState = ({ type, isConnected, isInternetReachable }: Network.NetworkState) => ({
  type: type ?? null,
  isConnected,
  isInternetReachable,
  details: { isConnectionExpensive: type === Network.NetworkStateType.CELLULAR },
});

const read = async () => asState(await Network.getNetworkStateAsync());

export const networkState: NetworkStateService = {
  read,
  listen(listener) {
    // True after the first report. A change that arrives while the first read is under way wins:
    // the read's answer may be older and is dropped.
    let reported = false;
    const report = (state: NetworkState) => {
      reported = true;
      listener(state);
    };
    const subscription = Network.addNetworkStateListener((state) => report(asState(state)));
    // The system reports changes only.
    read().then(
      (state) => !reported && report(state),
      () => undefined,
    );
    return () => {
      // Keeps a read that is still under way from calling the listener after its removal.
      reported = true;
      subscription.remove();
    };
  },
};
