/*
 * Shows who is at a round table and lets a moderator switch microphones, remove people and show or
 * hide the slides. Microphones and slides change through `changeSession`, whereas a removal goes
 * through `leaveSeat` and then sends its own live events. Buttons carry the id of the entry at the
 * table, which is not the user's id.
 */
import { changeSession } from '../../society/changeSession.ts';
import { isSeat, leaveSeat } from '../../society/seats.ts';
import { findVirtualSession } from '../../society/virtualSessions.ts';
import { escape } from '../section.ts';
import type { LiveSection } from './liveSection.ts';

type Fields = Record<string, any>;

/**
 * Already escaped, so `row` can put it into text and attributes as it is. An entry without a
 * `User` gives a blank name.
 */
const nameOf = ({ User }: Fields) => escape(`${User?.firstName ?? ''} ${User?.lastName ?? ''}`);

function row(person: Fields): string {
  const { id, isMicrophoneOn } = person;
  const name = nameOf(person);
  // The form has no action of its own: `formaction` chooses what runs, and `value` says for whom.
  const button = (action: string, text: string) =>
    `<button name="seat" value="${id}" formaction="${action}" aria-label="${text} ${name}">${text}</button>`;
  const mute = button('muteSeat', isMicrophoneOn ? 'Mute' : 'Unmute');
  const removal = isSeat(person) ? button('removeSeat', 'Remove') : '';
  return `<article><p>${name}</p><form method="post" class="row">${mute}${removal}</form></article>`;
}

/** Who sits there, each with a microphone that a moderator can switch. */
export const roundTable: LiveSection = {
  title: 'At the table',
  html({ state }, { contentId }) {
    const session = findVirtualSession(state, contentId);
    const people: Fields[] = session?.VirtualEventUsers ?? [];
    // A missing session gives an empty list and so ends here too.
    if (!people.some(({ role }) => role === 'roundTableHost')) return '<p>No round table.</p>';
    const isVisible = !!session?.slidesVisible;
    // The button carries the state to come: `false` while the slides are visible.
    const slides = `<button name="visible" value="${!isVisible}">${isVisible ? 'Hide' : 'Show'} the slides</button>`;
    return `<form method="post" action="showSlides">${slides}</form>${people.map(row).join('')}`;
  },
  actions: {
    muteSeat(demo, { contentId }, { seat }) {
      const people: Fields[] = findVirtualSession(demo.state, contentId)!.VirtualEventUsers;
      // Flips the stored value, whatever the button said when it was drawn.
      const change = (one: Fields) =>
        one.id === Number(seat) ? { ...one, isMicrophoneOn: !one.isMicrophoneOn } : one;
      changeSession(demo, contentId, { VirtualEventUsers: people.map(change) });
    },
    removeSeat({ state, live }, { contentId }, fields) {
      const session = findVirtualSession(state, contentId)!;
      const id = Number(fields.seat);
      // Looked up before `leaveSeat`, because the event below still needs the `UserId`; an id that
      // is no longer there sends nothing.
      const seat = session.VirtualEventUsers.find((one: Fields) => one.id === id);
      if (!seat) return;
      leaveSeat(session, id);
      live.emit(`kickUser_${contentId}`, { virtualEventUserId: id, userId: seat.UserId });
      live.emit(`refreshSession_${contentId}`);
    },
    showSlides: (demo, { contentId }, { visible }) =>
      changeSession(demo, contentId, { slidesVisible: visible === 'true' }),
  },
};
