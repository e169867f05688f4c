/*
 * Renders the root stack inside the navigation wrapper and starts loading ahead once it has
 * mounted.
 */
import { useEffect } from 'react';

import { NavigationWithAnalytics } from '../app/NavigationWithAnalytics';
import { loadAhead } from './loadAhead';
import { makeStack } from './makeStack';
import { ROOT_ROUTES } from './stacks';
import { useBackSteps } from './useBackSteps';

/**
 * Made once, outside the component: a stack made on every render would be a new component type
 * each time, and its screens would lose their state.
 */
const RootStack = makeStack(ROOT_ROUTES, {
  headerShown: false,
  gestureEnabled: false,
  presentation: 'fullScreenModal',
  animation: 'slide_from_bottom',
});

/** Every screen of the app. */
export function AppContainer() {
  useBackSteps();
  // The void keeps the result from React, which would take a returned value for a cleanup
  // function.
  useEffect(() => void loadAhead(), []);
  return (
    <NavigationWithAnalytics>
      <RootStack />
    </NavigationWithAnalytics>
  );
}
