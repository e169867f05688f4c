import { HttpError } from '../../app/requests/httpClient';
import { getNetworkInfo } from '../../app/requests/networkState';
import { store } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';

type Answer = { message?: unknown; type?: unknown };

/** What went wrong with a sign-in, in words for the user. */
export function loginFailure(error: unknown): string {
  const response = error instanceof HttpError ? error.response : undefined;
  const answer = response?.data as Answer | null | undefined;
  if (answer?.type === 'password') return translate('signInPasswordWrong');
  if (typeof answer?.message === 'string' && answer.message) return answer.message;
  // Only a refusal says anything about the email and the password.
  if (response && response.status < 500) return translate('signInUnknownError');
  const isOffline = !response && getNetworkInfo(store.getState()).isConnected === false;
  return translate(isOffline ? 'warningNoNetworkTitle' : 'apiErrorMessage');
}
