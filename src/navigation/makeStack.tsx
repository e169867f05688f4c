import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';

import type { RouteName, StackName } from '../app/routes';
import { getRouteId } from '../app/NavigationService';
import type { routeHeader } from '../components/header/useNavigationScreenOptions';
import { getBarColor, getHeaderTintColor } from '../components/theme/colors';
import { Palette } from '../components/theme/palette';
import { createStack } from './createStack';
import { screenOf } from './screens';

export type StackRoute = {
  name: RouteName | StackName;
  component?: ComponentType;
  /** A further screen inside a modal stack, which can go back or close the whole stack. */
  inModalStack?: boolean;
  initialParams?: object;
  options?: NativeStackNavigationOptions | ReturnType<typeof routeHeader>;
};

/** How a screen looks until it has set its own header. */
const firstHeader = (): NativeStackNavigationOptions => ({
  title: '',
  headerStyle: { backgroundColor: getBarColor() },
  headerTintColor: getHeaderTintColor(),
  headerShadowVisible: false,
  contentStyle: { backgroundColor: Palette.WHITE },
  // Android's own would show the texts of both screens over each other.
  animation: 'ios_from_right',
});

/** A stack of screens from the table of screens, that opens on the first of its routes. */
export function makeStack(
  routes: StackRoute[],
  options?: NativeStackNavigationOptions,
): ComponentType {
  const Stack = createStack();
  // A route without a screen fails at the start, not under a member's finger.
  const screens = routes.map((route) => ({
    ...route,
    component: route.component ?? screenOf(route.name as RouteName),
  }));
  return function ScreenStack() {
    return (
      <Stack.Navigator screenOptions={() => ({ ...firstHeader(), ...options })}>
        {screens.map(({ name, component, inModalStack, initialParams, options: ofRoute }) => (
          <Stack.Screen
            key={name}
            name={name}
            component={component}
            initialParams={inModalStack ? { inModalStack } : initialParams}
            getId={getRouteId}
            options={ofRoute}
          />
        ))}
      </Stack.Navigator>
    );
  };
}
