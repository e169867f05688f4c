/*
 * Shows a talk between two members and sends what the user writes. The id from the route leads to
 * everything else: the address for the archive, the stored messages and the participant.
 * `useHistory` loads messages into the store and reads them back through selectors, and its result
 * is spread into the chat container. After a successful send a socket event follows.
 */
import { useContext, useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';

import { getUserJid } from '../../app/chatAddresses';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRetry } from '../../app/hooks/useRetry';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { SocketContext } from '../../app/requests/SocketProvider';
import { getIsEventLevel } from '../../app/selectors';
import type { AppState } from '../../app/store';
import { getLoggedUserId } from '../../auth/authState';
import { useNavigationScreenOptions } from '../../components/header/useNavigationScreenOptions';
import { Container } from '../../components/screen/Container';
import { usersApi } from '../../profile/usersApi';
import { getMemberName } from '../getMemberName';
import { useCatchUp } from '../loading/catchUp';
import { loadPrivateChatMessages } from '../loading/historyActions';
import { ChatContainer } from '../messages/ChatContainer';
import {
  getChatHasMoreMessages,
  getIsLoadingChatMessages,
  getLoadChatMessagesError,
  getPrivateMessagesHistory,
} from '../messageSelectors';
import { getParticipant } from '../participantSelectors';
import { sendPrivateMessage } from '../sending/sendPrivateMessage';
import type { ChatId } from '../talkState';
import { MeetingButton } from './MeetingButton';

/** Whether the other one lets others plan meetings. Until that is known they are offered. */
function useIsAvailable(id: ChatId): boolean {
  // A request that fails leaves this value as it was, so the button does not vanish because of an
  // error.
  const [isAvailable, setIsAvailable] = useState(true);
  useEffect(() => {
    let isGone = false;
    usersApi.getUser({ id, hideAlert: true }).then(
      ({ chatAvailable }) => !isGone && setIsAvailable(!!chatAvailable),
      () => undefined,
    );
    // An answer that comes after the id has changed, or after the screen has gone, must not set
    // the state for somebody else.
    return () => {
      isGone = true;
    };
  }, [id]);
  return isAvailable;
}

function useHistory(id: number) {
  const dispatch = useAppDispatch();
  const messages = useSelector((state: AppState) => getPrivateMessagesHistory(state, id));
  const isLoading = useSelector((state: AppState) => getIsLoadingChatMessages(state, id));
  const hasMore = useSelector((state: AppState) => getChatHasMoreMessages(state, id));
  const from = getUserJid(id);
  // As an effect event this stays out of the dependencies, so the first load runs again only when
  // the address changes.
  const load = useEffectEvent((resetOnSuccess: boolean) =>
    dispatch(loadPrivateChatMessages({ from, resetOnSuccess })),
  );
  // The first load asks for a reset on success; catching up, retrying and loading older messages
  // do not. `void` keeps the promise from being returned to React as a cleanup.
  useEffect(() => void load(true), [from]);
  const reload = () => void dispatch(loadPrivateChatMessages({ from }));
  useCatchUp(reload);
  const onLoadMore = () => {
    // Messages run from newest to oldest, so the last one held marks where the older ones begin.
    // With an empty list there is no such mark and nothing is requested.
    const lastTimestamp = messages.at(-1)?.timestamp;
    if (lastTimestamp) void dispatch(loadPrivateChatMessages({ from, lastTimestamp }));
  };
  const hasFailed = useSelector((state: AppState) => !!getLoadChatMessagesError(state, id));
  useRetry(hasFailed, reload);
  // `onReload` is given only after a failure, so its presence also tells the container that
  // loading failed.
  return { messages, isLoading, hasMore, onLoadMore, onReload: hasFailed ? reload : undefined };
}

/** The conversation with another member. */
export function PrivateChat() {
  const { conversation, title } = useRouteParams<'PrivateChat'>();
  // The selectors and the address below take a number, so an id of "42" in the route becomes 42.
  const id = Number(conversation?.id);
  const dispatch = useAppDispatch();
  const { socket } = useContext(SocketContext);
  const ownId = useSelector(getLoggedUserId);
  const participant = useSelector((state: AppState) => getParticipant(state, id));
  const isEventLevel = useSelector(getIsEventLevel);
  const isAvailable = useIsAvailable(id);
  const history = useHistory(id);
  // An empty title counts as missing too: the route's title comes first, then the conversation's,
  // then the member's name.
  const shownTitle = title || conversation?.title || getMemberName(participant);
  useNavigationScreenOptions({ title: shownTitle, useDefaultHeaderLeft: true }, shownTitle);

  const send = async (message: string) => {
    const to = { id, jid: getUserJid(id), title: shownTitle };
    // The event goes out only when the dispatch yields a truthy result, so a message that was not
    // sent is not announced.
    if (!(await dispatch(sendPrivateMessage({ conversation: to, message })))) return;
    // The other one's screens hear of it at once.
    socket?.emit('messageNotification', {
      chatId: id,
      senderId: ownId,
      userId: id,
      type: 'privateChat',
    });
  };
  return (
    <Container>
      <ChatContainer
        {...history}
        isPrivate
        conversation={{ id }}
        onSendMessage={(message) => void send(message)}
        actions={
          isEventLevel && isAvailable && <MeetingButton participant={participant ?? { id }} />
        }
      />
    </Container>
  );
}
