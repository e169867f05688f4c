/*
 * Asks for the last few messages with a user whenever the screen gains focus, and returns whether
 * the store holds some, with a function that opens the chat. The load only dispatches: its result
 * comes back through the selectors, which render the hook again.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useNavigationInSensibleContexts } from '../../app/hooks/useNavigationInSensibleContexts';
import { NavigationService } from '../../app/NavigationService';
import { getIsOnline } from '../../app/requests/networkState';
import type { AppState } from '../../app/store';
import { getUserDisplayName } from '../../app/texts/texts';
import { getUserChatCardLastMessages } from '../../chat/cards/cardSelectors';
import { getPrivateConversationWithId } from '../../chat/conversationSelectors';
import { loadPrivateChatMessages } from '../../chat/loading/historyActions';
import type { UserId } from '../../profile/usersApi';
import type { ViewedUser } from '../usersState';

/** As many as a profile shows. */
const limit = 2;

/** Whether the member has written with somebody, and the way to their chat. */
export function useChatWith(userId: UserId, user: ViewedUser) {
  const dispatch = useAppDispatch();
  const { promptAboutSensibleContext } = useNavigationInSensibleContexts();
  const messages = useSelector((state: AppState) => getUserChatCardLastMessages(state, userId));
  const known = useSelector((state: AppState) => getPrivateConversationWithId(state, userId));
  const { jid } = user;
  const isOnline = useSelector(getIsOnline);
  // Also runs again in front when a dependency changes, so a jid that arrives with the profile, or
  // a network that returns, starts the load.
  useFocusEffect(
    useCallback(() => {
      if (jid && isOnline) void dispatch(loadPrivateChatMessages({ from: jid, limit }));
    }, [dispatch, jid, isOnline]),
  );
  const started = {
    id: userId,
    jid,
    title: getUserDisplayName(user),
    lastMessage: messages[0]?.lastMessage,
  };
  // A stored conversation with an id wins. Otherwise the one made up from the profile serves, with
  // lastMessage undefined when there are no messages.
  const conversation = known?.id ? known : started;
  // Navigates only if the prompt calls back with a truthy goesOn.
  const openChat = () =>
    promptAboutSensibleContext(
      (goesOn) =>
        goesOn &&
        NavigationService.navigate({
          screenName: 'PrivateChat',
          params: { conversation, title: conversation.title },
        }),
    );
  return { hasMessages: messages.length > 0, openChat };
}
