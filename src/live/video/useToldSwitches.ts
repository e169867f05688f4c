import { useEffect, useRef, useState } from 'react';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import type { AppThunk } from '../../app/store';
import {
  getVirtualEventSession,
  getVirtualEventSessionByAppointmentReference,
  updateVirtualEventUser,
} from '../virtualActions';

type Seat = {
  itemId: string;
  /** `itemId` is a meeting's reference. */
  isMeeting?: boolean;
  seatId: number | undefined;
  isMicrophoneOn: boolean;
  isVideoOn: boolean;
  tellOthers: () => void;
};

const RETRY_DELAY = 5_000;

/** Unless another session's screen has taken over. */
const loadIfCurrent =
  (id: string, isMeeting: boolean): AppThunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    if (getState().virtual.currentId !== id) return;
    const load = isMeeting ? getVirtualEventSessionByAppointmentReference : getVirtualEventSession;
    await dispatch(load(id, { hideAlert: true }));
  };

/**
 * Tells the others whether the member's camera and microphone are on, one change after the other.
 * Answers whether they believe that the microphone is on; nothing while a change is on its way.
 */
export function useToldSwitches(seat: Seat): boolean | undefined {
  const { itemId, isMeeting = false, seatId, isMicrophoneOn, isVideoOn, tellOthers } = seat;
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
      await dispatch(loadIfCurrent(itemId, isMeeting));
      if (isNewest) setTold(isMicrophoneOn);
    };
    queue.current = queue.current.then(tell);
    return () => {
      isNewest = false;
      clearTimeout(timer);
      setTold(undefined);
    };
  }, [dispatch, itemId, isMeeting, seatId, isMicrophoneOn, isVideoOn, tellOthers, tries]);

  return told;
}
