import { useEffect, useEffectEvent } from 'react';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';

import { PRAVIK_SOCKET_URL } from '../app/build/properties';
import { getAppColors } from '../app/selectors';
import { SocketProvider } from '../app/requests/SocketProvider';
import { useIsIdle } from '../app/hooks/useIsIdle';
import { later } from '../components/later';
import { DialogHost } from '../components/prompts/DialogHost';
import { ThemeProvider } from '../components/theme/ThemeProvider';
import { AppContainer } from '../navigation/AppContainer';
import { device } from '../platform/device/device';
import { Snackbar } from './Snackbar';
import { StatusPlace } from './StatusPlace';

const Prompts = later(async () => (await import('./Prompts')).Prompts, {
  meanwhile: () => null,
  isOptional: true,
});

/**
 * They wait until the first screen stands; whatever they are to show waits for them. What tells of a
 * lost network needs no file of its own: the same network may have lost that.
 */
function LatePrompts() {
  return (
    useIsIdle() && (
      <>
        <Prompts />
        <StatusPlace>
          <Snackbar />
        </StatusPlace>
        <DialogHost />
      </>
    )
  );
}

/** Browsers measure later; without these nothing would be drawn until then. */
const windowMetrics = initialWindowMetrics ?? {
  frame: { x: 0, y: 0, ...device.window },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};

/** Everything that needs the restored store. */
export function Root({ onMount }: { onMount: () => void }) {
  const colors = useSelector(getAppColors);
  const start = useEffectEvent(onMount);
  useEffect(() => start(), []);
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
