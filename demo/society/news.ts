/*
 * Turns a fixed table of messages into announcements for the society and some of its events. The
 * table gives ages in hours instead of dates, so the news is equally old whenever it is created.
 * Pictures stay bare paths until `withPicture` puts the server's address before them.
 */
import { EVENT_IDS } from './events.ts';
import type { Announcement } from '../state.ts';

const HOUR = 3_600_000;

/**
 * `more` is spread over the finished announcement: it adds fields such as `pinned`, and would also
 * win over the date or the id.
 */
type Message = [hoursAgo: number, subject: string, body: string, more?: Partial<Announcement>];

/**
 * The society's id is a parameter, so its messages can stand under it beside those of the events.
 * Each owner's messages are written newest first; nothing sorts them later.
 */
const messagesOf = (society: string): Record<string, Message[]> => ({
  [society]: [
    [
      5,
      'The congress is open',
      '<p>Two thousand people, forty rooms and one pier. Install the event and find your way.</p>',
      { pinned: true },
    ],
    [
      30,
      'Journal 4 is out',
      '<p>This issue reads <i>the shore as a calendar</i>. Members find it in the library.</p>',
    ],
    [
      200,
      'New field station on the Isle of Corrin',
      '<p>Six beds, two boats and a kettle: the station takes its first guests in spring.</p>',
    ],
  ],
  [EVENT_IDS.congress]: [
    [
      1,
      'Keynote moves to the Great Hall',
      '<p>There were more of you than chairs. See you in the <b>Great Hall</b>.</p>',
      { pinned: true },
    ],
    [
      4,
      'Bring a coat for the tide watch',
      '<p>The wind is fresh on the pier tonight. Coats and tea are at the door.</p>',
    ],
    [
      26,
      'Welcome to Port Selwyn',
      '<p>The desk opens at 7:30. <a href="qz://travel">How to get here</a></p><ul><li>Tram 4 from the station</li><li>Twelve minutes on foot from the ferry</li></ul>',
    ],
  ],
  [EVENT_IDS.forum]: [
    [
      3,
      'Watch from anywhere',
      '<p>All sessions of the Open Sea Forum are streamed. The times in the app follow your choice of time zone.</p>',
    ],
  ],
  [EVENT_IDS.estuaries]: [
    [
      4000,
      'All recordings are online',
      '<p>You find them with their sessions. Thank you for two days of mud and good talks.</p>',
    ],
  ],
  [EVENT_IDS.workshop]: [
    [
      2,
      'Rubber boots',
      '<p>We have twelve spare pairs, all of them size 43.</p>',
      { mediaImage: '/api/data/imagefiles/photo-marsh-5.png' },
    ],
  ],
});

/**
 * An id joins the last four characters of the owner's id and the place in its list: the first
 * message of the congress is news-0001-0. Owners therefore need different endings, and a message
 * that moves within its list gets another id.
 */
export const createNews = (society: string): Announcement[] =>
  Object.entries(messagesOf(society)).flatMap(([event, messages]) =>
    messages.map(([hoursAgo, subject, body, more], index) => ({
      _id: `news-${event.slice(-4)}-${index}`,
      subject,
      body,
      date: new Date(Date.now() - hoursAgo * HOUR).toISOString(),
      event,
      ...more,
    })),
  );

/** Pictures are named by their place on the server, and sent with its address. */
export const withPicture =
  (server: string) =>
  (message: Announcement): Announcement =>
    message.mediaImage ? { ...message, mediaImage: server + message.mediaImage } : message;
