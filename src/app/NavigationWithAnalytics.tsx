import { NavigationContainer } from '@react-navigation/native';
import { useEffect, useRef, type ReactNode } from 'react';
import { Platform } from 'react-native';

import { navigationRef, NavigationService } from './NavigationService';
import { APP_NAME } from './build/properties';
import { whenIdle } from './hooks/whenIdle';

export type ReachedRoute = { name: string; params: Record<string, unknown> };

let recordScreen: (route: ReachedRoute) => void = () => undefined;

/** What a screen shows stands in the event's content, which this floor does not know. */
export function setScreenRecorder(recorder: (route: ReachedRoute) => void): void {
  recordScreen = recorder;
}

const itemIdOf = (params: Record<string, unknown>) =>
  (params.item as { id?: unknown } | null | undefined)?.id;

/** The name of the browser's tab. To change it takes browsers a while: the screen comes first. */
function usePageTitle() {
  useEffect(() => {
    if (Platform.OS !== 'web') return undefined;
    let cancel: (() => void) | undefined;
    const show = (options: { title?: string } = {}) => {
      cancel?.();
      cancel = whenIdle(() => {
        document.title = options.title ? `${options.title} · ${APP_NAME}` : APP_NAME;
      });
    };
    show(navigationRef.getCurrentOptions());
    return navigationRef.addListener('options', ({ data }) => show(data.options));
  }, []);
}

const NO_TITLE = { enabled: false };

/** The one navigation container. Tells of every screen that shows something else than the last. */
export function NavigationWithAnalytics({ children }: { children: ReactNode }) {
  usePageTitle();
  const last = useRef<{ name?: string; itemId?: unknown }>({});
  const onStateChange = () => {
    const route = NavigationService.getCurrentRoute();
    if (!route) return;
    const params = route.params ?? {};
    const { name, itemId } = last.current;
    last.current = { name: route.name, itemId: itemIdOf(params) };
    // Its sample is made later: what is passed on the way back must not get that far.
    if (NavigationService.isSteppingBack()) return;
    if (name !== route.name || itemId !== last.current.itemId) {
      recordScreen({ name: route.name, params });
    }
  };
  return (
    <NavigationContainer ref={navigationRef} onStateChange={onStateChange} documentTitle={NO_TITLE}>
      {children}
    </NavigationContainer>
  );
}
