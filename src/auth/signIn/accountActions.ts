/*
 * Takes an account from registration to a confirmed address, and helps with a forgotten password.
 * Registration keeps the new token, accepts the policy and opens the confirmation screen. The
 * address then counts as confirmed once the server says so, or once the letter's link is followed,
 * and both ways can end in `enter`. Thunks that may move on take `screenInFront()` before their
 * first await, so that the next step belongs to the screen where the user acted.
 */
import { AUTH_CONFIRMATION_CONTEXT, AUTH_CONTEXT } from '../../app/authSteps';
import { ErrorService } from '../../app/ErrorService';
import { failureText } from '../../app/requests/failureText';
import { HttpError } from '../../app/requests/httpClient';
import { runRequest } from '../../app/requests/runRequest';
import { screenInFront, type OpenScreen } from '../../app/screenInFront';
import { tellFailure } from '../../app/requests/tellFailure';
import type { AppThunk } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { updateUserEventInstallations } from '../../content/updateUserEventInstallations';
import { openNextAuthStep } from '../../links/openAuthStep';
import { showAlert } from '../../platform/dialogs/dialog';
import { getFullProfile } from '../../profile/profileActions';
import { authApi } from '../authApi';
import {
  CHECK_IF_USER_ACCOUNT_IS_VALIDATED,
  CONFIRM_ACCOUNT,
  CREATE_ACCOUNT,
  FORGOT_PASSWORD,
  getEventInstallContextId,
  getIsAuthenticated,
  getSignIn,
  getUserExists,
  RESEND_CONFIRMATION_EMAIL,
  RESET_PASSWORD,
  UPDATE_POLICY,
  type WithAuth,
} from '../authState';
import { goOnToEvent } from '../gateActions';
import { acceptLatestPolicy } from '../settingsActions';
import { keepToken, showConfirmationEmailWarning } from './signInActions';

export type NewAccount = {
  email: string;
  firstName: string;
  lastName: string;
  password: string;
  jobTitle: string;
  companyName: string;
  /** Of an invite. */
  eventId: string;
};

const confirmation = (screen: OpenScreen, type: keyof typeof AUTH_CONFIRMATION_CONTEXT) =>
  openNextAuthStep(screen, AUTH_CONTEXT.AUTH_CONFIRMATION, {
    type: AUTH_CONFIRMATION_CONTEXT[type],
  });

/** Who signs up accepts the policy that the form names. */
export const createAccount =
  (account: NewAccount): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const signIn = screenInFront();
    let version = 1;
    const register = async () => {
      // `keepToken` comes before the account reaches the store, because its `handOver` may still
      // have to clear what another member left there.
      const data = await keepToken(await authApi.createAccount({ data: account }));
      // This never throws, so a policy that can't be accepted now does not undo the registration.
      // The version is then the one in the answer, or 1.
      version = await acceptLatestPolicy(data.acceptedPolicyVersion);
      return { data };
    };
    if (!(await dispatch(runRequest(CREATE_ACCOUNT, register)))) return;
    dispatch(UPDATE_POLICY.SUCCESS({ version }));
    confirmation(signIn, 'REGISTER');
  };

const tokenHasExpired = () =>
  showAlert(translate('tokenExpiredTitle'), translate('tokenExpiredSubtitle'));

const loadAccount = (): AppThunk<Promise<void>> => async (dispatch) => {
  await dispatch(getFullProfile());
  await dispatch(updateUserEventInstallations());
};

/** The account is confirmed: on with the event that waits for it, or with `openNext`. */
const enter =
  (screen: OpenScreen, openNext: () => void): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (getEventInstallContextId(getState())) dispatch(goOnToEvent(screen));
    else openNext();
    // Loaded after the move, so that the next screen does not wait for the profile and the
    // installations.
    await dispatch(loadAccount());
  };

/** Answers nothing after a failure, of which the user then knows. */
const askWhetherValidated = (): AppThunk<Promise<boolean | undefined>> => async (dispatch) => {
  const ask = async () => ({ data: await authApi.checkIfUserAccountIsValidated() });
  const answer = await dispatch(runRequest(CHECK_IF_USER_ACCOUNT_IS_VALIDATED, ask));
  if (!answer) await tellFailure();
  return answer?.data.validated;
};

/** The user says that the e-mail address is confirmed. */
export const checkIfUserAccountIsValidated = (): AppThunk<Promise<void>> => async (dispatch) => {
  const signIn = screenInFront();
  // Three outcomes: true goes on, false shows the warning, and undefined is a failure that the
  // user has been told of, after which nothing more happens. Hence the comparison with false
  // below.
  const isValidated = await dispatch(askWhetherValidated());
  const addPicture = () => openNextAuthStep(signIn, AUTH_CONTEXT.ADD_PROFILE_IMAGE);
  if (isValidated) await dispatch(enter(signIn, addPicture));
  else if (isValidated === false) await showConfirmationEmailWarning();
};

/** The user wants to go on with a registration. */
export const checkIfUserAccountIsValidatedFromSideMenu =
  (): AppThunk<Promise<void>> => async (dispatch) => {
    const screen = screenInFront();
    const isValidated = await dispatch(askWhetherValidated());
    // Unlike on the confirmation screen, a yes opens no next step: the account is loaded and the
    // user stays where they are.
    if (isValidated) await dispatch(loadAccount());
    else if (isValidated === false) confirmation(screen, 'REGISTER');
  };

export const resendConfirmationEmail =
  (userId: number, email: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const send = () => authApi.resendConfirmationEmail({ userId });
    const sent = await dispatch(runRequest(RESEND_CONFIRMATION_EMAIL, send));
    if (!sent) return tellFailure();
    // The address is inserted by a function, because in a plain replacement string a `$&` would be
    // read as a pattern, and an address may contain a `$`.
    showAlert(
      translate('resendEmailWarningTitle'),
      translate('resendEmailWarningMessage').replace('__email__', () => email),
      [{ text: translate('resendEmailWarningConfirmButton') }],
      { cancelable: false },
    );
  };

/** The backend's answer for an address without an account, and for whatever it fails at. */
const NO_ACCOUNT = 500;

/**
 * A 500 alone proves nothing, so the address is looked up: a 500 and `registered` false answer
 * true, a 500 and a known address answer false. Another status answers false without a lookup, and
 * so does a lookup that fails, so that nobody is told on a guess that their account does not
 * exist.
 */
async function isUnknownAddress(error: unknown, email: string): Promise<boolean> {
  if (!(error instanceof HttpError) || error.response?.status !== NO_ACCOUNT) return false;
  const data = { email: email.toLowerCase(), restrictedTo: '' };
  return authApi.getAccountWithEmail({ data }).then(
    ({ registered }) => !registered,
    () => false,
  );
}

export const forgotPassword =
  (email: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const signIn = screenInFront();
    dispatch(FORGOT_PASSWORD.REQUEST());
    try {
      await authApi.forgotPassword({ data: { email } });
      confirmation(signIn, 'FORGOT_PASSWORD');
      dispatch(FORGOT_PASSWORD.SUCCESS());
    } catch (error) {
      const isUnknown = await isUnknownAddress(error, email);
      // An address without an account is an ordinary answer and is not reported as an error.
      if (!isUnknown) ErrorService.handleApiError({ error });
      const text = isUnknown ? translate('profileForgotPasswordNotFoundError') : failureText(error);
      dispatch(FORGOT_PASSWORD.FAILURE({ error: text }));
    }
  };

export const resetPassword =
  (password: string, resetToken: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const signIn = screenInFront();
    dispatch(RESET_PASSWORD.REQUEST());
    try {
      await authApi.resetPassword({ data: { password, confirm: password, resetToken } });
      confirmation(signIn, 'RESET_PASSWORD');
      dispatch(RESET_PASSWORD.SUCCESS());
    } catch (error) {
      const hasExpired = error === 'err';
      if (hasExpired) tokenHasExpired();
      // An expired token has been told by the alert, so its error text stays empty. Other failures
      // have no alert and leave their text here.
      dispatch(RESET_PASSWORD.FAILURE({ error: hasExpired ? '' : failureText(error) }));
    }
  };

const offerSignIn = (title: string, message?: string) =>
  showAlert(translate(title), message && translate(message), [
    { text: translate('cancelBtnText'), style: 'cancel' },
    {
      text: translate('signInButton'),
      // Looked up at the press, since another screen may have come to the front while the dialog
      // was open.
      onPress: () => openNextAuthStep(screenInFront(), AUTH_CONTEXT.ENTER_EMAIL),
    },
  ]);

/** One whose sign-in has run out must sign in first, whoever the letter was for. */
const hasAccount = (state: WithAuth) => getUserExists(state) && getSignIn(state) !== 'expired';

const REFUSALS = [400, 401];
/**
 * An error without a response counts as status 0, which is no refusal, so a lost connection is not
 * taken for a dead link.
 */
const isRefusal = (error: unknown) =>
  error instanceof HttpError && REFUSALS.includes(error.response?.status ?? 0);

/** Confirms the address of whom the letter was for. Answers whether they are the one on this device. */
const confirmAddress =
  (token: string): AppThunk<Promise<boolean>> =>
  async (_, getState) => {
    // A refusal is put aside at first: a link followed for the second time is refused although it
    // has done its work. Other errors are thrown at once.
    let refusal: unknown;
    await authApi.confirmAccount({ token }).catch((error) => {
      if (!isRefusal(error)) throw error;
      refusal = error;
    });
    // Without a usable account on this device the server is not asked, and the answer is false.
    const isConfirmed =
      hasAccount(getState()) && (await authApi.checkIfUserAccountIsValidated()).validated;
    // The link may be followed twice.
    if (refusal && !isConfirmed) throw refusal;
    // Whoever was already authenticated had a confirmed address before, so a letter that is
    // accepted now was for somebody else: no refusal and authenticated gives false. Someone still
    // waiting for confirmation gets true, and so does a confirmed member whose link is refused as
    // used.
    return isConfirmed && (!!refusal || !getIsAuthenticated(getState()));
  };

/** Whoever follows the letter's link has shown that the address is theirs. */
export const confirmAccount =
  (token: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const screen = screenInFront();
    dispatch(CONFIRM_ACCOUNT.REQUEST());
    try {
      if (await dispatch(confirmAddress(token))) {
        dispatch(CONFIRM_ACCOUNT.SUCCESS());
        await dispatch(enter(screen, () => confirmation(screen, 'ACCOUNT_CONFIRMED')));
        return;
      }
      // The address is confirmed, but not that of this device's user. The request ends here
      // without an error text, and the dialog below tells the good news.
      dispatch(CONFIRM_ACCOUNT.FAILURE({ error: '' }));
      if (hasAccount(getState())) showAlert(translate('emailVerifiedMessage'));
      else offerSignIn('emailVerifiedMessage');
    } catch (error) {
      // After a refusal signing in may still work, so it is offered. Anything else is told as a
      // general failure.
      if (isRefusal(error)) offerSignIn('emailLinkRefusedTitle', 'emailLinkRefusedMessage');
      else void tellFailure();
      dispatch(CONFIRM_ACCOUNT.FAILURE({ error: failureText(error) }));
    }
  };
