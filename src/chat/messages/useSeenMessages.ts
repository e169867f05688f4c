import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import type { AppState } from '../../app/store';
import { notificationsApi } from '../../news/centre/notificationsApi';
import { markSeen } from '../loading/seenMessages';
import type { ShownConversation } from './ChatContainer';

/** The newest message held: the route's conversation is as old as its opening. */
const getNewest = ({ talk }: AppState, id: ShownConversation['id'], isPrivate: boolean) => {
  const held = (isPrivate ? talk.privateConversations : talk.groupConversations)[id ?? ''];
  return talk.messages[held?.messages?.[0] ?? held?.lastMessage ?? ''];
};

/** What is on the screen has been seen, and needs no entry in the notification centre. */
export function useSeenMessages({ id, roomId }: ShownConversation, isPrivate: boolean): void {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const newest = useSelector((state: AppState) => getNewest(state, id, isPrivate));
  const see = useEffectEvent(() => {
    // While a chat is being left, `isFocused` comes later than a message may.
    if (!newest || id === undefined || !navigation.isFocused()) return;
    const { id: messageId, timestamp } = newest;
    dispatch(markSeen({ conversationId: id, messageId, timestamp, isPrivate }));
  });
  useEffect(() => {
    if (isFocused) see();
  }, [isFocused, newest?.id]);

  const key = isPrivate ? id : roomId;
  useEffect(() => {
    if (key === undefined) return;
    const params = isPrivate ? { senderId: key } : { roomId: key };
    notificationsApi.removeNotificationsByType({ type: 'chat', params }).catch(() => undefined);
  }, [isPrivate, key]);
}
