import { getInstalledEventIds } from '../app/selectors';
import { getUserToken } from '../app/storage/storage';
import type { AppStore, AppThunk } from '../app/store';
import { getIsAuthenticated, getUserExists } from './authState';
import { logoutUser, removeTokens } from './sessionActions';
import { returnUnsent } from './unsentActions';

/** A token can outlive its user, for instance when the phone's own backup kept only the one. */
export const removeStaleToken = (): AppThunk<Promise<void>> => async (_, getState) => {
  if (!getUserExists(getState()) && (await getUserToken())) await removeTokens();
};

/** An account of an earlier use of the app ends where the society has none any more. */
export function endAccountsWithSociety({ dispatch, getState, subscribe }: AppStore): void {
  let known: object | undefined;
  const check = () => {
    const { settings } = getState().society;
    if (settings === known) return;
    known = settings;
    if (settings.pravikEnabled === false && getUserExists(getState()))
      void dispatch(logoutUser({ isOver: true }));
  };
  check();
  subscribe(check);
}

/**
 * Sends what has waited for a member to sign in, or for an event to be there again; each start of a
 * member's app tries, too.
 */
export function sendWithSignIn({ dispatch, getState, subscribe }: AppStore): void {
  let served = 0;
  const check = () => {
    const state = getState();
    const places = getIsAuthenticated(state) ? getInstalledEventIds(state).length + 1 : 0;
    const isMore = places > served;
    served = places;
    if (isMore) void dispatch(returnUnsent());
  };
  check();
  subscribe(check);
}
