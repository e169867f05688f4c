import type { NavigationState, PartialState } from '@react-navigation/native';
import { useEffect } from 'react';

import { navigationRef, NavigationService } from '../app/NavigationService';
import { setBackSteps } from '../platform/backKey';

type State = NavigationState | PartialState<NavigationState>;

/** How often the user can go back from here; tabs remember the way in a history of their own. */
export function countBackSteps(state: State | undefined): number {
  if (!state) return 0;
  const index = state.index ?? 0;
  const own = 'history' in state && state.history ? state.history.length - 1 : index;
  return own + countBackSteps(state.routes[index]?.state);
}

/** Gives the browser's back button the app's way back. */
export function useBackSteps(): void {
  useEffect(() => {
    const tell = () =>
      setBackSteps(countBackSteps(NavigationService.getState()), NavigationService.goBack);
    tell();
    return navigationRef.addListener('state', tell);
  }, []);
}
