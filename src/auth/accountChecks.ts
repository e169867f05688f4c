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

/** Whoever signs in, and each start of a member's app, sends what has waited for it. */
export function sendWithSignIn({ dispatch, getState, subscribe }: AppStore): void {
  let wasMember = false;
  const check = () => {
    const isMember = getIsAuthenticated(getState());
    const hasEntered = isMember && !wasMember;
    wasMember = isMember;
    if (hasEntered) void dispatch(returnUnsent());
  };
  check();
  subscribe(check);
}
