import { getUserDisplayName } from '../app/texts/texts';
import type { ChatParticipant } from './chatRecords';

type Member = Partial<ChatParticipant> | null;

/** Often no more than the id has come yet. */
export const isMemberKnown = (member?: Member): boolean =>
  member?.firstName !== undefined || member?.displayName !== undefined;

/** For who has given no name. */
export const UNNAMED = 'Member';

export const getMemberName = (member?: Member): string =>
  getUserDisplayName(member) || (isMemberKnown(member) ? UNNAMED : '');
