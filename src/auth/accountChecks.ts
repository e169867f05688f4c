import { getUserToken } from '../app/storage/storage';
import type { AppStore, AppThunk } from '../app/store';
import { getUserExists } from './authState';
import { logoutUser, removeTokens } from './sessionActions';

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
    if (settings.pravikEnabled === false && getUserExists(getState())) void dispatch(logoutUser());
  };
  check();
  subscribe(check);
}
