/*
 * Lets a moderator type captions for a running broadcast, switch them on or off and clear them.
 * speak stores a caption in the state and has tell send it twice as a live message: half of it at
 * once and the whole after SPEAKING_TIME. Both go to the clients of that session under the same
 * caption id, so the second can take the place of the first. html shows the latest captions from
 * the same stored list.
 */
import { setTimeout as wait } from 'node:timers/promises';
import { captionsOf, LINES, translated } from '../../society/captions.ts';
import { changeSession } from '../../society/changeSession.ts';
import { findVirtualSession } from '../../society/virtualSessions.ts';
import { escape } from '../section.ts';
import type { LiveSection } from './liveSection.ts';
import type { Caption } from '../../state.ts';
import type { Demo } from '../../demo.ts';

type Speaker = { UserId: number; User: { firstName: string; lastName: string } };

/** How long a line takes to be said. */
const SPEAKING_TIME = 700;
/**
 * The number of latest captions listed on the moderator's page; older ones stay in the state.
 */
const SHOWN = 5;

function tell(demo: Demo, contentId: string, caption: Caption, complete: boolean) {
  // The session must exist, which speak has checked before.
  const languages = findVirtualSession(demo.state, contentId)!.attendeeCaptionLanguages;
  const { id, text, UserId: participantId } = caption;
  const whole = translated(text, languages);
  // Rounded up, so that even a single letter leaves something to show: "Hello" has 5 letters and
  // gives "Hel".
  const half = (words: string) => words.slice(0, Math.ceil(words.length / 2));
  const translations = complete
    ? whole
    : Object.fromEntries(Object.entries(whole).map(([language, words]) => [language, half(words)]));
  const message = { id: String(id), objectId: contentId, participantId, translations, complete };
  demo.live.emit('updateTranslations', message, { objectId: contentId });
}

/** Its first half is read before the speaker has said the rest. */
function speak(demo: Demo, contentId: string, text: string, UserId: number) {
  const { state } = demo;
  const session = findVirtualSession(state, contentId);
  // Blank words are ignored, and so is everything said while the session is not broadcasting, even
  // if the disabled button is bypassed by the Enter key or a request.
  if (!text.trim() || session?.status !== 'broadcasting') return;
  const said = captionsOf(state, session.id);
  // Ids go up by one from the last caption. The first one is derived from the session, so that
  // sessions start apart: session 3 begins at 3 * 1000 + 99 + 1 = 3100.
  const id = (said.at(-1)?.id ?? session.id * 1000 + 99) + 1;
  const caption = { id, text, VirtualEventSessionId: session.id, UserId };
  said.push(caption);
  tell(demo, contentId, caption, false);
  // With ref false the waiting timer does not keep the process from ending. Nobody awaits the
  // promise, so the request is answered at once.
  void wait(SPEAKING_TIME, undefined, { ref: false }).then(() => {
    // The list is read again, because clearCaptions may have put a new one in its place. The
    // caption is then not in it, and its full text must not appear on screens that were just
    // cleared.
    if (captionsOf(state, session.id).includes(caption)) tell(demo, contentId, caption, true);
  });
}

/** Who sees to the captions types what the speakers say. */
export const captions: LiveSection = {
  title: 'Captions',
  html({ state }, { contentId }) {
    const session = findVirtualSession(state, contentId);
    if (!session) return '<p>This session has no room.</p>';
    const choice = (value: string, name: string) =>
      `<button name="showCaptions" value="${value}" aria-pressed="${!!session.showCaptions === !!value}">${name}</button>`;
    const last = captionsOf(state, session.id).slice(-SHOWN);
    const speakers = (session.VirtualEventUsers as Speaker[]).map(({ UserId, User }) => {
      // Whoever spoke last stays selected when the section is redrawn, so that several lines can
      // be typed in a row.
      const goesOn = UserId === last.at(-1)?.UserId ? ' selected' : '';
      const name = escape(`${User.firstName} ${User.lastName}`);
      return `<option value="${UserId}"${goesOn}>${name}</option>`;
    });
    const isSilent = session.status === 'broadcasting' ? '' : ' disabled';
    return `<form method="post" action="showCaptions" class="row">${choice('yes', 'On')}${choice('', 'Off')}</form>
<p>Languages: ${escape(session.attendeeCaptionLanguages.join(', '))}</p>
${last.map(({ text }) => `<article><p>${escape(text)}</p></article>`).join('')}
<form method="post" action="caption"><label>Speaker<select name="speaker">${speakers.join('')}</select></label>
<label>Words<input name="text" list="lines" autocomplete="off"></label>
<datalist id="lines">${LINES.map(({ en }) => `<option value="${escape(en)}">`).join('')}</datalist>
<div class="row"><button${isSilent}>Say</button><button formaction="clearCaptions">Clear all</button></div></form>`;
  },
  actions: {
    // The "Off" button sends an empty value, which becomes false; "yes" becomes true.
    showCaptions: (demo, { contentId }, { showCaptions }) =>
      changeSession(demo, contentId, { showCaptions: !!showCaptions }),
    caption: (demo, { contentId }, { text = '', speaker }) =>
      speak(demo, contentId, text, Number(speaker)),
    clearCaptions(demo, { contentId }) {
      const session = findVirtualSession(demo.state, contentId);
      if (!session) return;
      // The stored list goes first, then the clients are told to empty their screens. A new array
      // is what lets speak notice that its caption is gone.
      demo.state.captions[session.id] = [];
      demo.live.emit('clearTranslations', null, { objectId: contentId });
    },
  },
};
