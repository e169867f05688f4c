import type { ChatId, ChatMessage, PrivateConversation } from './chatRecords';
import { privateKey } from './conversationKey';
import { isRemoved } from './messageOrder';

type Held = {
  messages: Record<string, ChatMessage>;
  privateConversations: Record<string, PrivateConversation>;
  lastMessagesSeen: Record<string, ChatId>;
  readUntil?: number;
};

/**
 * What the other one has written since the user looked or answered, as far as it is held. The number
 * is the same however often and on whatever ways the messages have come.
 */
export function countUnread(held: Held, userId: ChatId): number {
  const { lastMessagesSeen, messages, privateConversations, readUntil = 0 } = held;
  const seen = Number(lastMessagesSeen[privateKey(userId)] ?? readUntil);
  let count = 0;
  for (const id of privateConversations[userId]?.messages ?? []) {
    const message = messages[id];
    if (message?.nick !== String(userId) || Number(message.timestamp) <= seen) break;
    if (!isRemoved(message)) count += 1;
  }
  return count;
}
