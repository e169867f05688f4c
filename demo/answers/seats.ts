/*
 * Gives members a seat in a virtual session, lets them change it and takes it back. Registering
 * finds the session first and leaves the choice of seat to takeSeat; the other two handlers reach
 * a seat through findOwn. Leaving also sends a message to refresh the session.
 */
import { json, problem, type Asked, type Handler } from '../answer.ts';
import { findSeat, leaveSeat, takeSeat } from '../society/seats.ts';
import { findVirtualSession } from '../society/virtualSessions.ts';
import type { DemoState } from '../state.ts';

const noRoom = problem(404, 'There is no such room');
const noSeat = problem(404, 'You have no such seat');

/** Everybody changes their own record only. */
function findOwn({ path, user }: Asked, state: DemoState) {
  const found = findSeat(state, Number(path.id));
  // Somebody else's seat looks the same as a missing one, so both end in the same 404.
  return found?.seat.UserId === user!.id ? found : undefined;
}

/** Seats at round tables, and the places of those who meet. */
export const seatAnswers: Record<string, Handler> = {
  registerVirtualEventUser: ({ body, user }, state) => {
    const session = findVirtualSession(state, body.sessionId);
    if (!session) return noRoom;
    const { id: UserId, firstName, lastName } = user!;
    if (body.userId !== UserId) return problem(403, 'This seat is for somebody else');
    const seat = takeSeat(state, session, { UserId, User: { firstName, lastName } });
    return seat ? json(seat) : problem(409, 'There is no seat for you');
  },
  updateVirtualEventUser: (asked, state) => {
    const found = findOwn(asked, state);
    // Writes into the stored seat itself, so the change stays and the answer shows the whole seat.
    return found ? json(Object.assign(found.seat, asked.body)) : noSeat;
  },
  removeVirtualEventUser: (asked, state) => {
    const found = findOwn(asked, state);
    if (found?.session.id !== asked.body.virtualEventSessionId) return noSeat;
    const { session, seat } = found!;
    leaveSeat(session, seat.id);
    // A session belongs either to an item of the programme or to a meeting, and the reference
    // comes from whichever it has.
    const { reference } = session.ExternalObject ?? session.Appointment;
    // Sent after the seat is gone, so whoever reloads on it sees the free place.
    state.liveMessages.push([`refreshSession_${reference}`]);
    return json({});
  },
};
