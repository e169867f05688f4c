import { useEffect, useEffectEvent, useState, type ComponentType } from 'react';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';

import { getNetworkInfo } from '../app/requests/networkState';
import { PRAVIK_SOCKET_URL } from '../app/build/properties';
import { getAppColors, getCurrentEvent } from '../app/selectors';
import { SocketProvider } from '../app/requests/SocketProvider';
import { getUserToken } from '../app/storage/storage';
import type { AppState } from '../app/store';
import { useAppDispatch } from '../app/hooks/useAppDispatch';
import { useAppState } from '../app/hooks/useAppState';
import { whenIdle } from '../app/hooks/whenIdle';
import { ThemeProvider } from '../components/theme/ThemeProvider';
import { AppContainer } from '../navigation/AppContainer';
import { device } from '../platform/device/device';

/**
 * They wait until the first screen stands; whatever they are to show waits for them. If the
 * connection is lost before, they come when it is back.
 */
function LatePrompts() {
  const { isConnected } = useSelector(getNetworkInfo);
  const [Prompts, setPrompts] = useState<ComponentType>();
  useEffect(() => {
    if (Prompts) return;
    const load = async () => {
      const loaded = await import('./Prompts');
      setPrompts(() => loaded.Prompts);
    };
    return whenIdle(() => void load().catch(() => undefined));
  }, [Prompts, isConnected]);
  return Prompts && <Prompts />;
}

const getUserExists = ({ auth: { userData, tempUserData } }: AppState) =>
  Boolean(userData.id || tempUserData.id);

/** A token can outlive its user, for instance when the phone's own backup kept only the one. */
function useStaleTokenRemoval() {
  const userExists = useSelector(getUserExists);
  const check = useEffectEvent(async () => {
    if (!userExists && (await getUserToken()))
      await (await import('../auth/sessionActions')).removeTokens();
  });
  useEffect(() => whenIdle(() => void check()), []);
}

/** Brings the open event's personal data up to date each time the app comes to the front. */
function useForegroundSync() {
  const appState = useAppState();
  const event = useSelector(getCurrentEvent);
  const dispatch = useAppDispatch();
  const sync = useEffectEvent(async () => {
    if (!event.id) return;
    const { syncEverything } = await import('../personal/syncActions');
    await dispatch(syncEverything({ event, silentMode: false }));
  });
  useEffect(() => {
    if (appState === 'active') void sync();
  }, [appState]);
}

/** Browsers measure later; without these nothing would be drawn until then. */
const windowMetrics = initialWindowMetrics ?? {
  frame: { x: 0, y: 0, ...device.window },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};

/** Everything that needs the restored store. */
export function Root() {
  const colors = useSelector(getAppColors);
  useStaleTokenRemoval();
  useForegroundSync();
  return (
    <SafeAreaProvider initialMetrics={windowMetrics}>
      <ThemeProvider colors={colors}>
        <SocketProvider url={PRAVIK_SOCKET_URL}>
          <AppContainer />
        </SocketProvider>
        <LatePrompts />
      </ThemeProvider>
    </SafeAreaProvider>
  );
}
