import { asPlainText, HttpError } from './httpClient';

/** Requests fail with texts, answer bodies and errors. Only some of the texts are for members. */
export function failureText(error: unknown): string {
  if (error instanceof HttpError) return asPlainText(error);
  const reason = (error as { message?: unknown } | null | undefined)?.message || error;
  return typeof reason === 'object' && !(reason instanceof Error)
    ? JSON.stringify(reason)
    : String(reason);
}
