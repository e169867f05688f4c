import { NavigationService } from '../../app/NavigationService';
import type { RouteTarget } from '../../app/routes';
import { storeData } from '../../app/storage/storage';
import { GO_TO_AFTER_LOGIN } from '../../app/storage/storageKeys';
import { store } from '../../app/store';
import { openSignIn } from '../../app/openSignIn';
import { getIsAuthenticated } from '../../auth/authState';

type Target = RouteTarget & {
  /** Opens the screen after a successful sign-in. */
  redirect?: boolean;
};

/** Opens a screen that needs an account; a signed-out user gets the sign-in screen instead. */
export async function navigateIfLoggedIn({ redirect, ...target }: Target): Promise<void> {
  if (getIsAuthenticated(store.getState())) return NavigationService.navigate(target);
  // The sign-in flow reads it at its end: it must be there before the flow can start.
  if (redirect) await storeData(GO_TO_AFTER_LOGIN, JSON.stringify(target));
  openSignIn({ keepsWanted: redirect });
}
