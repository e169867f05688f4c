import { useEffect, useEffectEvent } from 'react';
import { Provider } from 'react-redux';
import type { Persistor } from 'redux-persist';

import { NetworkManager } from '../app/requests/NetworkManager';
import type { AppStore } from '../app/store';
import { ErrorBoundary } from '../components/screen/ErrorBoundary';
import { NativeRoot } from '../platform/screen/NativeRoot';
import { PersistGateAndNotifHandler } from './PersistGateAndNotifHandler';
import { Root } from './Root';

type MyAppProps = {
  store: AppStore;
  persistor: Persistor;
  onMount: () => void;
  /** The stored state is back. */
  onRestored: () => void;
};

export function MyApp({ store, persistor, onMount, onRestored }: MyAppProps) {
  const start = useEffectEvent(onMount);
  useEffect(() => {
    start();
    return () => NetworkManager.stop();
  }, []);
  return (
    <ErrorBoundary showReload>
      <Provider store={store}>
        <PersistGateAndNotifHandler persistor={persistor}>
          <NativeRoot>
            <Root onMount={onRestored} />
          </NativeRoot>
        </PersistGateAndNotifHandler>
      </Provider>
    </ErrorBoundary>
  );
}
