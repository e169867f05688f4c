/*
 * Joins a conversation with what the store knows about it and hands both to `Chat`. Messages on
 * their way are merged with the received ones, and the user's id goes along so that the rows can
 * tell which are their own. Long press, retry, captions and the closed text are prepared here too,
 * while paging and sending pass through unchanged.
 */
import { useCallback, useMemo, type ReactNode } from 'react';
import { useSelector } from 'react-redux';

import { OBJECT_KIND } from '../../app/constants';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { isSameId } from '../../app/isSameId';
import { getDateTimeSettingsSelector } from '../../app/selectors';
import type { AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { getCurrentUser } from '../../auth/authState';
import { useLowerBar } from '../../components/screen/lowerEdge';
import type { ParsedChatMessage } from '../messageSelectors';
import { getParticipantBlocked } from '../participantSelectors';
import { resendMessage } from '../sending/resendMessage';
import { draftKeyOf, getOutgoingMessages, type ChatId, type RoomObject } from '../talkState';
import { Chat } from './Chat';
import { withOutgoing, type ShownMessage } from './shownMessage';
import { useMessageOptions } from './useMessageOptions';
import { useSeenMessages } from './useSeenMessages';

export type ShownConversation = {
  /** Missing until a room is known. */
  id?: ChatId;
  roomId?: string;
  /** The society has closed the room's topic. */
  inactive?: boolean;
  externalObject?: RoomObject | null;
};

type ChatContainerProps = {
  conversation: ShownConversation;
  isPrivate: boolean;
  messages: readonly ParsedChatMessage[];
  isLoading: boolean;
  hasMore: boolean;
  onLoadMore: () => void;
  onSendMessage: (text: string) => void;
  onReload?: () => void;
  actions?: ReactNode;
};

/** Who speaks for an exhibitor is marked in the exhibitor's room. */
function useCaption(object: RoomObject | null | undefined) {
  return useCallback(
    (senderId: ChatId) => {
      // Rooms of other kinds, and conversations without an object, get no captions.
      if (object?.kind !== OBJECT_KIND.INSTITUTION) return undefined;
      const speaks = object.representatives?.some(({ userId }) => isSameId(userId, senderId));
      // The capitals cover both parts: a role text "Speaks for" and an object named "Blue Hall"
      // give "SPEAKS FOR BLUE HALL".
      return speaks ? `${translate('representativeRole')} ${object.name}`.toUpperCase() : undefined;
    },
    [object],
  );
}

/**
 * Gives undefined while writing is open, which is what makes `Chat` show the composer. Blocks are
 * looked up only for private chats with a known id, so a room is closed by `inactive` alone.
 */
function useClosedText({ id, inactive }: ShownConversation, isPrivate: boolean) {
  const isBlocked = useSelector(
    (state: AppState) => isPrivate && id !== undefined && getParticipantBlocked(state, id),
  );
  if (!inactive && !isBlocked) return undefined;
  return translate(isPrivate ? 'privateChatBlocked' : 'talkroomDisabledTopicMessage');
}

/** The messages of a conversation, with what can be done about them. */
export function ChatContainer({ conversation, isPrivate, messages, ...props }: ChatContainerProps) {
  const { id, roomId } = conversation;
  const dispatch = useAppDispatch();
  const user = useSelector(getCurrentUser);
  const outgoing = useSelector(getOutgoingMessages);
  // Stands in when the settings give no format: 24 hours, such as 17:05.
  const { timeFormat = 'HH:mm' } = useSelector(getDateTimeSettingsSelector);
  useSeenMessages(conversation, isPrivate);
  // The dependencies are the single ids and not the `conversation` object, so a new object with
  // the same ids does not build the list again.
  const shown = useMemo(
    () => withOutgoing(messages, outgoing, { id, roomId, isPrivate, user }),
    [messages, outgoing, id, roomId, isPrivate, user],
  );
  // A message without `outgoing` is left alone. The function stays the same between renders, which
  // the memoized rows rely on.
  const retry = useCallback(
    (message: ShownMessage) => message.outgoing && void dispatch(resendMessage(message.outgoing)),
    [dispatch],
  );
  // Some of the props below call hooks. That works because each render reaches this return; an
  // early return above it would change the number of hooks and break the component.
  return (
    <Chat
      {...props}
      messages={shown}
      ownId={user.id}
      timeFormat={timeFormat}
      withNames={!isPrivate}
      captionOf={useCaption(conversation.externalObject)}
      onLongPress={useMessageOptions({ conversationId: id, isPrivate, ownId: user.id })}
      onRetry={retry}
      draftKey={draftKeyOf(conversation, isPrivate)}
      onFieldLayout={useLowerBar()}
      closedText={useClosedText(conversation, isPrivate)}
    />
  );
}
