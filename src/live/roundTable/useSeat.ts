/*
 * Takes a seat when the room opens or a try is repeated, and gives it back when that try is over,
 * even if the answer comes later. Taking and giving back belong to one effect and wait for the
 * same promise, so each try cleans up after itself. The list of users shows whether the platform
 * has dropped the seat, which starts a new try; a removal by a moderator doesn't.
 */
import { use, useCallback, useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { sendAtPageEnd } from '../../app/requests/sendAtPageEnd';
import { SocketContext } from '../../app/requests/SocketProvider';
import { useLiveChannel } from '../../app/requests/useLiveChannel';
import { getDataOwner } from '../../auth/authState';
import { tellSessionChanged } from '../tellSessionChanged';
import { useNextChance } from '../video/useNextChance';
import { removalOfSeat } from '../virtualApi';
import type { VirtualEventUser } from '../virtualTypes';
import { leaveSeat, leaveUnknownSeat, takeSeat } from './takeSeat';

/**
 * Either the member or a single seat may be named; a match with one is enough.
 */
type Removal = { virtualEventUserId?: number; userId?: number };

/** Whom a moderator has sent away from the table last. */
function useLastRemoval(itemId: string): Removal | undefined {
  const [removal, setRemoval] = useState<Removal>();
  useLiveChannel({ [`kickUser_${itemId}`]: setRemoval });
  return removal;
}

/**
 * Counts the tries of all rooms together, so that an old one can tell whether a newer one has
 * begun.
 */
let visits = 0;

/** This visit's own seat; given back with the room, however late it came. `users` sit there now. */
export function useSeat(itemId: string, users: VirtualEventUser[]) {
  const dispatch = useAppDispatch();
  const { socket } = use(SocketContext);
  // Held in a ref so that `tellOthers` stays the same function when the socket is replaced.
  // Otherwise a new socket would rerun the taking effect and give up the seat.
  const newestSocket = useRef(socket);
  const [seat, setSeat] = useState<VirtualEventUser>();
  const [hasFailed, setHasFailed] = useState(false);
  const [tries, setTries] = useState(0);
  const tellOthers = useCallback(() => tellSessionChanged(newestSocket.current, itemId), [itemId]);

  useEffect(() => void (newestSocket.current = socket), [socket]);

  useEffect(() => {
    const visit = ++visits;
    let isWanted = true;
    const taking = dispatch(takeSeat(itemId));
    void taking.then((taken) => {
      // Once the try is over its result is left to the cleanup, which waits for the same promise.
      if (!isWanted) return;
      setSeat(taken);
      setHasFailed(!taken);
      if (taken) tellOthers();
    });
    return () => {
      isWanted = false;
      // If no seat was heard of, one is searched for and removed only while no newer try exists:
      // when 3 has ended and 4 has begun, 3 === 4 is false and the seat stays with 4.
      void taking.then((taken) => {
        if (taken) leaveSeat(taken, tellOthers);
        else dispatch(leaveUnknownSeat(itemId, () => visit === visits));
      });
    };
  }, [dispatch, itemId, tellOthers, tries]);

  useEffect(() => {
    // The returned value becomes the effect's cleanup, which runs when the seat changes or the
    // room is left.
    if (seat) return sendAtPageEnd(removalOfSeat(seat));
  }, [seat]);

  const tryAgain = useCallback(() => {
    setSeat(undefined);
    setHasFailed(false);
    // The new count is what makes the taking effect run again.
    setTries((count) => count + 1);
  }, []);

  useNextChance(hasFailed, tryAgain);

  const ownId = useSelector(getDataOwner);
  const removal = useLastRemoval(itemId);
  const isRemoved =
    !!removal && (removal.userId === ownId || removal.virtualEventUserId === seat?.id);

  const isListed = users.some(({ id }) => id === seat?.id);
  // The last own seat that was seen in `users`. Seat 12 isn't lost while the list has yet to show
  // it, only when it was there and is gone.
  const [listed, setListed] = useState<number>();
  if (isListed && listed !== seat?.id) setListed(seat?.id);
  // The platform frees the seats of devices that it hasn't heard of for long.
  const isLost = !!seat && listed === seat.id && !isListed && !isRemoved;
  // Clears the seat while rendering, so `isLost` is false on the next pass and this doesn't
  // repeat.
  if (isLost) tryAgain();

  return { seat, hasFailed, isRemoved, tryAgain, tellOthers };
}
