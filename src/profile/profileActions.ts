import type { AppThunk } from '../app/store';
import { getIsAuthenticated, getLoggedUserId, setUserData } from '../auth/authState';
import { usersApi } from '../people/usersApi';

/** Brings the signed-in user's own profile up to date. A failure leaves it as it was. */
export const getFullProfile = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  // The backend shows no profile before the e-mail address is confirmed.
  if (!getIsAuthenticated(getState())) return;
  const profile = await usersApi.getUser({ id: 'me', hideAlert: true }).catch(() => undefined);
  // Somebody else may have signed in since.
  if (profile && profile.id === getLoggedUserId(getState())) dispatch(setUserData(profile));
};
