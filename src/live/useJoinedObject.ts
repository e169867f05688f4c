import { use, useEffect, useEffectEvent } from 'react';

import { useAppState } from '../app/hooks/useAppState';
import { SocketContext } from '../app/requests/SocketProvider';

type Followed = {
  join: 'joinPolls' | 'joinQuestions' | 'joinTranslations';
  /** Nothing is followed without one. */
  objectId: number | string | null | undefined;
  listeners: Record<string, (payload: never) => void>;
  /** Brings what may have been said before this device had joined. */
  load: () => void;
};

/**
 * Follows an object on the live channel, which tells of changes only those who have joined it. Joins
 * again, and loads, whenever the connection or the app has come back.
 */
export function useJoinedObject({ join, objectId, listeners, load }: Followed): void {
  const { socket } = use(SocketContext);
  const appState = useAppState();
  const hear = useEffectEvent((event: string, payload: never) => listeners[event]?.(payload));
  const loadNews = useEffectEvent(load);
  const events = Object.keys(listeners).join();

  useEffect(() => {
    if (!socket || objectId === undefined || objectId === null) return;
    const follow = () => {
      if (socket.connected) socket.emit(join, { objectId });
      loadNews();
    };
    let wasLost = !socket.connected;
    const own = [
      ...events.split(',').map((event) => [event, (payload: never) => hear(event, payload)]),
      ['disconnect', () => void (wasLost = true)],
      ['connect', () => void (wasLost && follow())],
    ] as [string, (payload: never) => void][];
    for (const [event, listener] of own) socket.on(event, listener);
    follow();
    return () => {
      for (const [event, listener] of own) socket.off(event, listener);
    };
  }, [socket, join, objectId, appState, events]);
}
