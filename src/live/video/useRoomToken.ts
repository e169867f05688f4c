import { useCallback, useEffect, useState } from 'react';

import { sendAtPageEnd } from '../../app/requests/sendAtPageEnd';
import { removalOfToken, virtualApi } from '../virtualApi';
import type { VirtualEventToken } from '../virtualTypes';
import { giveBack } from './giveBack';
import { useNextChance } from './useNextChance';

/** The session's content id, or the meeting's reference. */
type Room = { sessionId: string } | { appointmentReference: string };

const returnToken = ({ virtualEventToken }: VirtualEventToken) => {
  if (virtualEventToken) giveBack(() => virtualApi.removeVirtualEventToken(virtualEventToken.id));
};

/** This visit's own key to the room's video channel; given back with the room, however late it came. */
export function useRoomToken(room: Room) {
  const [token, setToken] = useState<VirtualEventToken>();
  const [hasFailed, setHasFailed] = useState(false);
  const [tries, setTries] = useState(0);
  const [[key, value]] = Object.entries(room);

  useEffect(() => {
    let isOver = false;
    let got: VirtualEventToken | undefined;
    virtualApi.getVirtualEventToken({ [key]: value, role: 'SUBSCRIBER' }, true).then(
      (answer) => {
        if (isOver) return returnToken(answer);
        got = answer;
        setToken(answer);
      },
      () => !isOver && setHasFailed(true),
    );
    return () => {
      isOver = true;
      if (got) returnToken(got);
    };
  }, [key, value, tries]);

  const tokenId = token?.virtualEventToken?.id;
  useEffect(() => {
    if (tokenId !== undefined) return sendAtPageEnd(removalOfToken(tokenId));
  }, [tokenId]);

  /** Asks for another one: the last may have run out. */
  const renew = useCallback(() => {
    setToken(undefined);
    setHasFailed(false);
    setTries((count) => count + 1);
  }, []);
  useNextChance(hasFailed, renew);
  return { token, hasFailed, renew };
}
