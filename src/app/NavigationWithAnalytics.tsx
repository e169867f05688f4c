import { NavigationContainer } from '@react-navigation/native';
import { useRef, type ReactNode } from 'react';

import { navigationRef, NavigationService } from './NavigationService';
import { APP_NAME } from './build/properties';

export type ReachedRoute = { name: string; params: Record<string, unknown> };

let recordScreen: (route: ReachedRoute) => void = () => undefined;

/** What a screen shows stands in the event's content, which this floor does not know. */
export function setScreenRecorder(recorder: (route: ReachedRoute) => void): void {
  recordScreen = recorder;
}

const itemIdOf = (params: Record<string, unknown>) =>
  (params.item as { id?: unknown } | null | undefined)?.id;

type Options = { title?: string } | undefined;

const documentTitle = {
  formatter: (options: Options) => (options?.title ? `${options.title} · ${APP_NAME}` : APP_NAME),
};

/** The one navigation container. Tells of every screen that shows something else than the last. */
export function NavigationWithAnalytics({ children }: { children: ReactNode }) {
  const last = useRef<{ name?: string; itemId?: unknown }>({});
  const onStateChange = () => {
    const route = NavigationService.getCurrentRoute();
    if (!route) return;
    const params = route.params ?? {};
    const { name, itemId } = last.current;
    last.current = { name: route.name, itemId: itemIdOf(params) };
    if (name !== route.name || itemId !== last.current.itemId) {
      recordScreen({ name: route.name, params });
    }
  };
  return (
    <NavigationContainer
      ref={navigationRef}
      onStateChange={onStateChange}
      documentTitle={documentTitle}
    >
      {children}
    </NavigationContainer>
  );
}
