import { useEffect } from 'react';

import { NavigationWithAnalytics } from '../app/NavigationWithAnalytics';
import { whenIdle } from '../app/hooks/whenIdle';
import { makeStack } from './makeStack';
import { loadEventShells, ROOT_ROUTES } from './stacks';
import { useBackSteps } from './useBackSteps';

const RootStack = makeStack(ROOT_ROUTES, {
  headerShown: false,
  gestureEnabled: false,
  presentation: 'fullScreenModal',
  animation: 'slide_from_bottom',
});

const preloadEvent = async () => (await loadEventShells()).preloadFirstPages();

/** Every screen of the app. */
export function AppContainer() {
  useBackSteps();
  // An event is what members open next.
  useEffect(() => whenIdle(() => void preloadEvent().catch(() => undefined)), []);
  return (
    <NavigationWithAnalytics>
      <RootStack />
    </NavigationWithAnalytics>
  );
}
