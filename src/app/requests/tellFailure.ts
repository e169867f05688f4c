import { getIsAuthenticated, getLoggedUserId } from '../../auth/authState';
import { ErrorService } from '../ErrorService';
import { store } from '../store';
import { checkForInternetConnection, hasInternetConnection } from './callApi';

/**
 * Says that something the user asked for has failed. The request path is silent about refusals, and
 * about a lost network when the request was of the kind that nobody waits for.
 */
export async function tellFailure(): Promise<void> {
  if (await hasInternetConnection()) {
    ErrorService.showErrorAlert({ error: undefined, crashReport: false });
  } else await checkForInternetConnection({ hideAlert: false }).catch(() => undefined);
}

/**
 * The same for what needs a sign-in, unless `isAnonymous`. Made before the request: what fails after
 * the member has left says nothing to the next one, and a session that has ended says so itself.
 */
export function failureTeller({ isAnonymous = false } = {}): () => Promise<void> {
  if (isAnonymous) return tellFailure;
  const member = getLoggedUserId(store.getState());
  return async () => {
    const state = store.getState();
    const hasLeft = !!member && getLoggedUserId(state) !== member;
    if (getIsAuthenticated(state) && !hasLeft) await tellFailure();
  };
}
