/*
 * Reads one page of a conversation, from another archive if the state names one, else from its
 * own.
 */
import type { ArchivedMessage, ChatState, Conversation, Page } from './chatState.ts';

/**
 * Without a `peer` the user's id is tested twice, which matches everything that user sent or
 * received.
 */
const belongsTo = (conversation: Conversation) => (message: ArchivedMessage) =>
  'room' in conversation
    ? message.inRoom && message.to === conversation.room
    : !message.inRoom &&
      [conversation.user, conversation.peer ?? conversation.user].every((id) =>
        [message.from, message.to].includes(id),
      );

export async function readArchive(
  { archive, readElsewhere }: ChatState,
  conversation: Conversation,
  page: Page,
): Promise<ArchivedMessage[]> {
  if (readElsewhere) return readElsewhere(conversation, page);
  const { limit, before = Infinity } = page;
  const older = archive.filter(({ timestamp }) => timestamp < before);
  // The archive runs oldest first, so the last `limit` entries are the newest, and `reverse` puts
  // the newest in front. `before` itself is excluded, so the oldest time stamp of a page can ask
  // for the next.
  return older.filter(belongsTo(conversation)).slice(-limit).reverse();
}
