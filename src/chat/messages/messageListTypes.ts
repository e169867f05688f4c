import type { ReactElement, Ref } from 'react';
import type { ShownMessage } from './shownMessage';

export type MessageListHandle = { toNewest(): void };

export type MessageListProps = {
  ref?: Ref<MessageListHandle>;
  /** Newest first. */
  messages: readonly ShownMessage[];
  /** The messages before and after it stand above and below it. */
  renderMessage: (
    message: ShownMessage,
    before: ShownMessage | undefined,
    after: ShownMessage | undefined,
  ) => ReactElement;
  isLoadingOlder: boolean;
  /** The user comes near the oldest message; told once for each set of messages. */
  onNearOldest: () => void;
};
