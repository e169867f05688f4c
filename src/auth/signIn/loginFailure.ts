import { HttpError } from '../../app/requests/httpClient';
import { translate } from '../../app/texts/TranslationService';

type Answer = { message?: unknown; type?: unknown };

/** What went wrong with a sign-in, in words for the user. */
export function loginFailure(error: unknown): string {
  const answer = error instanceof HttpError ? (error.response?.data as Answer | null) : undefined;
  if (answer?.type === 'password') return translate('signInPasswordWrong');
  return typeof answer?.message === 'string' && answer.message
    ? answer.message
    : translate('signInUnknownError');
}
