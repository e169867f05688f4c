/** What a FAILURE action carries: requests fail with texts, bodies and errors. */
export const messageOf = (error: unknown): unknown =>
  (error as { message?: unknown } | null | undefined)?.message || error;
