import { useEffect } from 'react';
import { AppState, LogBox } from 'react-native';
import { Provider } from 'react-redux';

import { hasInternetConnection } from '../app/requests/callApi';
import { NetworkManager } from '../app/requests/NetworkManager';
import { IS_SINGLE_EVENT } from '../app/build/properties';
import { whenIdle } from '../app/hooks/whenIdle';
import { ErrorBoundary } from '../components/screen/ErrorBoundary';
import { device, hideSplash, lockPortrait } from '../platform/device/device';
import { NativeRoot } from '../platform/screen/NativeRoot';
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
  // None of this is needed to draw the first screen.
  whenIdle(async () => {
    NetworkManager.start();
    const { setLocale } = await import('../app/dates/dates');
    setLocale();
    const { AnalyticsService } = await import('../app/analytics/AnalyticsService');
    await AnalyticsService.setup();
  });
}

/** Android stops the timers of an app in the background, and what is still to be written with them. */
function useFlushInBackground() {
  useEffect(() => {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state !== 'active') void persistor.flush().catch(() => undefined);
    });
    return () => subscription.remove();
  }, []);
}

export function MyApp() {
  useFlushInBackground();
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
