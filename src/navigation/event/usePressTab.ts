/*
 * Handles a press on a tab. A tab marked for a reset first has its stack restarted, then the press
 * is announced and the tab shown, and a floor plan finally drops its selected places. The route is
 * looked up anew for each step, since the one before may have replaced the navigation state.
 */
import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { CommonActions, type NavigationState, type Route } from '@react-navigation/native';
import { useCallback } from 'react';

import { SCREEN_TYPE } from '../../app/screenTypes';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { resetTabStack, type TabBarNavItem } from '../../content/eventConfigurationState';

type Navigation = BottomTabBarProps['navigation'];
type TabRoute = Route<string> & { state?: NavigationState };

const routeAt = (navigation: Navigation, index: number) =>
  navigation.getState().routes[index] as TabRoute;

/** After an update the tab's screens show what is no longer there: it starts again. */
function restartStack(navigation: Navigation, { name, state }: TabRoute) {
  // A tab whose stack has no state yet has nothing to restart.
  if (!state) return;
  const action = CommonActions.reset({ index: 0, routes: [{ name }] });
  // The target is the inner stack; without it the reset would fall to the tab navigator.
  navigation.dispatch({ ...action, target: state.key });
}

/** The stack of a tab that is pressed again goes back to its first screen by itself. */
function showTab(navigation: Navigation, { key, name }: TabRoute, isFocused: boolean) {
  const event = navigation.emit({ type: 'tabPress', target: key, canPreventDefault: true });
  // The event goes out even for the focused tab, as its stack listens for it; only the navigation
  // is skipped.
  if (isFocused || event.defaultPrevented) return;
  const action = CommonActions.navigate(name);
  navigation.dispatch({ ...action, target: navigation.getState().key });
}

function deselectPlaces({ state }: TabRoute) {
  // Only a stack that stands at its first screen qualifies: at index 1 a detail covers the plan,
  // and its selection stays.
  const root = state?.index === 0 ? state.routes[0] : undefined;
  const params = root?.params as { deselectAllPlaces?: () => void } | undefined;
  params?.deselectAllPlaces?.();
}

export function usePressTab(navigation: Navigation) {
  const dispatch = useAppDispatch();
  return useCallback(
    (index: number, { needsReset, contentKind }: TabBarNavItem) => {
      if (needsReset) {
        dispatch(resetTabStack(index));
        restartStack(navigation, routeAt(navigation, index));
      }
      // Read before showTab, after which the pressed tab would count as focused.
      const isFocused = navigation.getState().index === index;
      showTab(navigation, routeAt(navigation, index), isFocused);
      if (contentKind === SCREEN_TYPE.FLOOR_PLAN) deselectPlaces(routeAt(navigation, index));
    },
    [dispatch, navigation],
  );
}
