import { escape, type Section } from '../section.ts';
import { roomIds } from '../../society/virtualSessions.ts';

const NAMES = {
  stage: 'Broadcast',
  table: 'Round table',
  recording: 'Recording',
  greatHall: 'Keynote',
  membersStage: 'Workshop',
} as const;

/** The moderators' pages: one for each session of the programme, here the first of each kind. */
export const liveSessions: Section = {
  title: 'Live sessions',
  html: ({ events }) =>
    events
      .map((event) => {
        const rooms = roomIds(event);
        const links = Object.entries(NAMES).flatMap(([room, name]) => {
          const id = rooms[room as keyof typeof NAMES];
          return id ? [`<a href="/backstage/live/${id}/">${name}</a>`] : [];
        });
        return `<article><h3>${escape(event.name)}</h3><p>${links.join(' · ')}</p></article>`;
      })
      .join(''),
};
