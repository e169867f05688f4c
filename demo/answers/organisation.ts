/*
 * Plays the organisation's own login, outside the app, and the way back into it.
 * generatePKCEChallenge stores a challenge under a uid, openOutsideLogin shows the form, and
 * returnFromOutsideLogin sends the browser back to the app with a code or an error. By then a
 * grant with the same challenge must lie in state.grants; outcome uses up both.
 * grantTypePasswordLogin does without the pages and answers with the login record directly.
 */
import { createHash } from 'node:crypto';
import { json, problem, type Asked, type Handler } from '../answer.ts';
import { escape } from '../backstage/section.ts';
import { findMember, ORGANISATION } from '../society/organisation.ts';
import type { DemoState } from '../state.ts';
import { loginRecord } from './signIn.ts';

const STYLE = `body{font:16px/1.5 system-ui,sans-serif;max-width:22rem;margin:3rem auto;padding:0 1rem;color:#15283d}
h1{font-size:1.4rem;color:#1d4f8c}form{display:grid;gap:.8rem}label{display:grid;gap:.2rem}
input{font:inherit;padding:.5rem .7rem;border:1px solid #a9b6c4;border-radius:6px}
button{font:inherit;padding:.6rem;border:0;border-radius:6px;background:#1d4f8c;color:#fff;cursor:pointer}
button[value=guest]{background:none;color:#1d4f8c}[role=alert]{color:#b3261e}`;

/**
 * The content goes into the page as it stands, so callers pass finished HTML and escape what comes
 * from a request, as loginForm does with its hidden fields.
 */
export const organisationPage = (content: string, status = 200) => ({
  status,
  content: {
    type: 'text/html; charset=utf-8',
    bytes: Buffer.from(
      `<!doctype html><html lang="en"><meta name="viewport" content="width=device-width">
<title>${ORGANISATION.name}</title><style>${STYLE}</style><h1>${ORGANISATION.name}</h1>${content}</html>`,
    ),
  },
});

/** The form hands on what the app has sent with its request. */
export const loginForm = (fields: Record<string, string>, error = '') =>
  organisationPage(`<form method="post" action="/organisation/login">
${Object.entries(fields)
  .map(([name, value]) => `<input type="hidden" name="${escape(name)}" value="${escape(value)}">`)
  .join('')}
<label>User name <input name="username" autocomplete="username" autofocus></label>
<label>Password <input name="password" type="password" autocomplete="current-password"></label>
${error && `<p role="alert">${error}</p>`}
<button>Sign in</button><button name="as" value="guest">Go on without an account</button></form>`);

/**
 * What the app packs as JSON in base64 into the state parameter. Every field may be missing, so
 * the handlers check before they use one.
 */
type State = { organization?: string; redirectDataTo?: string; pkceUid?: string };

/** Addresses turn a "+" that is not escaped into a blank. */
const readState = (text: string) =>
  JSON.parse(Buffer.from(text.replaceAll(' ', '+'), 'base64').toString('utf8')) as State;

/** The app reads one character from each byte. */
const encode = (record: object) =>
  btoa(
    JSON.stringify(record).replace(
      /[\u0080-\uffff]/g,
      (letter) => `\\u${letter.charCodeAt(0).toString(16).padStart(4, '0')}`,
    ),
  );

/**
 * Gives the query part of the address that leads back to the app. The grant must carry the very
 * challenge stored under the state's pkceUid; if either is missing or they differ, the login
 * counts as expired.
 */
function outcome({ query }: Asked, state: DemoState, { pkceUid = '' }: State): string {
  const granted = state.grants[query.code ?? ''];
  // Grant and challenge are deleted before they are compared, so each works once and a failed
  // attempt uses them up too.
  delete state.grants[query.code ?? ''];
  const challenge = state.challenges[pkceUid];
  delete state.challenges[pkceUid];
  if (!granted || !challenge || granted.challenge !== challenge) return 'error=login_expired';
  const account = state.accounts.find(({ id }) => id === granted.accountId);
  // A valid grant whose accountId fits no account means going on as a guest.
  if (!account) return `code=${encode({ continueWithoutSigning: true })}`;
  // Here accessToken is an object with two tokens, old-12 and guild-12 for account 12, and it
  // replaces any accessToken from loginRecord because it stands last. The password login puts a
  // plain text there.
  const accessToken = { accessToken: `old-${account.id}`, extraToken: `guild-${account.id}` };
  return `code=${encode({ ...loginRecord(account, state), accessToken })}`;
}

export const organisationAnswers: Record<string, Handler> = {
  generatePKCEChallenge: (_, { challenges }) => {
    // The number of open challenges falls when outcome deletes one, so it could repeat; the time
    // keeps the uids apart.
    const uid = `pk-${Object.keys(challenges).length + 1}-${Date.now()}`;
    challenges[uid] = createHash('sha256').update(uid).digest('base64url');
    return json({ uid, challenge: challenges[uid] });
  },
  openOutsideLogin: ({ query }) =>
    query.client_id === ORGANISATION.client
      ? loginForm(query)
      : organisationPage('<p>This app is not known here.</p>', 400),
  handleExternalLogout: () => organisationPage('<p>You are signed out.</p>'),
  returnFromOutsideLogin: (asked, state) => {
    const given = readState(asked.query.state);
    // Checked before outcome runs, so a request refused here leaves its grant and challenge
    // unused.
    if (given.organization !== ORGANISATION.code || !given.redirectDataTo)
      return problem(400, 'This login was not started by the app.');
    const location = `${given.redirectDataTo}?${outcome(asked, state, given)}`;
    return { status: 302, headers: { location } };
  },
  grantTypePasswordLogin: ({ path, query, body }, state) => {
    if (path.organization !== ORGANISATION.code) return problem(404, 'Unknown organisation');
    // The organisation is named twice, in the path and in the state, and both must agree before
    // the password is looked at.
    if (readState(query.state).organization !== path.organization)
      return problem(400, 'The state names another organisation.');
    const member = findMember(body.username, body.password);
    // An unknown member has no accountId, so no account matches. A wrong password and a member
    // without an account therefore get the same 400.
    const account = state.accounts.find(({ id }) => id === member?.accountId);
    return account
      ? json({ ...loginRecord(account, state), accessToken: `guild-${account.id}` })
      : json({ type: 'password', message: 'Wrong password' }, 400);
  },
};
