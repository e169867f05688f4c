import { createContext, useEffect, useMemo, useRef, useState, type ReactNode } from 'react';
import { useSelector } from 'react-redux';

import { getLoggedUserId } from '../../auth/authState';
import { loadAtLast } from '../../platform/services/codeFiles';
import { GENERATING_SCREENSHOTS } from '../constants';
import { featureCalls } from '../featureCalls';
import { useAppState } from '../hooks/useAppState';
import { whenIdle } from '../hooks/whenIdle';
import { getNetworkInfo } from './networkState';

type Handler = (payload: never) => void;

export type LiveSocket = {
  connected?: boolean;
  emit(event: string, payload?: unknown): unknown;
  on(event: string, handler: Handler): unknown;
  off(event: string, handler: Handler): unknown;
  /** Both drop every handler of the event. */
  removeEventListener(event: string): unknown;
  removeAllListeners(event: string): unknown;
};

/** `socket` is missing until the connection has been opened. */
export const SocketContext = createContext<{ socket?: LiveSocket }>({});

const nothing = (): void => undefined;
const INERT: LiveSocket = {
  emit: nothing,
  on: nothing,
  off: nothing,
  removeEventListener: nothing,
  removeAllListeners: nothing,
};

/** Backoff: devices that a server has lost at the same moment come back one by one. */
const RECONNECTION = {
  reconnectionDelay: 3000,
  reconnectionDelayMax: 60_000,
  randomizationFactor: 0.9,
};

function useConnection(url: string): LiveSocket | undefined {
  const [socket, setSocket] = useState<LiveSocket | undefined>(
    GENERATING_SCREENSHOTS ? INERT : undefined,
  );
  const connectNow = useRef(nothing);
  useEffect(() => {
    if (GENERATING_SCREENSHOTS) return;
    let close: (() => void) | undefined = undefined;
    let isGone = false;
    const open = async () => {
      const { io } = await loadAtLast(() => import('socket.io-client'));
      if (isGone) return;
      const opened = io(url, RECONNECTION);
      close = () => opened.close();
      // The client takes up a pause between two tries only after a disconnection.
      connectNow.current = () => void (opened.connected || opened.disconnect().connect());
      setSocket(opened as unknown as LiveSocket);
    };
    const callOff = whenIdle(() => void open().catch(() => undefined));
    return () => {
      callOff();
      isGone = true;
      close?.();
    };
  }, [url]);
  const isConnected = useSelector(getNetworkInfo).isConnected !== false;
  const isActive = useAppState() === 'active';
  useEffect(() => {
    if (isConnected && isActive) connectNow.current();
  }, [isConnected, isActive]);
  return socket;
}

/**
 * Calls back whenever the backend has news for the member, and when the connection is back: what is
 * said meanwhile is not said again. Answers its end.
 */
export function followMemberNews(
  socket: LiveSocket | undefined,
  userId: number | undefined,
  listener: () => void,
): (() => void) | undefined {
  if (!socket || userId === undefined) return undefined;
  const events = [`refreshNotifications_${userId}`, 'connect'];
  for (const event of events) socket.on(event, listener);
  return () => {
    for (const event of events) socket.off(event, listener);
  };
}

/** Asks for the bell's unread mark at sign-in, and with all news for the member. */
function useBadgeRefresh(socket: LiveSocket | undefined) {
  const userId = useSelector(getLoggedUserId);
  const isSignedIn = userId !== undefined;
  useEffect(() => {
    if (isSignedIn) void featureCalls.getHasUnreadNotifications();
  }, [isSignedIn]);
  useEffect(
    () => followMemberNews(socket, userId, () => void featureCalls.getHasUnreadNotifications()),
    [socket, userId],
  );
}

/** Shares one live connection to the backend platform with every screen. */
export function SocketProvider({ url, children }: { url: string; children: ReactNode }) {
  const socket = useConnection(url);
  useBadgeRefresh(socket);
  const value = useMemo(() => ({ socket }), [socket]);
  return <SocketContext value={value}>{children}</SocketContext>;
}
