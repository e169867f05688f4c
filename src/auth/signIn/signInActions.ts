/*
 * Signs members in, by e-mail or with an outside organisation's password, and makes the device
 * theirs. The e-mail way has two steps: the first looks the address up and opens the password or
 * the registration form, the second logs in. Login answers go through `processLoginData`, which
 * keeps the token, fills the store and lets the policy check decide when the sign-in moves on.
 * `keepToken` also serves registrations, which don't set the push service's external user id.
 */
import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import { PushService } from '../../app/PushService';
import { IS_KOV_APP } from '../../app/build/properties';
import { runRequest } from '../../app/requests/runRequest';
import { screenInFront, type OpenScreen } from '../../app/screenInFront';
import { storeUserToken } from '../../app/storage/storage';
import { getCurrentEvent } from '../../app/selectors';
import { store, type AppThunk } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { showAlert } from '../../platform/dialogs/dialog';
import { getFullProfile } from '../../profile/profileActions';
import { addUserAnalyticsSample } from '../../profile/userSample';
import { updateUserEventInstallations } from '../../content/updateUserEventInstallations';
import { openNextAuthStep } from '../../links/openAuthStep';
import { checkIfUserIsAttendee } from '../attendeeCheck';
import { authApi } from '../authApi';
import {
  CHECK_IF_EMAIL_EXISTS,
  GRANT_TYPE_PASSWORD_LOGIN,
  getDataOwner,
  getEventInstallContext,
  isEventAttendeeRestriction,
  PRAVIK_LOGIN,
  setLoginType,
  userIsAttendee,
  withPlainTokens,
  type LoginResponse,
  type WithAuth,
} from '../authState';
import { AUTH_CONFIRMATION_CONTEXT, AUTH_CONTEXT } from '../../app/authSteps';
import { encodeState, getOAuthState } from '../outsideLogin/oauthParameters';
import { handOver } from '../sessionActions';
import { endSignIn, verifyPolicyVersion } from '../settingsActions';
import { loginFailure } from './loginFailure';

/** Answers once it has been read. */
export const showConfirmationEmailWarning = () =>
  new Promise<void>((answer) => {
    const text = (part: string) => translate(`createAccountEmailConfirmationWarning${part}`);
    // The button is the one way out of the dialog. Could it be cancelled, the promise would stay
    // open and the sign-in that awaits it would hang.
    showAlert(text('Title'), text('Message'), [{ text: text('ConfirmButton'), onPress: answer }], {
      cancelable: false,
    });
  });

/** The device is the account's from now on. The token stays out of the store. */
export async function keepToken<Answer extends { id?: number; token?: string }>(
  { token = '', ...answer }: Answer,
  { isSignIn = false } = {},
) {
  // Must come before the token is stored: for another member's device `handOver` clears
  // everything, including the stored token and the push tags set below.
  await store.dispatch(handOver(answer.id));
  await storeUserToken(token);
  // First: the push service forgets the tags that a device got before its user was known.
  if (isSignIn) PushService.setExternalUserId(String(answer.id));
  PushService.addUserTag(answer.id!);
  PushService.addMemberTag();
  return answer;
}

type LoginOptions = { externalLogin?: boolean; skipsPolicy?: boolean };

/** What every way of signing in ends with. */
export const processLoginData =
  (
    login: LoginResponse,
    signIn: OpenScreen,
    { externalLogin = false, skipsPolicy }: LoginOptions = {},
  ): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // Read before `keepToken`, because `handOver` and the login change whose data the store holds,
    // and a returning member could no longer be told from a new one.
    const isBack = getDataOwner(getState()) === login.id;
    const data = await keepToken(login, { isSignIn: true });
    dispatch(PRAVIK_LOGIN.SUCCESS({ data }));
    dispatch(setLoginType({ externalLogin }));
    // Only an explicit true means unconfirmed; an answer without the flag counts as confirmed.
    const isConfirmed = data.noValidated !== true;
    if (isConfirmed) {
      await dispatch(getFullProfile());
      await dispatch(updateUserEventInstallations());
    } else await showConfirmationEmailWarning();
    const { EMAIL_SIGNIN, REGISTER } = AUTH_CONFIRMATION_CONTEXT;
    const step = {
      context: AUTH_CONTEXT.AUTH_CONFIRMATION,
      type: isConfirmed ? EMAIL_SIGNIN : REGISTER,
    };
    // Whose sign-in had run out goes on where they were.
    const next = isBack && isConfirmed ? 'close' : step;
    // Prepared here but run by the policy check. If version 1 was accepted and the latest is 2, it
    // waits until the user accepts; if 2 was accepted, it runs at once. A confirmed member who
    // returns closes the sign-in, others get the confirmation screen.
    const goOn = endSignIn(signIn, next);
    if (!skipsPolicy) await dispatch(verifyPolicyVersion(withPlainTokens(data), 'signin', goOn));
    if (IS_KOV_APP) void AnalyticsService.addSample('kovloginSuccess', login.encryptedKovId);
    // Not awaited, and its failure is swallowed: statistics must not spoil a sign-in that has
    // succeeded.
    if (isConfirmed) void addUserAnalyticsSample().catch(() => undefined);
  };

/** Some events let only their attendees, or a group, sign in. A refusal explains itself. */
const mayGoOn =
  (email: string, signIn: OpenScreen): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const event = getCurrentEvent(getState());
    const waiting = getEventInstallContext(getState());
    const { groupCanSignOnly } = event;
    const { groupCanAccessOnly } = waiting;
    const isForAttendees = isEventAttendeeRestriction(getState());
    // Without a restriction no request is made.
    if (!isForAttendees && !groupCanSignOnly && !groupCanAccessOnly) return true;
    // The group of the event that waits to be installed goes before that of the open event. With
    // 12 for the first and 8 for the second, the check asks for group 12 as
    // `group-only-installation`.
    const group = groupCanAccessOnly
      ? { groupId: Number(groupCanAccessOnly), groupCanSign: 'group-only-installation' }
      : groupCanSignOnly
        ? { groupId: Number(groupCanSignOnly), groupCanSign: 'sign-in' }
        : {};
    const restrictedTo = waiting.id || event.id;
    const checked = await dispatch(
      checkIfUserIsAttendee({ email, restrictedTo, ...group }, signIn),
    );
    // The yes of an earlier address must not count, and the form says why it goes no further.
    if (!checked) throw new Error(getState().auth.attendee.error);
    // A no stops the sign-in where it is for attendees or for a signing group. If
    // `groupCanAccessOnly` is the sole restriction, the last part is true and the user may sign in
    // all the same.
    return userIsAttendee(getState()) || !(isForAttendees || groupCanSignOnly);
  };

/** Looks the address up: its account asks for the password, a new one is created. */
export const signInWithEmailFirstStep =
  (email: string, inModalStack = false): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const signIn = screenInFront();
    // The attendee check runs inside the request too, so that the error it throws ends as the
    // failure of this step.
    await dispatch(
      runRequest(CHECK_IF_EMAIL_EXISTS, async () => {
        // A refusal is no failure: the request ends without an error, and no next step opens.
        if (!(await dispatch(mayGoOn(email, signIn)))) return;
        const restrictedTo = getState().auth.invited.eventId;
        // The lookup uses lower case, while the next step gets the address as it was typed.
        const { registered } = await authApi.getAccountWithEmail({
          data: { email: email.toLowerCase(), restrictedTo },
        });
        const { ENTER_PASSWORD, CREATE_ACCOUNT } = AUTH_CONTEXT;
        const context = registered ? ENTER_PASSWORD : CREATE_ACCOUNT;
        openNextAuthStep(signIn, context, { email, inModalStack });
      }),
    );
  };

export const signInWithEmailSecondStep =
  (data: { email: string; password: string }): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const signIn = screenInFront();
    dispatch(PRAVIK_LOGIN.REQUEST());
    try {
      // `processLoginData` dispatches the success itself, so just the start and the failure are
      // dispatched here.
      await dispatch(processLoginData(await authApi.loginWithEmailAndPassword({ data }), signIn));
    } catch (error) {
      dispatch(PRAVIK_LOGIN.FAILURE({ error: loginFailure(error) }));
      if (IS_KOV_APP) void AnalyticsService.addSample('kovloginFailure');
    }
  };

/**
 * Undefined spreads to nothing, so without an invite the login body holds the name and password
 * alone.
 */
const pendingInvite = ({ auth: { invited } }: WithAuth) => (invited.email ? invited : undefined);

/** By the outside organisation's user name and password. */
export const grantTypePasswordLogin =
  (login: { username: string; password: string }): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const signIn = screenInFront();
    dispatch(GRANT_TYPE_PASSWORD_LOGIN.REQUEST());
    try {
      const state = getOAuthState(getState());
      const answer = await authApi.grantTypePasswordLogin({
        loginBody: { ...login, ...pendingInvite(getState()) },
        encodedState: encodeState(state),
        decodedState: state,
      });
      // The empty chat record is a default: it comes first in the spread, so an answer with its
      // own `chat` replaces it.
      await dispatch(processLoginData({ chat: { jid: '', jpassword: '' }, ...answer }, signIn));
      dispatch(GRANT_TYPE_PASSWORD_LOGIN.SUCCESS());
    } catch (error) {
      // The alert has told the reason, so the stored error stays empty.
      showAlert(loginFailure(error));
      dispatch(GRANT_TYPE_PASSWORD_LOGIN.FAILURE({ error: '' }));
    }
  };
