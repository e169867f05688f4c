/*
 * Writes one HTML page with the letters that the demo has collected in place of sending e-mails.
 * sendBackstage turns each letter into an article through letterHtml and sends the whole as a
 * finished response. It only reads the state.
 */
import type { ServerResponse } from 'node:http';
import type { DemoState } from './state.ts';

type Letter = DemoState['letters'][number];

/**
 * The ampersand must come first: done last, it would turn the "&lt;" made from "<" into
 * "&amp;lt;".
 */
const escape = (text: string) =>
  text.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/"/g, '&quot;');

const SUBJECTS: Record<string, string> = {
  confirm: 'Confirm your e-mail address',
  reset: 'Set a new password',
  deletion: 'Your code to delete the account',
  businessCard: 'Somebody has left a business card',
};

/**
 * Letters about these lead to a page of the app and are shown as a link; for others the token
 * itself is what the reader needs.
 */
const PATHS: Record<string, string> = { confirm: 'account-confirmation', reset: 'reset' };

function letterHtml({ to, about, token, used }: Letter, app: string): string {
  const path = PATHS[about];
  // Encoded for the address here and escaped for HTML below; the two protect different things.
  // Without a path the link is not used.
  const link = `${app}/${path}?token=${encodeURIComponent(token)}`;
  const content = path
    ? `<a href="${escape(link)}">${escape(link)}</a>${used ? ' (used)' : ''}`
    : escape(token);
  return `<article><p>To ${escape(to)}</p><h2>${escape(SUBJECTS[about] ?? about)}</h2><p>${content}</p></article>`;
}

const STYLE = `body{font:16px/1.5 system-ui,sans-serif;max-width:40rem;margin:2rem auto;padding:0 1rem;color:#1f2a2c}
article{border:1px solid #d8dce1;border-radius:8px;padding:.5rem 1rem;margin:1rem 0}h2{font-size:1.1rem;margin:.2rem 0}
article p{margin:.2rem 0;color:#5e5e61;overflow-wrap:anywhere}a{color:#12474d}`;

/** Behind the society's scenes: the e-mails that it has sent, newest first. */
export function sendBackstage({ letters }: DemoState, app: string, response: ServerResponse): void {
  // toReversed makes a copy, so the letters in the state keep their order.
  const list = letters.toReversed().map((letter) => letterHtml(letter, app));
  // An empty list joins to an empty string, which brings up the sentence instead.
  const mails = list.join('') || '<p>No e-mail has been sent yet.</p>';
  response.writeHead(200, { 'content-type': 'text/html; charset=utf-8' }).end(
    `<!doctype html><html lang="en"><meta name="viewport" content="width=device-width">
<title>Backstage</title><style>${STYLE}</style><h1>E-mails of the demo society</h1>${mails}</html>`,
  );
}
