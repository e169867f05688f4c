import { sendRequest } from '../app/requests/httpClient';
import { runRequest } from '../app/requests/runRequest';
import { NavigationService } from '../app/NavigationService';
import { CONFIGURATOR_URL } from '../app/build/properties';
import type { ParamsOf } from '../app/routes';
import type { AppThunk } from '../app/store';
import { getFullProfile } from '../profile/profileActions';
import { openAuthStep } from '../links/openAuthStep';
import { navigateToStoredRedirect } from '../links/storedTargets';
import { authApi } from './authApi';
import {
  GET_AUTH_SETTINGS,
  GET_LATEST_POLICY,
  GET_PROFILE_SETTINGS,
  getEventInstallContextId,
  getIsAuthenticated,
  getSignIn,
  UPDATE_POLICY,
  updateTerms,
  type AuthSettings,
  type UserData,
  type WithAuth,
} from './authState';
import { AUTH_CONFIRMATION_CONTEXT, AUTH_CONTEXT } from '../app/authSteps';
import { setEventInstallContext } from './gateActions';

async function loadAuthSettings(): Promise<AuthSettings> {
  // The path is fixed: this server knows its society.
  const { data: answer } = await sendRequest({ url: `${CONFIGURATOR_URL}/api/events/societyId` });
  if (typeof answer !== 'object') throw new Error('The login settings are not a record.');
  const { loginSettings, signInBackgroundImageUrl, termsUrl } = answer as Record<string, object>;
  return { ...loginSettings, signInBackgroundImageUrl, termsUrl } as unknown as AuthSettings;
}

/** How members of this society sign in. */
export const getAuthSettings = () =>
  runRequest(GET_AUTH_SETTINGS, async () => ({ data: await loadAuthSettings() }), { report: true });

/** `eventId` "": the society's settings. */
export const getProfileSettings = (eventId: string) =>
  runRequest(GET_PROFILE_SETTINGS, async () => ({
    data: { ...(await authApi.getProfileSettings(eventId)), eventId },
  }));

type AuthStep = ParamsOf<'AuthMainScreen'>;
type NextStep = 'close' | { route?: AuthStep['context']; type?: AuthStep['type'] };

function close(): void {
  // The answers took their time: whoever has closed the sign-in is elsewhere by now.
  if (NavigationService.getCurrentRouteName() !== 'AuthMainScreen') return;
  // Closing forgets it.
  void navigateToStoredRedirect();
  NavigationService.pop();
}

const goOn =
  (next: NextStep): AppThunk =>
  (dispatch, getState) => {
    if (next !== 'close' && !next.route) return;
    if (getEventInstallContextId(getState())) {
      NavigationService.pop();
      void dispatch(setEventInstallContext({ installImmediately: true }));
    } else if (next === 'close') close();
    else openAuthStep(next.route, { type: next.type });
  };

/** Whose sign-in has run out is asked with the next one. */
const getAccount = (state: WithAuth): Partial<UserData> => {
  const { userData, tempUserData } = state.auth;
  if (getSignIn(state) === 'expired') return {};
  return userData.email ? userData : tempUserData;
};

/** Asks a user who accepted an older privacy policy to read the new one, before going on. */
export const verifyPolicyVersion =
  (user?: Partial<UserData>, context = '', nextStep: NextStep = {}): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const load = async () => ({ data: await authApi.getLatestPolicy() });
    const answer = await dispatch(runRequest(GET_LATEST_POLICY, load));
    const { email, acceptedPolicyVersion } = user ?? getAccount(getState());
    // Without an answer the next start asks.
    const latest = answer?.data.version ?? 1;
    if (email && acceptedPolicyVersion && acceptedPolicyVersion < latest) {
      dispatch(updateTerms({ data: { newVersionModalVisible: true, context } }));
    } else dispatch(goOn(nextStep));
  };

/**
 * For who has just agreed to the policy on a form. Answers the accepted version: whoever could not
 * be told is asked again at the next start.
 */
export async function acceptLatestPolicy(accepted?: number): Promise<number> {
  try {
    const { version = 1 } = await authApi.getLatestPolicy();
    await authApi.updateUserPolicy({ data: { version } });
    return version;
  } catch {
    return accepted || 1;
  }
}

/** Takes a version as read by the user, and goes on with the sign-in that asked for it. */
export const updateUserPolicy =
  (version: number, context = ''): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const accept = async () => {
      await authApi.updateUserPolicy({ data: { version } });
      const route = AUTH_CONTEXT.AUTH_CONFIRMATION;
      if (context === 'signin')
        dispatch(goOn({ route, type: AUTH_CONFIRMATION_CONTEXT.EMAIL_SIGNIN }));
      return { version };
    };
    const accepted = await dispatch(runRequest(UPDATE_POLICY, accept));
    // An unconfirmed account has no profile yet.
    if (accepted && getIsAuthenticated(getState())) await dispatch(getFullProfile());
  };
