import { getIsAuthenticated } from '../../auth/authState';
import { ErrorService } from '../ErrorService';
import { store } from '../store';
import { checkForInternetConnection, hasInternetConnection } from './callApi';

/**
 * Says that something the member asked for has failed. The request path is silent about refusals,
 * and about a lost network when the request was of the kind that nobody waits for.
 * `isAnonymous`: no sign-in was needed.
 */
export async function tellFailure({ isAnonymous = false } = {}): Promise<void> {
  // A session that has ended says so itself.
  if (!isAnonymous && !getIsAuthenticated(store.getState())) return;
  if (await hasInternetConnection()) {
    ErrorService.showErrorAlert({ error: undefined, crashReport: false });
  } else await checkForInternetConnection({ hideAlert: false }).catch(() => undefined);
}
