/*
 * Builds the page on which a moderator runs one session. livePage asks each entry of LIVE_SECTIONS
 * for its HTML, in that order. From then on SCRIPT keeps the page current: it posts forms in the
 * background, fetches the page again after each and once a second, and replaces just the sections
 * that changed. A section in which somebody is typing is spared by the timer but redrawn after a
 * submit. Lasting sections are left out of both.
 */
import type { LiveObject } from '../../society/virtualSessions.ts';
import { escape } from '../section.ts';
import { broadcast } from './broadcast.ts';
import { captions } from './captions.ts';
import type { LiveSection } from './liveSection.ts';
import { onStage } from './onStage.ts';
import { polls } from './polls.ts';
import { questions } from './questions.ts';
import { roomStatus } from './roomStatus.ts';
import { roundTable } from './roundTable.ts';
import { titleOf } from './titleOf.ts';
import type { Demo } from '../../demo.ts';

/** One for each thing that a moderator does. */
export const LIVE_SECTIONS: LiveSection[] = [
  roomStatus,
  onStage,
  broadcast,
  roundTable,
  polls,
  questions,
  captions,
];

/** The page stays while buttons are pressed, for a camera may run on it. */
const SCRIPT = `
const draw = async (mayLoseText) => {
  const page = new DOMParser().parseFromString(await (await fetch('.')).text(), 'text/html');
  for (const fresh of page.querySelectorAll('section:not([data-lasting])')) {
    const old = document.getElementById(fresh.id);
    const isTyping = old.contains(document.activeElement) && document.activeElement.matches('input,textarea,select');
    if (fresh.innerHTML !== old.lastDrawn && (mayLoseText || !isTyping)) {
      old.innerHTML = old.lastDrawn = fresh.innerHTML;
    }
  }
};
for (const section of document.querySelectorAll('section')) section.lastDrawn = section.innerHTML;
addEventListener('submit', async (event) => {
  const { target, submitter } = event;
  if (target.closest('[data-lasting]')) return;
  event.preventDefault();
  const body = new URLSearchParams(new FormData(target, submitter));
  await fetch(submitter?.getAttribute('formaction') ?? target.getAttribute('action'), { method: 'POST', body });
  await draw(true);
});
setInterval(() => void draw(false).catch(() => undefined), 1000);`;

/** What the moderator of one session sees; `style` is that of the whole backstage. */
export function livePage(demo: Demo, session: LiveObject, style: string): string {
  // The script finds the old section by this id, so the index must mean the same section on every
  // drawing: a section with nothing to offer should return some HTML and not drop out.
  // data-lasting marks those whose elements must survive, such as a running camera; their forms
  // are not caught by the script either.
  const sections = LIVE_SECTIONS.map(
    ({ title, html, isLasting }, index) =>
      `<section id="part${index}"${isLasting ? ' data-lasting' : ''}><h2>${title}</h2>${html(demo, session)}</section>`,
  );
  const title = escape(titleOf(session));
  // The script stands last, because it looks up the sections as soon as it runs. Its fetch of "."
  // and the forms' short action names are relative, so they rely on the page's address ending in a
  // slash.
  return `<!doctype html><html lang="en"><meta name="viewport" content="width=device-width">
<title>${title}</title><style>${style}</style><p><a href="/backstage">Backstage</a></p>
<h1>${title}</h1>${sections.join('')}<script>${SCRIPT}</script></html>`;
}
