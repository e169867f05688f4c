/*
 * Draws a button for each state of the room and stores the value of the pressed one as the
 * session's `status`; the next drawing reads it back to mark the button in force.
 */
import { changeSession } from '../../society/changeSession.ts';
import { findVirtualSession } from '../../society/virtualSessions.ts';
import type { LiveSection } from './liveSection.ts';

const STATES = [
  ['broadcasting', 'On air'],
  ['', 'Stopped'],
  ['closed', 'Closed'],
] as const;

/** Opens and closes the room, and starts and stops its broadcast. */
export const roomStatus: LiveSection = {
  title: 'Room',
  html({ state }, { contentId }) {
    const session = findVirtualSession(state, contentId);
    if (!session) return '<p>This session has no room.</p>';
    const buttons = STATES.map(([status, name]) => {
      // Compares strictly, so a status that is not in `STATES` leaves every button unpressed.
      const isNow = session.status === status;
      return `<button name="status" value="${status}" aria-pressed="${isNow}">${name}</button>`;
    });
    return `<form method="post" action="status" class="row">${buttons.join('')}</form>`;
  },
  actions: {
    status: (demo, { contentId }, { status }) => changeSession(demo, contentId, { status }),
  },
};
