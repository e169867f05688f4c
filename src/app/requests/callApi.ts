import { getIsAuthenticated } from '../../auth/authState';
import { showAlert } from '../../platform/dialogs/dialog';
import { networkState } from '../../platform/services/networkState';
import { ErrorService } from '../ErrorService';
import { featureCalls } from '../featureCalls';
import { asPlainText, HttpError, sendRequest, type RequestConfig } from './httpClient';
import { NavigationService } from '../NavigationService';
import { PARENT_ID, PRAVIK_URL } from '../build/properties';
import { getUserToken } from '../storage/storage';
import { store } from '../store';
import { translate } from '../texts/TranslationService';

type Restrictions = {
  needsAuthenticatedUser?: boolean;
  /** Sends the stored token also for a user whose e-mail is not confirmed yet. */
  needsTempToken?: boolean;
};

export type ApiCall = {
  apiConfig: RequestConfig;
  restrictions?: Restrictions;
  /** Fail with the `HttpError` itself, not with what the server or the client says about it. */
  customErrorHandler?: boolean;
  /** For loads that nobody asked for: without a network they fail without a word. */
  hideAlert?: boolean;
};

const TIMEOUT = 20000;

const openSignIn = () =>
  NavigationService.navigate({ stackName: 'AuthMainScreenStack', screenName: 'AuthMainScreen' });

export async function hasInternetConnection(): Promise<boolean> {
  const { isConnected, isInternetReachable } = await networkState.read();
  return Boolean(isConnected || isInternetReachable);
}

let noNetworkAlertIsVisible = false;

function showNoNetworkAlert() {
  noNetworkAlertIsVisible = true;
  const onPress = () => {
    noNetworkAlertIsVisible = false;
  };
  showAlert(
    translate('warningNoNetworkTitle'),
    translate('warningNoNetworkSubtitle'),
    [{ text: translate('ok'), onPress }],
    { cancelable: false },
  );
}

/** Passes while the alert is up, too: later requests of a burst then fail by themselves. */
export async function checkForInternetConnection({
  hideAlert,
}: {
  hideAlert: boolean;
}): Promise<void> {
  if ((await hasInternetConnection()) || noNetworkAlertIsVisible) return;
  if (!hideAlert) showNoNetworkAlert();
  throw new Error(translate('warningNoNetworkTitle'));
}

/** As it goes out, with the member's token where it needs one. */
export async function fullRequest(apiConfig: RequestConfig, restrictions: Restrictions = {}) {
  const headers: Record<string, string> = {
    'x-api-version': '2',
    'Content-Type': 'application/json',
    Accept: 'application/json',
    ...apiConfig.headers,
  };
  if (restrictions.needsAuthenticatedUser || restrictions.needsTempToken) {
    headers['x-access-token'] = (await getUserToken()) || '';
  }
  if (PARENT_ID) headers['x-society-id'] = PARENT_ID;
  return { baseURL: PRAVIK_URL, timeout: TIMEOUT, ...apiConfig, headers };
}

/** What the requests sent under one sign-in share: however many are refused, it ends once. */
type Session = { ending?: Promise<void> };
let session: Session = {};

async function endSession() {
  try {
    await featureCalls.logoutUser();
  } catch (error) {
    ErrorService.handleApiError({ error, context: 'sign out' });
  }
  session = {};
  showAlert(translate('tokenExpiredTitle'), translate('tokenExpiredSubtitle'));
}

async function refuse(error: HttpError, sentIn: Session): Promise<never> {
  if (!sentIn.ending) {
    NavigationService.popToTop();
    openSignIn();
    if (!getIsAuthenticated(store.getState())) {
      ErrorService.handleApiError({ error });
      throw error;
    }
    sentIn.ending = endSession();
  }
  await sentIn.ending;
  throw translate('tokenExpiredTitle');
}

function failWith(error: HttpError, customErrorHandler: boolean): never {
  ErrorService.handleApiError({ error });
  if (customErrorHandler || error.response?.status === 502) throw error;
  throw error.response?.data || asPlainText(error);
}

/** The one request path to the backend platform. Answers the body, or the whole answer without one. */
export async function callApi<Body = unknown>({
  apiConfig,
  restrictions = {},
  customErrorHandler = false,
  hideAlert = false,
}: ApiCall): Promise<Body> {
  if (restrictions.needsAuthenticatedUser && !getIsAuthenticated(store.getState())) {
    openSignIn();
    throw translate('authRequired');
  }
  await checkForInternetConnection({ hideAlert });
  const sentIn = session;
  try {
    const answer = await sendRequest(await fullRequest(apiConfig, restrictions));
    return (answer.data || answer) as Body;
  } catch (error) {
    if (!(error instanceof HttpError)) throw error;
    if (error.response?.status === 401) return refuse(error, sentIn);
    return failWith(error, customErrorHandler);
  }
}
