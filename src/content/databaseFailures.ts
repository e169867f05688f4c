import { ErrorService } from '../app/ErrorService';

const report = (error: unknown, context: string) => ErrorService.handleDBError({ error, context });

export const messageOf = (error: unknown) =>
  error instanceof Error ? error.message : String(error);

/** A failed read is reported and answers something empty. */
export async function orElse<T, E>(empty: E, context: string, read: () => Promise<T>) {
  try {
    return await read();
  } catch (error) {
    report(error, context);
    return empty;
  }
}

/** A failed read is reported and fails with the database's words. */
export async function orReport<T>(context: string, read: () => Promise<T>): Promise<T> {
  try {
    return await read();
  } catch (error) {
    report(error, context);
    throw new Error(messageOf(error));
  }
}
