import { use, useEffect, useEffectEvent } from 'react';

import { SocketContext } from './SocketProvider';

type Listeners = Record<string, (payload: never) => void>;

/**
 * Calls the `listeners` with what the backend says on the live channel, each by its event. What is
 * said while the connection is lost is not said again: `onBack` loads it, or joins again.
 */
export function useLiveChannel(listeners: Listeners, onBack?: () => void): void {
  const { socket } = use(SocketContext);
  const hear = useEffectEvent((event: string, payload: never) => listeners[event]?.(payload));
  const comeBack = useEffectEvent(() => onBack?.());
  const events = Object.keys(listeners).join();
  useEffect(() => {
    if (!socket) return;
    const names = events.split(',').filter(Boolean);
    let wasLost = !socket.connected;
    const followed = [
      ...names.map((event) => [event, (payload: never) => hear(event, payload)]),
      ['disconnect', () => void (wasLost = true)],
      ['connect', () => wasLost && comeBack()],
    ] as [string, (payload: never) => void][];
    for (const [event, listener] of followed) socket.on(event, listener);
    return () => {
      for (const [event, listener] of followed) socket.off(event, listener);
    };
  }, [socket, events]);
}
