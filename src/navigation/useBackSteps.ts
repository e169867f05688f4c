import type { NavigationState, PartialState } from '@react-navigation/native';
import { useEffect } from 'react';

import { navigationRef, NavigationService } from '../app/NavigationService';
import { IS_SINGLE_EVENT } from '../app/build/properties';
import { setBackSteps } from '../platform/screen/backKey';

type State = NavigationState | PartialState<NavigationState>;

/** The routes that the user comes through on the way back; tabs remember it in a history of their own. */
function waysBack({ index = 0, routes, ...state }: State) {
  const keys = 'history' in state && state.history?.map((entry) => (entry as { key?: string }).key);
  return keys ? routes.filter(({ key }) => keys.includes(key)) : routes.slice(0, index + 1);
}

/** How often the user can go back from here. */
function countBackSteps(state: State | undefined): number {
  if (!state) return 0;
  const routes = waysBack(state);
  return routes.reduce((steps, route) => steps + countBackSteps(route.state), routes.length - 1);
}

const FIRST_SCREENS = ['Event', 'tab0', 'EventLegacy', 'LegacyHome'];

/** Below the first screen of the only event there is nothing to go back to. */
const isAtStart = () =>
  IS_SINGLE_EVENT && FIRST_SCREENS.includes(NavigationService.getCurrentRouteName() ?? '');

/** Gives the browser's back button the app's way back. */
export function useBackSteps(): void {
  useEffect(() => {
    const tell = () => {
      const steps = isAtStart() ? 0 : countBackSteps(NavigationService.getState());
      setBackSteps(steps, NavigationService.goBack);
    };
    tell();
    return navigationRef.addListener('state', tell);
  }, []);
}
