/*
 * Lays out a conversation: the list of messages or a placeholder above, and below it the composer
 * or the reason why it is closed. The messages are deferred once at the top, so the empty check,
 * the paging and the rows all work from the same value. A new text goes up to the parent, and then
 * the list returns to its newest end.
 */
import { useCallback, useDeferredValue, useRef, type ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { NewestList } from '../../components/lists/NewestList';
import type { NewestListHandle, NewestListProps } from '../../components/lists/newestListTypes';
import { useNextPage } from '../../components/lists/useNextPage';
import { EmptyView } from '../../components/screen/EmptyView';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { MediumText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { KeyboardAvoider } from '../../platform/screen/keyboard';
import { Composer } from './Composer';
import { MessageRow, type MessageRowProps } from './MessageRow';
import { keyOf, type ShownMessage } from './shownMessage';

/**
 * Rows with an appointment card are built differently from plain ones; `quickReplies` alone tells
 * them apart.
 */
const typeOf = ({ quickReplies }: ShownMessage) => (quickReplies ? 'card' : 'text');

export type ChatProps = Pick<
  MessageRowProps,
  'ownId' | 'timeFormat' | 'withNames' | 'captionOf' | 'onLongPress' | 'onRetry'
> & {
  /** Newest first. */
  messages: readonly ShownMessage[];
  isLoading: boolean;
  /**
   * While this is false, nearing the oldest message asks for nothing, and a load in progress shows
   * no sign in the list.
   */
  hasMore: boolean;
  /** Asks for older messages. */
  onLoadMore: () => void;
  onSendMessage: (text: string) => void;
  /** When the messages could not be loaded. */
  onReload?: () => void;
  /**
   * Also the React key of the composer, so another conversation gets a fresh one instead of the
   * state of the last.
   */
  draftKey: string;
  /** Left of the field for a new message. */
  actions?: ReactNode;
  onFieldLayout?: ViewProps['onLayout'];
  /** Why nobody can write here. */
  closedText?: string;
};

/** A conversation: its messages, and the field for a new one. */
export function Chat(props: ChatProps) {
  const { isLoading, hasMore, onLoadMore, onSendMessage, closedText } = props;
  // In a lively room typing and scrolling go first.
  const messages = useDeferredValue(props.messages);
  const list = useRef<NewestListHandle>(null);
  const renderMessage = useRenderMessage(props);
  // With the newest first, the last entry is the oldest message. Its key tells how far back the
  // list reaches; an empty list has none.
  const loadMore = useNextPage({
    last: messages.length ? keyOf(messages.at(-1)!) : undefined,
    isLoading,
    load: () => void (hasMore && onLoadMore()),
  });
  // The message is handed over before the list scrolls. While the placeholder stands there is no
  // list and the ref is null, so the first message of a conversation scrolls nothing.
  const send = (text: string) => {
    onSendMessage(text);
    list.current?.toNewest();
  };
  return (
    <KeyboardAvoider style={styles.chat}>
      {messages.length > 0 ? (
        <NewestList
          ref={list}
          entries={messages}
          keyOf={keyOf}
          typeOf={typeOf}
          renderEntry={renderMessage}
          isLoadingOlder={isLoading && hasMore}
          onNearOldest={loadMore}
        />
      ) : (
        <View style={styles.empty}>
          {isLoading ? <ActivityIndicator /> : <NoMessages onReload={props.onReload} />}
        </View>
      )}
      <View onLayout={props.onFieldLayout}>
        {closedText ? (
          <View style={styles.closed}>
            <MediumText text={closedText} style={styles.closedText} />
          </View>
        ) : (
          <Composer
            key={props.draftKey}
            draftKey={props.draftKey}
            onSend={send}
            actions={props.actions}
          />
        )}
      </View>
    </KeyboardAvoider>
  );
}

/** Drawn rows stay as they are while others come. */
function useRenderMessage(props: ChatProps): NewestListProps<ShownMessage>['renderEntry'] {
  const { ownId, timeFormat, withNames, captionOf, onLongPress, onRetry } = props;
  // The function changes only with the values it passes on. So the parent has to keep `captionOf`,
  // `onLongPress` and `onRetry` stable: an inline function there would give the memoized rows new
  // props at each render.
  return useCallback(
    (message, before, after) => (
      <MessageRow
        {...{ ownId, timeFormat, withNames, captionOf, onLongPress, onRetry }}
        {...{ message, before, after }}
      />
    ),
    [ownId, timeFormat, withNames, captionOf, onLongPress, onRetry],
  );
}

/**
 * The mere presence of `onReload` tells a failed load from a conversation in which nobody has
 * written yet.
 */
const NoMessages = ({ onReload }: Pick<ChatProps, 'onReload'>) =>
  onReload ? (
    <NotLoaded onRefresh={onReload} />
  ) : (
    <EmptyView
      title={translate('groupChatNoMessages')}
      showImage={false}
      showTapToRefresh={false}
    />
  );

const styles = StyleSheet.create({
  chat: { flex: 1, backgroundColor: Palette.WHITE },
  empty: { flex: 1, justifyContent: 'center' },
  closed: {
    padding: spacing.l,
    borderTopWidth: 1,
    borderTopColor: Palette.LIGHTGRAY3,
    backgroundColor: Palette.LIGHTGRAY1,
  },
  closedText: { textAlign: 'center', color: Palette.BLACK_60 },
});
