import { SIGNIN } from '../app/constants';
import { NavigationService } from '../app/NavigationService';
import { getNetworkInfo } from '../app/requests/networkState';
import { store } from '../app/store';
import { getOnBoardingVisibility, getSignInCompleteVisibility } from '../auth/authState';

const stackName = 'AuthMainScreenStack';

/** Opens the step that a fresh sign-in or the onboarding still owes the user. */
export function showImmediateScreenIfNeeded(): void {
  const state = store.getState();
  // Its steps cannot be finished without a network: they wait for the next opening.
  if (getNetworkInfo(state).isConnected === false) return;
  if (getSignInCompleteVisibility(state)) {
    const params = { context: SIGNIN, hideLeftIcon: true };
    NavigationService.navigate({ stackName, screenName: 'ProfileEdit', params });
  } else if (getOnBoardingVisibility(state)) NavigationService.navigate({ stackName });
}
