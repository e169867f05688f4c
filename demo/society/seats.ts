import type { DemoState } from '../state.ts';
import { findVirtualSession } from './virtualSessions.ts';
import type { Demo } from '../demo.ts';
import type { Seat } from '../liveChannel.ts';

type Fields = Record<string, any>;

const SEATS = 15;

export const isSeat = ({ role }: Fields) => role === 'roundTableParticipant';

/** The participant's record, and the room that lists it. */
export function findSeat({ virtualSessions }: DemoState, id: number) {
  for (const session of Object.values(virtualSessions) as Fields[]) {
    const seat = session.VirtualEventUsers.find((one: Fields) => one.id === id) as Fields;
    if (seat) return { session, seat };
  }
  return undefined;
}

/** Nothing when all seats are taken, or one of them by the same user. */
export function takeSeat(state: DemoState, session: Fields, person: Fields): Fields | undefined {
  const seats: Fields[] = session.VirtualEventUsers.filter(isSeat);
  if (seats.length >= SEATS || seats.some(({ UserId }) => UserId === person.UserId))
    return undefined;
  const seat = {
    ...person,
    id: 500_000 + ++state.seatsTaken,
    VirtualEventSessionId: session.id,
    role: 'roundTableParticipant',
    ...{ isActive: false, isVideoOn: false, isMicrophoneOn: false },
  };
  session.VirtualEventUsers = [...session.VirtualEventUsers, seat];
  return seat;
}

export function leaveSeat(session: Fields, id: number): void {
  session.VirtualEventUsers = session.VirtualEventUsers.filter((one: Fields) => one.id !== id);
}

/** For a device that is gone for good, such as one whose app was killed: it cannot leave by itself. */
export function freeSeat({ state, live }: Demo, { sessionId, virtualEventUserId }: Seat): void {
  const session = findVirtualSession(state, sessionId);
  if (!session?.VirtualEventUsers.some(({ id }: Fields) => id === virtualEventUserId)) return;
  leaveSeat(session, virtualEventUserId);
  live.emit(`refreshSession_${sessionId}`);
}
