import { use, useEffect, useEffectEvent, useState } from 'react';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { SocketContext } from '../../app/requests/SocketProvider';
import type { AppThunk } from '../../app/store';
import { getConversationWithRoomId } from '../../chat/conversationSelectors';
import { useCatchUp } from '../../chat/loading/catchUp';
import { loadTimeslotChatCardLastMessages } from '../../chat/loading/historyActions';
import { ChatContainer } from '../../chat/messages/ChatContainer';
import { sendGroupMessage } from '../../chat/sending/sendGroupMessage';
import { checkShouldStartConversation } from '../../chat/sending/startRoom';
import type { ChatId } from '../../chat/talkState';

type ChatToComeProps = {
  itemId: string;
  title?: string | null;
  startsNow: boolean;
  onMessageSent: (roomId: ChatId) => void;
};

/** The room may have been started outside the app, too. */
const LOOK_AGAIN = 60_000;
/** Between two looks when many come and go. It doubles with each, and is this again after a silence. */
const FIRST_PAUSE = 10_000;

const nothing = () => undefined;
const NO_MESSAGES: [] = [];

/** Answers whether it is known now if there is a room. */
const findRoom =
  ({ itemId: roomId, title, startsNow }: ChatToComeProps): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    if (startsNow) return dispatch(checkShouldStartConversation({ roomId, title }, nothing, true));
    return dispatch(loadTimeslotChatCardLastMessages(roomId)).then(
      () => true,
      () => false,
    );
  };

/** The message makes the room. Answers its id once the message is there. */
const sendFirst =
  (
    { itemId: roomId, title }: ChatToComeProps,
    message: string,
  ): AppThunk<Promise<ChatId | undefined>> =>
  async (dispatch, getState) => {
    const isSent = await dispatch(sendGroupMessage({ conversation: { roomId, title }, message }));
    return isSent ? getConversationWithRoomId(getState(), roomId)?.id : undefined;
  };

/**
 * Whoever starts the room says so as if somebody had come: then everybody looks for it, a crowd neither
 * at the same moment nor at each of its comings and goings.
 */
function useHints(itemId: string, onHint: () => void) {
  const { socket } = use(SocketContext);
  const look = useEffectEvent(onHint);
  useEffect(() => {
    let pause = FIRST_PAUSE;
    let last = Date.now();
    let timer: ReturnType<typeof setTimeout> | undefined;
    const lookNow = (nextPause: number) => {
      timer = undefined;
      last = Date.now();
      pause = nextPause;
      look();
    };
    const lookSoon = () => {
      const wait = Math.max(0, last + pause - Date.now()) + (Math.random() * pause) / 2;
      timer ??= setTimeout(() => lookNow(Math.min(2 * pause, LOOK_AGAIN)), wait);
    };
    const lookInSilence = () => {
      if (!timer) lookNow(FIRST_PAUSE);
    };
    const event = `refreshAttendees_${itemId}`;
    const interval = setInterval(lookInSilence, LOOK_AGAIN);
    socket?.on(event, lookSoon);
    return () => {
      clearInterval(interval);
      clearTimeout(timer);
      socket?.off(event, lookSoon);
    };
  }, [socket, itemId]);
}

/** The chat of a session that has no room for it yet, as far as one knows. */
export function ChatToCome(props: ChatToComeProps) {
  const dispatch = useAppDispatch();
  const { socket } = use(SocketContext);
  const [status, setStatus] = useState<'searching' | 'none' | 'failed'>('searching');
  const { itemId, startsNow } = props;
  const tellOthers = () => socket?.emit('refreshAttendees', { sessionId: itemId });
  const find = () =>
    void dispatch(findRoom(props)).then((isKnown) => {
      if (isKnown && startsNow) tellOthers();
      setStatus(isKnown ? 'none' : 'failed');
    });
  useHints(itemId, find);
  const findFirst = useEffectEvent(find);
  useEffect(() => findFirst(), []);
  const search = () => {
    setStatus('searching');
    find();
  };
  useCatchUp(search);
  const send = async (text: string) => {
    const roomId = await dispatch(sendFirst(props, text));
    if (roomId === undefined) return;
    tellOthers();
    props.onMessageSent(roomId);
  };
  return (
    <ChatContainer
      conversation={{ roomId: itemId }}
      isPrivate={false}
      messages={NO_MESSAGES}
      isLoading={status === 'searching'}
      hasMore={false}
      onLoadMore={nothing}
      onReload={status === 'failed' ? search : undefined}
      onSendMessage={(text) => void send(text)}
    />
  );
}
