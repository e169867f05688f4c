/*
 * Draws one row for each message in the order given, without online status, unread badge or a
 * press of its own; an empty list draws nothing.
 */
import type { Conversation } from '../../components/people/ConversationListItem';
import { ConversationRow } from '../conversations/ConversationRow';

/** Messages inside a card, which as a whole opens their conversation. */
export const MessagePreview = ({ messages }: { messages: readonly Conversation[] }) =>
  messages.map((message) => (
    <ConversationRow
      key={message.lastMessage?.timestamp}
      conversation={message}
      showOnlineStatus={false}
      showUnreadBadge={false}
      dateAlignment="left"
      isPressable={false}
      style={ROW}
    />
  ));

/**
 * Kept outside the component, so the rows share one style object across renders.
 */
const ROW = { paddingHorizontal: 0 };
