import { getDataOwner, getIsAuthenticated, signInEnded } from '../../auth/authState';
import { showAlert } from '../../platform/dialogs/dialog';
import { networkState } from '../../platform/services/networkState';
import { ErrorService } from '../ErrorService';
import {
  asPlainText,
  HttpError,
  sendRequest,
  type HttpAnswer,
  type RequestConfig,
} from './httpClient';
import { askToSignInAgain, openSignIn } from '../openSignIn';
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
  /** A refusal that is an answer like any other: it is not reported. */
  expectedStatus?: number;
  /** For what nobody asked for: without a network or a sign-in it fails without a word. */
  hideAlert?: boolean;
};

const TIMEOUT = 20000;
const TOKEN = 'x-access-token';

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
    headers[TOKEN] = (await getUserToken()) || '';
  }
  if (PARENT_ID) headers['x-society-id'] = PARENT_ID;
  return { baseURL: PRAVIK_URL, timeout: TIMEOUT, ...apiConfig, headers };
}

/** However many requests are refused, a sign-in runs out once. */
async function expire(sentToken: string): Promise<void> {
  // The member may have signed in anew since this request went out.
  if (((await getUserToken()) || '') !== sentToken) return;
  if (!getIsAuthenticated(store.getState())) return;
  store.dispatch(signInEnded());
  askToSignInAgain();
}

function failWith(error: HttpError, { customErrorHandler, expectedStatus }: ApiCall): never {
  if (!expectedStatus || error.response?.status !== expectedStatus)
    ErrorService.handleApiError({ error });
  if (customErrorHandler || error.response?.status === 502) throw error;
  throw error.response?.data || asPlainText(error);
}

type Sent = { call: ApiCall; wasMember: boolean; token?: string };

/**
 * A hotel's network also refuses in the backend's place: that says nothing of a sign-in, a password or
 * a meeting. From 500 on no answer says anything of them.
 */
const isForeignRefusal = ({ response }: HttpError) =>
  !!response?.isForeign && response.status < 500;

/** Only what the backend itself says of a member's token ends their sign-in. */
async function refuse(error: HttpError, { call, wasMember, token }: Sent): Promise<never> {
  const { apiConfig, hideAlert } = call;
  if ((apiConfig.baseURL ?? PRAVIK_URL) !== PRAVIK_URL) return failWith(error, call);
  if (wasMember && token !== undefined) {
    await expire(token);
    throw translate('tokenExpiredTitle');
  }
  if (!wasMember && !hideAlert) openSignIn();
  ErrorService.handleApiError({ error });
  throw error;
}

async function getAnswer(call: ApiCall): Promise<HttpAnswer> {
  const { apiConfig, restrictions = {}, hideAlert = false } = call;
  const wasMember = getIsAuthenticated(store.getState());
  if (restrictions.needsAuthenticatedUser && !wasMember) {
    if (!hideAlert) openSignIn();
    throw translate('authRequired');
  }
  await checkForInternetConnection({ hideAlert });
  const owner = getDataOwner(store.getState());
  const request = await fullRequest(apiConfig, restrictions);
  try {
    return await sendRequest(request).finally(() => {
      // Answers and refusals for a member who has signed out meanwhile say nothing of the next one.
      if (restrictions.needsAuthenticatedUser && getDataOwner(store.getState()) !== owner)
        throw translate('authRequired');
    });
  } catch (error) {
    if (!(error instanceof HttpError)) throw error;
    if (isForeignRefusal(error))
      return failWith(new HttpError('Another server has answered.', 'ERR_BAD_ANSWER'), call);
    if (error.response?.status !== 401) return failWith(error, call);
    const { needsAuthenticatedUser, needsTempToken } = restrictions;
    const token = needsAuthenticatedUser || needsTempToken ? request.headers[TOKEN] : undefined;
    return refuse(error, { call, wasMember, token });
  }
}

/**
 * The one request path to the backend platform, for operations whose answer says nothing more than that
 * they are done. Answers the body, or the whole answer without one.
 */
export async function callApi(call: ApiCall): Promise<unknown> {
  const answer = await getAnswer(call);
  return answer.data || answer;
}

/** The same for operations whose answer is read: a bad network may lose all of it but its status. */
export async function callForAnswer<Body>(call: ApiCall): Promise<Body> {
  const answer = await getAnswer(call);
  if (answer.status === 200 && answer.data === '')
    return failWith(new HttpError('The answer is empty.', 'ERR_BAD_ANSWER'), call);
  return (answer.data || answer) as Body;
}
