import type { AppThunk } from '../../app/store';
import { removeData, retrieveData, storeData } from '../../app/storage/storage';
import { ROUND_TABLE_SEAT } from '../../app/storage/storageKeys';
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

async function lookForLeftSeat(userId: number | undefined): Promise<void> {
  const seat = await retrieveData<VirtualEventUser>(ROUND_TABLE_SEAT);
  if (seat && seat.UserId === userId) giveBack(() => virtualApi.removeVirtualEventUser(seat));
}

let looking: Promise<void> | undefined;

/** An app that was reloaded or killed at a round table finds its seat still taken, for a while. */
export const leaveSeatOfLastRun = (): AppThunk<Promise<void>> => (_, getState) =>
  (looking ??= lookForLeftSeat(getLoggedUserId(getState())));

/** Nothing without an answer, or when there is no seat. */
export const takeSeat =
  (sessionId: string): AppThunk<Promise<VirtualEventUser | undefined>> =>
  async (dispatch, getState) => {
    const userId = getLoggedUserId(getState());
    await dispatch(leaveSeatOfLastRun());
    const given = await dispatch(registerVirtualEventUser({ sessionId, role: ROLE, userId }));
    // The seat may have been given, and only the answer lost.
    const seat = given ?? (await findOwnSeat(sessionId, userId).catch(() => undefined));
    if (seat) void storeData(ROUND_TABLE_SEAT, JSON.stringify(seat));
    return seat;
  };

/** `tellOthers` comes once the seat is free. */
export function leaveSeat(seat: VirtualEventUser, tellOthers: () => void): void {
  void removeData(ROUND_TABLE_SEAT);
  giveBack(async () => {
    await virtualApi.removeVirtualEventUser(seat);
    tellOthers();
  }, seat.UserId);
}

/** After a visit that never heard whether it had a seat; `isStillOver` tells of a later visit. */
export const leaveUnknownSeat =
  (sessionId: string, isStillOver: () => boolean): AppThunk =>
  (_, getState) => {
    const userId = getLoggedUserId(getState());
    giveBack(async () => {
      const seat = await findOwnSeat(sessionId, userId);
      if (seat && isStillOver()) await virtualApi.removeVirtualEventUser(seat);
    });
  };
