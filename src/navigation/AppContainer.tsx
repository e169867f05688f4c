import { NavigationWithAnalytics } from '../app/NavigationWithAnalytics';
import { makeStack } from './makeStack';
import { ROOT_ROUTES } from './stacks';

const RootStack = makeStack(ROOT_ROUTES, {
  headerShown: false,
  gestureEnabled: false,
  presentation: 'fullScreenModal',
});

/** Every screen of the app. */
export function AppContainer() {
  return (
    <NavigationWithAnalytics>
      <RootStack />
    </NavigationWithAnalytics>
  );
}
