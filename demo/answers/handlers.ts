import type { Handler } from '../answer.ts';
import { accountAnswers } from './accounts.ts';
import { personalAnswers } from './personal.ts';
import { releaseAnswers } from './releases.ts';
import { societyAnswers } from './society.ts';

/** One handler for each operation that this server plays, by the name in its contract. */
export const handlers: Record<string, Handler | undefined> = {
  ...societyAnswers,
  ...releaseAnswers,
  ...accountAnswers,
  ...personalAnswers,
};
