import { useEffect, useRef, useState } from 'react';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import type { AppThunk } from '../../app/store';
import { getVirtualEventSession, updateVirtualEventUser } from '../virtualActions';

type Seat = {
  itemId: string;
  seatId: number | undefined;
  isMicrophoneOn: boolean;
  isVideoOn: boolean;
  tellOthers: () => void;
};

const RETRY_DELAY = 5_000;

/** Unless another session's screen has taken over. */
const loadIfCurrent =
  (id: string): AppThunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    if (getState().virtual.currentId === id)
      await dispatch(getVirtualEventSession(id, { hideAlert: true }));
  };

/**
 * Tells the table whether the member's camera and microphone are on, one change after the other.
 * Answers whether it believes that the microphone is on; nothing while a change is on its way.
 */
export function useToldSwitches(seat: Seat): boolean | undefined {
  const { itemId, seatId, isMicrophoneOn, isVideoOn, tellOthers } = seat;
  const dispatch = useAppDispatch();
  const queue = useRef(Promise.resolve());
  const toldSeat = useRef<number>(undefined);
  const [told, setTold] = useState<boolean>();
  const [tries, setTries] = useState(0);

  useEffect(() => {
    // A seat begins with both off.
    if (seatId === undefined || (toldSeat.current !== seatId && !isMicrophoneOn && !isVideoOn))
      return;
    toldSeat.current = seatId;
    let isNewest = true;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const tell = async () => {
      if (!isNewest) return;
      const changes = { id: seatId, isMicrophoneOn, isVideoOn };
      const answer = await dispatch(updateVirtualEventUser(changes));
      if (!isNewest) return;
      if (!answer) {
        timer = setTimeout(() => setTries((count) => count + 1), RETRY_DELAY);
        return;
      }
      tellOthers();
      // What was asked for earlier may not know of the change yet.
      await dispatch(loadIfCurrent(itemId));
      if (isNewest) setTold(isMicrophoneOn);
    };
    queue.current = queue.current.then(tell);
    return () => {
      isNewest = false;
      clearTimeout(timer);
      setTold(undefined);
    };
  }, [dispatch, itemId, seatId, isMicrophoneOn, isVideoOn, tellOthers, tries]);

  return told;
}
