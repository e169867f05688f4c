/*
 * Puts the app into its outer layers: error boundary, store, restore gate and native root.
 * `onMount` runs as soon as these layers stand, while the gate may still be waiting; `onRestored`
 * waits for `Root`, which the gate holds back. Unmounting stops the network manager.
 */
import { useEffect, useEffectEvent } from 'react';
import { Provider } from 'react-redux';
import type { Persistor } from 'redux-persist';
import { PersistGate } from 'redux-persist/integration/react';

import { NetworkManager } from '../app/requests/NetworkManager';
import type { AppStore } from '../app/store';
import { ErrorBoundary } from '../components/screen/ErrorBoundary';
import { NativeRoot } from '../platform/screen/NativeRoot';
import { Root } from './Root';

type MyAppProps = {
  store: AppStore;
  persistor: Persistor;
  onMount: () => void;
  /** The stored state is back. */
  onRestored: () => void;
};

export function MyApp({ store, persistor, onMount, onRestored }: MyAppProps) {
  // Lets the effect run with no dependencies and still call the latest `onMount`.
  const start = useEffectEvent(onMount);
  useEffect(() => {
    start();
    return () => NetworkManager.stop();
  }, []);
  return (
    <ErrorBoundary showReload>
      <Provider store={store}>
        {/* Draws nothing until the stored state is back. */}
        <PersistGate persistor={persistor}>
          <NativeRoot>
            <Root onMount={onRestored} />
          </NativeRoot>
        </PersistGate>
      </Provider>
    </ErrorBoundary>
  );
}
