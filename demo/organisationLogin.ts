/*
 * Plays the sign-in page of an organisation. A posted form with a known member, or with the choice
 * to come as a guest, gets a code, which a short page in between carries back to the redirect
 * address. Wrong details bring the form again, and anything but a POST gets a plain notice.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import { loginForm, organisationPage } from './answers/organisation.ts';
import { escape } from './backstage/section.ts';
import { readText } from './requests.ts';
import { findMember, grant } from './society/organisation.ts';
import type { Demo } from './demo.ts';

/** The organisation's own pages, which the app knows nothing of. */
export async function answerOrganisation(
  { state }: Demo,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<boolean> {
  const { url } = request;
  if (url !== '/organisation' && url !== '/organisation/login') return false;
  const send = ({ status, content }: ReturnType<typeof organisationPage>) =>
    void response.writeHead(status, { 'content-type': content.type }).end(content.bytes);
  if (request.method !== 'POST') {
    send(organisationPage('<p>Ask the guild’s office for an account.</p>'));
    return true;
  }
  const given = Object.fromEntries(new URLSearchParams(await readText(request)));
  // What is left belongs to the sign-in request itself and goes into the form again, so that a
  // second try still has it.
  const { username, password, as, ...fields } = given;
  const member = findMember(username, password);
  if (!member && as !== 'guest') {
    send(loginForm(fields, 'User name or password is wrong.'));
    return true;
  }
  // A guest has no member, so the grant is made with an undefined accountId.
  const code = grant(state, { accountId: member?.accountId, challenge: fields.code_challenge });
  const location = new URL(fields.redirect_uri!);
  location.searchParams.set('code', code);
  location.searchParams.set('state', fields.state!);
  // A page in between, as many organisations have one.
  send(
    organisationPage(
      `<meta http-equiv="refresh" content="0;url=${escape(location.href)}"><p>You are signed in.</p>`,
    ),
  );
  return true;
}
