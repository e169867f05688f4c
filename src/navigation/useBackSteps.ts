import type { NavigationState, PartialState } from '@react-navigation/native';
import { useEffect } from 'react';

import { navigationRef, NavigationService } from '../app/NavigationService';
import { IS_SINGLE_EVENT } from '../app/build/properties';
import { setBackSteps } from '../platform/screen/backKey';

type State = NavigationState | PartialState<NavigationState>;

/** How often the user can go back from here; tabs remember the way in a history of their own. */
function countBackSteps(state: State | undefined): number {
  if (!state) return 0;
  const index = state.index ?? 0;
  const own = 'history' in state && state.history ? state.history.length - 1 : index;
  return own + countBackSteps(state.routes[index]?.state);
}

/** Below the first screen of the only event there is nothing to go back to. */
const isAtStart = () =>
  IS_SINGLE_EVENT && ['Event', 'tab0'].includes(NavigationService.getCurrentRouteName() ?? '');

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
