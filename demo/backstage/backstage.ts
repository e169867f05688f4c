/*
 * Serves the pages under /backstage, where the society's side of the demo is seen and operated.
 * answerBackstage takes each request first and says by its result whether it was one of these. The
 * main page is put together from SECTIONS, each of which brings its HTML and may bring actions
 * that its forms post to. Addresses under /live/ go to answerModerator, which does the same for
 * one session with LIVE_SECTIONS. All actions work on the one Demo that is passed along.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import { readText } from '../requests.ts';
import { findLiveObject } from '../society/virtualSessions.ts';
import { invites } from './invites.ts';
import { LIVE_SECTIONS, livePage } from './live/livePage.ts';
import { liveSessions } from './live/liveSessions.ts';
import { mails } from './mails.ts';
import { news, pushMessages } from './news.ts';
import type { Section } from './section.ts';
import { signInWays } from './signInWays.ts';
import { wall } from './wall.ts';
import type { Demo } from '../demo.ts';

/** One for each feature that has something to show or to do here. */
const SECTIONS: Section[] = [mails, invites, signInWays, news, pushMessages, wall, liveSessions];

/**
 * Also handed to livePage, so a change here shows on the moderators' pages too.
 */
const STYLE = `body{font:16px/1.5 system-ui,sans-serif;max-width:40rem;margin:2rem auto;padding:0 1rem;color:#1f2a2c}
h1{font-size:1.5rem}h2{font-size:1.2rem;margin:2rem 0 .5rem}h3{font-size:1rem;margin:.2rem 0}
article{border:1px solid #d8dce1;border-radius:8px;padding:.5rem 1rem;margin:.75rem 0}
article p{margin:.2rem 0;color:#5e5e61;overflow-wrap:anywhere}a{color:#12474d}
form{display:grid;gap:.6rem}label{display:grid;gap:.2rem;color:#5e5e61}
input,select,textarea{font:inherit;padding:.45rem .6rem;border:1px solid #b9c0c6;border-radius:6px;background:#fff}
label.choice{display:flex;gap:.5rem;align-items:baseline}
button{font:inherit;padding:.5rem 1rem;border:0;border-radius:6px;background:#12474d;color:#fff;justify-self:start;cursor:pointer}
.row{display:flex;flex-wrap:wrap;gap:.6rem}button[aria-pressed=false]{background:#eceff1;color:#1f2a2c}
button:disabled{opacity:.4;cursor:default}`;

/**
 * The sections appear in the order of SECTIONS. Title and html go in as they are, so a section has
 * to escape its own data.
 */
function page(demo: Demo, app: string): string {
  const sections = SECTIONS.map(
    ({ title, html }) => `<section><h2>${title}</h2>${html(demo.state, app)}</section>`,
  );
  return `<!doctype html><html lang="en"><meta name="viewport" content="width=device-width">
<title>Backstage</title><style>${STYLE}</style><h1>Behind the scenes of the demo society</h1>
<p><a href="${app}">Open the app</a></p>${sections.join('')}</html>`;
}

const PATH = '/backstage';

const sendPage = (response: ServerResponse, html: string) =>
  response.writeHead(200, { 'content-type': 'text/html; charset=utf-8' }).end(html);

/**
 * Reads a posted form. Values are text, and of several fields with the same name the last one
 * counts.
 */
const readFields = async (request: IncomingMessage): Promise<Record<string, string>> =>
  Object.fromEntries(new URLSearchParams(await readText(request)));

/** "live/CONTENT_ID/" is the moderator's page of a session; what follows names an action. */
async function answerModerator(demo: Demo, request: IncomingMessage, response: ServerResponse) {
  // "/backstage/live/abc/mode" gives "abc" and "mode", and "/backstage/live/abc/" gives "abc" and
  // an empty name. The closing slash is needed; without a match both are empty.
  const [, contentId = '', name = ''] = /\/live\/(\w+)\/(\w*)$/.exec(request.url ?? '') ?? [];
  const session = findLiveObject(demo.state, contentId);
  if (session && request.method === 'GET' && !name) {
    sendPage(response, livePage(demo, session, STYLE));
    return;
  }
  // The first section that knows the name gets the request, so action names must differ between
  // the live sections.
  const action = LIVE_SECTIONS.map(({ actions }) => actions?.[name]).find(Boolean);
  if (session && action) action(demo, session, await readFields(request));
  // 204 leaves the browser where it is: the page posts by script and then redraws itself, so it
  // needs no content and no redirect.
  response.writeHead(session && action ? 204 : 404).end();
}

/** Where the society's people work: what it has sent, and what they can do. */
export async function answerBackstage(
  demo: Demo,
  app: string,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<boolean> {
  const { url = '', method } = request;
  // The slash keeps an address such as "/backstages" out. With false nothing has been written, and
  // the caller must answer the request.
  if (url !== PATH && !url.startsWith(`${PATH}/`)) return false;
  if (url.startsWith(`${PATH}/live/`)) await answerModerator(demo, request, response);
  else if (method === 'POST') {
    // "/backstage/invite" becomes "invite", the name under which a section lists its action.
    const name = url.slice(PATH.length + 1);
    const action = SECTIONS.map(({ actions }) => actions?.[name]).find(Boolean);
    action?.(demo, await readFields(request));
    // After a 303 the browser gets the page anew, which shows the result, and reloading it does
    // not repeat the action.
    response.writeHead(action ? 303 : 404, { location: PATH }).end();
  } else sendPage(response, page(demo, app));
  return true;
}
