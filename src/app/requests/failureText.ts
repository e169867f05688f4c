/** Requests fail with texts, answer bodies and errors. */
export function failureText(error: unknown): string {
  const reason = (error as { message?: unknown } | null | undefined)?.message || error;
  return typeof reason === 'object' && !(reason instanceof Error)
    ? JSON.stringify(reason)
    : String(reason);
}
