import { useCallback, useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useCloseScreen } from '../../app/hooks/useCloseScreen';
import { useRetry } from '../../app/hooks/useRetry';
import type { AppState } from '../../app/store';
import { getConversationWithRoomId, type ListedRoom } from '../conversationSelectors';
import { useCatchUp } from '../loading/catchUp';
import { checkShouldStartConversation } from '../sending/startRoom';
import type { RoomObject } from '../talkState';

/** The room of a content object or topic, as its openers name it. */
export type GivenRoom = {
  roomId?: string;
  title?: string | null;
  externalObject?: RoomObject | null;
};

export type OpenRoom = ListedRoom & { jid: string };

/** The room as it is held, once it is known. The opener may know its object better. */
export function useStoredRoom(given: GivenRoom): OpenRoom | undefined {
  const { roomId } = given;
  const room = useSelector((state: AppState) => getConversationWithRoomId(state, roomId));
  if (!room?.jid) return undefined;
  const title = room.title || given.title || undefined;
  return { ...room, title, externalObject: room.externalObject ?? given.externalObject };
}

/** Looks the room up, and asks whether to start it when there is none. */
export function useRoomStart({ roomId = '', title }: GivenRoom, onCancel?: () => void) {
  const dispatch = useAppDispatch();
  const close = useCloseScreen();
  const [hasFailed, setHasFailed] = useState(false);
  const check = useEffectEvent((isStillHere: () => boolean) =>
    dispatch(
      checkShouldStartConversation({ roomId, title }, onCancel ?? close, false, isStillHere),
    ),
  );
  const [attempt, setAttempt] = useState(0);
  useEffect(() => {
    let isHere = true;
    void check(() => isHere).then((isKnown) => setHasFailed(!isKnown));
    return () => {
      isHere = false;
    };
  }, [roomId, attempt]);
  const tryAgain = useCallback(() => {
    setHasFailed(false);
    setAttempt((count) => count + 1);
  }, []);
  useCatchUp(() => hasFailed && tryAgain());
  useRetry(hasFailed, tryAgain);
  return { hasFailed, tryAgain };
}
