import { NavigationWithAnalytics } from '../app/NavigationWithAnalytics';
import { makeStack } from './makeStack';
import { ROOT_ROUTES } from './stacks';
import { useBackSteps } from './useBackSteps';

const RootStack = makeStack(ROOT_ROUTES, {
  headerShown: false,
  gestureEnabled: false,
  presentation: 'fullScreenModal',
});

/** Every screen of the app. */
export function AppContainer() {
  useBackSteps();
  return (
    <NavigationWithAnalytics>
      <RootStack />
    </NavigationWithAnalytics>
  );
}
