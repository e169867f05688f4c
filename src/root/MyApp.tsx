import { useEffect } from 'react';
import { LogBox } from 'react-native';
import { Provider } from 'react-redux';

import { AnalyticsService } from '../app/AnalyticsService';
import { hasInternetConnection } from '../app/callApi';
import { setLocale } from '../app/dates';
import { NetworkManager } from '../app/NetworkManager';
import { IS_SINGLE_EVENT } from '../app/properties';
import { ErrorBoundary } from '../components/screen/ErrorBoundary';
import { device, hideSplash, lockPortrait } from '../platform/device';
import { NativeRoot } from '../platform/NativeRoot';
import { createStore } from './createStore';
import { PersistGateAndNotifHandler } from './PersistGateAndNotifHandler';
import { Root } from './Root';

/** Reads the stored state while the first components are still being made. */
const { store, persistor } = createStore();

async function start() {
  if (!device.isTablet) await lockPortrait();
  // Online, a single event's own start hides it once there is something to see.
  if (!IS_SINGLE_EVENT || !(await hasInternetConnection())) await hideSplash();
  LogBox.ignoreAllLogs();
  setLocale();
  NetworkManager.start();
  void AnalyticsService.setup();
}

export function MyApp() {
  useEffect(() => {
    void start();
    return () => NetworkManager.stop();
  }, []);
  return (
    <ErrorBoundary showReload>
      <Provider store={store}>
        <PersistGateAndNotifHandler persistor={persistor}>
          <NativeRoot>
            <Root />
          </NativeRoot>
        </PersistGateAndNotifHandler>
      </Provider>
    </ErrorBoundary>
  );
}
