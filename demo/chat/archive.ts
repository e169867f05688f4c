import type { ArchivedMessage, ChatState } from './chatState.ts';

/** A room, or a user and another one. */
export type Conversation = { room: number } | { user: number; peer: number };

export type Page = { limit: number; before?: number };

const belongsTo = (conversation: Conversation) => (message: ArchivedMessage) =>
  'room' in conversation
    ? message.inRoom && message.to === conversation.room
    : !message.inRoom &&
      [conversation.user, conversation.peer].every((id) => [message.from, message.to].includes(id));

/** Newest first. */
export async function readArchive(
  { archive }: ChatState,
  conversation: Conversation,
  { limit, before = Infinity }: Page,
): Promise<ArchivedMessage[]> {
  const older = archive.filter(({ timestamp }) => timestamp < before);
  return older.filter(belongsTo(conversation)).slice(-limit).reverse();
}
