import type { AppThunk } from '../../app/store';
import { getLoggedUserId } from '../../auth/authState';
import { giveBack } from '../video/giveBack';
import { registerVirtualEventUser } from '../virtualActions';
import { virtualApi } from '../virtualApi';
import type { VirtualEventUser } from '../virtualTypes';

const ROLE = 'roundTableParticipant';

async function findOwnSeat(sessionId: string, userId: number | undefined) {
  const { VirtualEventUsers = [] } = await virtualApi.getVirtualEventSession(sessionId, true);
  return VirtualEventUsers.find(({ UserId, role }) => UserId === userId && role === ROLE);
}

/** Nothing without an answer, or when there is no seat. */
export const takeSeat =
  (sessionId: string): AppThunk<Promise<VirtualEventUser | undefined>> =>
  async (dispatch, getState) => {
    const userId = getLoggedUserId(getState());
    const seat = await dispatch(registerVirtualEventUser({ sessionId, role: ROLE, userId }));
    // The seat may have been given, and only the answer lost.
    return seat ?? findOwnSeat(sessionId, userId).catch(() => undefined);
  };

const remove = ({ id, VirtualEventSessionId }: VirtualEventUser) =>
  virtualApi.removeVirtualEventUser({ id, virtualEventSessionId: VirtualEventSessionId });

/** `tellOthers` comes once the seat is free. */
export const leaveSeat = (seat: VirtualEventUser, tellOthers: () => void): void =>
  giveBack(async () => {
    await remove(seat);
    tellOthers();
  });

/** After a visit that never heard whether it had a seat; `isStillOver` tells of a later visit. */
export const leaveUnknownSeat =
  (sessionId: string, isStillOver: () => boolean): AppThunk =>
  (_, getState) => {
    const userId = getLoggedUserId(getState());
    giveBack(async () => {
      const seat = await findOwnSeat(sessionId, userId);
      if (seat && isStillOver()) await remove(seat);
    });
  };
