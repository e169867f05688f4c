import type { ChatId } from './chatRecords';

/** A room may have the number of a user. */
export const privateKey = (userId: ChatId): string => `private/${userId}`;

/** The conversation's name among private ones and rooms. */
export const conversationKey = (id: ChatId, isPrivate: boolean): string =>
  isPrivate ? privateKey(id) : String(id);

/** Nothing for a room. */
export const userIdIn = (key: string): string | undefined => /^private\/(\d+)$/.exec(key)?.[1];
