/*
 * Puts a moderator's browser on stage in a session and takes in what that page reports back.
 * Drawing gathers the session's people with their video tokens and hands them as JSON to the
 * script that the page loads. Posted switches then go into the session through `changeSession`,
 * while news of shared slides is only emitted as a live event and not stored here.
 */
import { changeSession } from '../../society/changeSession.ts';
import { speakerToken } from '../../society/videoTokens.ts';
import { findVirtualSession } from '../../society/virtualSessions.ts';
import { escape } from '../section.ts';
import type { LiveSection } from './liveSection.ts';
import { titleOf } from './titleOf.ts';

type Fields = Record<string, any>;

/** Added to a user's number for the stream with the slides. */
const SLIDES = 10_000_000;

const STYLE = `#onStage{display:grid;gap:.75rem}#onStage .videos{display:flex;flex-wrap:wrap;gap:.5rem}#onStage [data-name=others]{display:contents}
#onStage video{height:9rem;aspect-ratio:16/9;border-radius:8px;background:#12191b}
#onStage:not(.isIn) .videos{display:none}#onStage [data-name=message]:empty{display:none}`;

/**
 * Without `isPressed` the button has no `aria-pressed` at all and is a plain one; `false` still
 * writes the attribute, which makes it a toggle that is off.
 */
const button = (name: string, text: string, isPressed?: boolean) =>
  `<button type="button" data-name="${name}"${isPressed === undefined ? '' : ` aria-pressed="${isPressed}"`}>${text}</button>`;

/** Joins the session's video channel from this page, as one of its speakers or the table's host. */
export const onStage: LiveSection = {
  title: 'On stage',
  isLasting: true,
  // Participants of a round table are left out, and its host's role is shortened to `host`. Each
  // person gets two tokens because camera and slides are separate streams: user 42 sends slides as
  // 10000042, so the numbers stay apart as long as user ids are below `SLIDES`.
  html({ state }, session) {
    const { contentId: channel } = session;
    const users: Fields[] = findVirtualSession(state, channel)?.VirtualEventUsers ?? [];
    const people = users
      .filter(({ role }) => role !== 'roundTableParticipant')
      .map(({ UserId, User, role }) => ({
        userId: UserId,
        name: `${User.firstName} ${User.lastName}`,
        role: role === 'roundTableHost' ? 'host' : role,
        tokens: {
          camera: speakerToken(state, channel, UserId),
          slides: speakerToken(state, channel, UserId + SLIDES),
        },
      }));
    if (!people.length) return '<p>Nobody speaks in this session.</p>';
    // `escape` turns the quotes of the JSON into entities, so it fits the double-quoted attribute;
    // the browser turns them back when the script reads it.
    const stage = escape(JSON.stringify({ channel, title: titleOf(session), people }));
    const options = people.map(({ name, role }) => `<option>${escape(name)}, ${role}</option>`);
    return `<style>${STYLE}</style>
<div id="onStage" data-stage="${stage}">
<label>As <select data-name="person">${options.join('')}</select></label>
<label>With <select data-name="source"><option value="drawn">a drawn picture and a soft tone</option>
<option value="camera">camera and microphone</option></select></label>
<div class="videos"><video data-name="own" muted autoplay playsinline></video><div data-name="others"></div></div>
<form class="row">${button('join', 'Go on stage')}${button('sound', 'Sound', true)}${button('picture', 'Picture', true)}${button('slides', 'Slides', false)}</form>
<p role="alert" data-name="message"></p></div>
<script type="module" src="/page/onStage.js"></script>`;
  },
  actions: {
    // Every field but `userId` counts as a switch, and only the text `true` turns one on: `{
    // userId: '42', a: 'false' }` sets `a` to false for user 42.
    speaker(demo, { contentId }, { userId, ...switches }) {
      const users: Fields[] = findVirtualSession(demo.state, contentId)?.VirtualEventUsers ?? [];
      const changes = Object.fromEntries(
        Object.entries(switches).map(([name, value]) => [name, value === 'true']),
      );
      // Passes a new list with a changed copy of one person; an unknown `userId` leaves everybody
      // as they were.
      changeSession(demo, contentId, {
        VirtualEventUsers: users.map((one) =>
          one.UserId === Number(userId) ? { ...one, ...changes } : one,
        ),
      });
    },
    slides: ({ live }, { contentId }, { publishing }) =>
      live.emit(`sharingMedia_${contentId}`, { publishing: publishing === 'true' }),
  },
};
