import { sendRequest } from '../app/requests/httpClient';
import { runRequest } from '../app/requests/runRequest';
import { failureTeller } from '../app/requests/tellFailure';
import { CONFIGURATOR_URL } from '../app/build/properties';
import type { ParamsOf } from '../app/routes';
import type { OpenScreen } from '../app/screenInFront';
import type { AppThunk } from '../app/store';
import { getFullProfile } from '../profile/profileActions';
import { openNextAuthStep } from '../links/openAuthStep';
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
import { goOnToEvent } from './gateActions';

type Answer = Partial<AuthSettings> & { loginSettings?: Partial<AuthSettings> | null };

async function fetchAuthSettings(): Promise<AuthSettings> {
  // The path is fixed: this server knows its society.
  const { data: answer } = await sendRequest({ url: `${CONFIGURATOR_URL}/api/events/societyId` });
  if (typeof answer !== 'object') throw new Error('The login settings are not a record.');
  const { loginSettings, signInBackgroundImageUrl, termsUrl } = answer as Answer;
  const { externalLoginSettings: organisation, type } = loginSettings ?? {};
  return {
    ...loginSettings,
    // Who names no login of an organisation leaves only this way in.
    type: organisation?.externalLoginOptions ? type : 'email',
    signInBackgroundImageUrl,
    termsUrl,
  } as AuthSettings;
}

/** How members of this society sign in. */
export const loadAuthSettings = () =>
  runRequest(GET_AUTH_SETTINGS, async () => ({ data: await fetchAuthSettings() }), {
    report: true,
  });

/** `eventId` "": the society's settings. */
export const loadProfileSettings = (eventId: string) =>
  runRequest(
    GET_PROFILE_SETTINGS,
    async () => ({ data: { ...(await authApi.getProfileSettings(eventId)), eventId } }),
    { start: { eventId } },
  );

type AuthStep = ParamsOf<'AuthMainScreen'>;
type NextStep = 'close' | Pick<AuthStep, 'context' | 'type'>;

function close(signIn: OpenScreen): void {
  // Closing forgets it.
  if (signIn.isInFront()) void navigateToStoredRedirect();
  signIn.close();
}

/** What follows a sign-in, on the screen where it was made. */
export const endSignIn =
  (signIn: OpenScreen, next: NextStep): AppThunk =>
  (dispatch, getState) => {
    if (getEventInstallContextId(getState())) dispatch(goOnToEvent(signIn));
    else if (next === 'close') close(signIn);
    else openNextAuthStep(signIn, next.context, { type: next.type });
  };

/** Whose sign-in has run out is asked with the next one. */
const getAccount = (state: WithAuth): Partial<UserData> => {
  const { userData, tempUserData } = state.auth;
  if (getSignIn(state) === 'expired') return {};
  return userData.email ? userData : tempUserData;
};

/** Of a sign-in that waits for its member to accept a new policy. */
let goOnOnceAccepted: AppThunk | undefined;

/** Asks a user who accepted an older privacy policy to read the new one, before going on. */
export const verifyPolicyVersion =
  (user?: Partial<UserData>, context = '', goOn?: AppThunk): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const load = async () => ({ data: await authApi.getLatestPolicy() });
    const answer = await dispatch(runRequest(GET_LATEST_POLICY, load));
    const { email, acceptedPolicyVersion } = user ?? getAccount(getState());
    // Without an answer the next start asks.
    const latest = answer?.data.version ?? 1;
    if (email && acceptedPolicyVersion && acceptedPolicyVersion < latest) {
      goOnOnceAccepted = goOn ?? goOnOnceAccepted;
      // A check that began before the sign-in must not hide what that one asks.
      const asker = context || getState().auth.terms.context;
      dispatch(updateTerms({ data: { newVersionModalVisible: true, context: asker } }));
    } else if (goOn) dispatch(goOn);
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
  (version: number): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const accept = async () => {
      await authApi.updateUserPolicy({ data: { version } });
      if (goOnOnceAccepted) dispatch(goOnOnceAccepted);
      goOnOnceAccepted = undefined;
      return { version };
    };
    const tellFailure = failureTeller({ isAnonymous: !getIsAuthenticated(getState()) });
    if (!(await dispatch(runRequest(UPDATE_POLICY, accept)))) return tellFailure();
    // An unconfirmed account has no profile yet.
    if (getIsAuthenticated(getState())) await dispatch(getFullProfile());
  };
