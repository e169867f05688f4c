import { use, useEffect, useEffectEvent, useRef, useState } from 'react';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { SocketContext } from '../../app/requests/SocketProvider';
import type { AppThunk } from '../../app/store';
import { getConversationWithRoomId } from '../../chat/conversationSelectors';
import { useCatchUp } from '../../chat/loading/catchUp';
import { loadTimeslotChatCardLastMessages } from '../../chat/loading/historyActions';
import { Chat as Messages } from '../../chat/messages/Chat';
import { sendGroupMessage } from '../../chat/sending/sendGroupMessage';
import { checkShouldStartConversation } from '../../chat/sending/startRoom';
import { draftKeyOf, type ChatId } from '../../chat/talkState';

type ChatToComeProps = {
  itemId: string;
  title?: string | null;
  startsNow: boolean;
  onMessageSent: (roomId: ChatId) => void;
};

/** The room may have been started outside the app, too. */
const LOOK_AGAIN = 60_000;
/** Between two looks when many come and go. */
const PAUSE = 10_000;

const nothing = () => undefined;
const NO_ROWS = {
  ownId: undefined,
  timeFormat: '',
  withNames: true,
  captionOf: nothing,
  onLongPress: nothing,
  onRetry: nothing,
};

/** Answers whether it is known now if there is a room. */
const findRoom =
  ({ itemId: roomId, title }: ChatToComeProps, starts: boolean): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    if (starts) return dispatch(checkShouldStartConversation({ roomId, title }, nothing, true));
    return dispatch(loadTimeslotChatCardLastMessages(roomId)).then(
      () => true,
      () => false,
    );
  };

const sendAll =
  ({ itemId, onMessageSent }: ChatToComeProps, messages: string[]): AppThunk =>
  (dispatch, getState) => {
    const room = getConversationWithRoomId(getState(), itemId);
    if (!room?.jid) return;
    const conversation = { ...room, jid: room.jid, roomId: itemId };
    for (const message of messages.splice(0)) {
      void dispatch(sendGroupMessage({ conversation, message }));
      onMessageSent(room.id);
    }
  };

/** Whoever starts the room says so as if somebody had come: then everybody looks for it. */
function useHints(itemId: string, onHint: () => void) {
  const { socket } = use(SocketContext);
  const look = useEffectEvent(onHint);
  useEffect(() => {
    let last = Date.now();
    let timer: ReturnType<typeof setTimeout> | undefined;
    const lookNow = () => {
      timer = undefined;
      last = Date.now();
      look();
    };
    const lookSoon = () => {
      timer ??= setTimeout(lookNow, Math.max(0, last + PAUSE - Date.now()));
    };
    const event = `refreshAttendees_${itemId}`;
    const interval = setInterval(lookSoon, LOOK_AGAIN);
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
  const unsent = useRef<string[]>([]);
  const find = async () => {
    const starts = props.startsNow || unsent.current.length > 0;
    const isKnown = await dispatch(findRoom(props, starts));
    if (isKnown) dispatch(sendAll(props, unsent.current));
    if (isKnown && starts) socket?.emit('refreshAttendees', { sessionId: props.itemId });
    setStatus(isKnown ? 'none' : 'failed');
  };
  useHints(props.itemId, () => void find());
  const findFirst = useEffectEvent(() => find());
  useEffect(() => void findFirst(), []);
  const search = () => {
    setStatus('searching');
    void find();
  };
  useCatchUp(search);
  return (
    <Messages
      messages={[]}
      isLoading={status === 'searching'}
      hasMore={false}
      onLoadMore={nothing}
      onReload={status === 'failed' ? search : undefined}
      onSendMessage={(text) => {
        unsent.current.push(text);
        search();
      }}
      draftKey={draftKeyOf({ roomId: props.itemId }, false)}
      {...NO_ROWS}
    />
  );
}
