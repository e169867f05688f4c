/*
 * Ties the chat connection to the user, the network and the state of the app by effects, and hands
 * the latest unseen message to the banner. A failed or refused sign-in sets `hasFailed`, which
 * lets `useRetry` call `connect` until one attempt reports that it is done.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useAppState } from '../../app/hooks/useAppState';
import { useRetry } from '../../app/hooks/useRetry';
import { getNetworkInfo } from '../../app/requests/networkState';
import { getCurrentUser } from '../../auth/authState';
import { ChatBanner } from './ChatBanner';
import { followAppState, followSignIn } from './connectionActions';
import type { IncomingChatMessage } from './parseStanza';
import { TalkManager } from './TalkManager';

/** Connects the signed-in user to the chat for as long as it is mounted, and shows what comes unseen. */
export function XMPPManager() {
  const dispatch = useAppDispatch();
  const user = useSelector(getCurrentUser);
  // Until the network state is known it counts as connected, so the first attempt isn't held back.
  const isConnected = useSelector(getNetworkInfo).isConnected ?? true;
  const appState = useAppState();
  const [unseen, setUnseen] = useState<IncomingChatMessage>();

  const [hasFailed, setHasFailed] = useState(false);
  const connect = () =>
    dispatch(followSignIn(setUnseen, () => setHasFailed(true))).then((isDone) =>
      setHasFailed(!isDone),
    );
  // Always runs the latest `connect` without being a dependency, so only the network or the user
  // starts the effect again.
  const connectUser = useEffectEvent(() => void connect());
  useEffect(() => {
    if (isConnected) connectUser();
  }, [isConnected, user]);
  useRetry(hasFailed, connect);
  useEffect(() => {
    if (isConnected) TalkManager.checkConnection();
  }, [isConnected]);
  useEffect(() => {
    dispatch(followAppState(appState)).catch(() => undefined);
  }, [dispatch, appState]);
  // The empty list keeps this to unmounting; with dependencies, each change would cut the
  // connection.
  useEffect(() => () => void TalkManager.disconnect(), []);

  // In the background the message is only withheld from the banner, so it shows when the app is
  // active again.
  const isActive = appState === 'active';
  return <ChatBanner data={isActive ? unseen : undefined} onHide={() => setUnseen(undefined)} />;
}
