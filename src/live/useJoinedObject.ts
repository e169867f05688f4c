import { use, useEffect, useEffectEvent, useRef } from 'react';

import { useAppState } from '../app/hooks/useAppState';
import { SocketContext } from '../app/requests/SocketProvider';
import { useLiveChannel } from '../app/requests/useLiveChannel';

type Followed = {
  join: 'joinPolls' | 'joinQuestions' | 'joinTranslations';
  /** Nothing is followed without one. */
  objectId: number | string | null | undefined;
  listeners: Record<string, (payload: never) => void>;
  /** Brings what may have been said before this device had joined. */
  load: () => void;
};

/** A join and a request go different ways: what is said before the join arrives must be in the answer. */
const JOIN_TIME = 500;

/**
 * Follows an object on the live channel, which tells of changes only those who have joined it. Joins
 * again, and loads, whenever the connection or the app has come back.
 */
export function useJoinedObject({ join, objectId, listeners, load }: Followed): void {
  const { socket } = use(SocketContext);
  const appState = useAppState();
  const isFollowed = !!socket && objectId !== undefined && objectId !== null;
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  const follow = () => {
    if (!isFollowed) return;
    if (socket.connected) socket.emit(join, { objectId });
    clearTimeout(timer.current);
    timer.current = setTimeout(load, JOIN_TIME);
  };
  useLiveChannel(isFollowed ? listeners : {}, follow);
  const followNow = useEffectEvent(follow);
  useEffect(() => followNow(), [socket, join, objectId, appState]);
}
