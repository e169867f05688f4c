/*
 * Answers the requests around having an account: logging in, registering, confirming, resetting a
 * password, following an invite and accepting the policy. A login finds its account through
 * byEmail and ends in loginRecord, which hands out a token and keeps it in state.tokens. Whatever
 * needs proof by e-mail takes two requests: write files a letter in state.letters, and a later
 * request brings its token to redeem. Invites are looked up in state.invites, where each token
 * stands for one event. Failures are returned as answers, not thrown.
 */
import { done, json, problem, type Handler } from '../answer.ts';
import { tokenOf, type Account } from '../society/accounts.ts';
import type { DemoState } from '../state.ts';
import { profileOf } from './people.ts';

export const byEmail = ({ accounts }: DemoState, email: string) =>
  accounts.find((account) => account.email.toLowerCase() === email.toLowerCase());

/** What every way of signing in answers. */
export function loginRecord(account: Account, state: DemoState) {
  // state.tokens maps a token to a user id, so the search runs over the values. Whoever already
  // holds a token gets the same one again, and a second login does not put the first one out of
  // force.
  const inForce = Object.entries(state.tokens).find(([, userId]) => userId === account.id);
  const token = inForce?.[0] ?? tokenOf(account.id, Date.now());
  state.tokens[token] = account.id;
  const { userGroups, acceptedPolicyVersion, confirmed } = account;
  const answer = { ...profileOf(account), token, userGroups, acceptedPolicyVersion };
  // An unconfirmed account is signed in all the same; noValidated tells the app so, and the key is
  // absent once the account is confirmed.
  return confirmed ? answer : { ...answer, noValidated: true };
}

const signIn = (account: Account, state: DemoState) => json(loginRecord(account, state));

/** A letter that the real platform would e-mail; `GET /demo/state` shows it. */
function write({ letters }: DemoState, { id, email }: Account, about: string) {
  // The running number keeps tokens apart when one account gets several letters: the third letter
  // of all, sent to account 12 for a reset, has the token "reset-12-3". This relies on letters
  // staying in the list after use.
  letters.push({ to: email, about, token: `${about}-${id}-${letters.length + 1}` });
}

/** The account that a letter's token was sent to; each works once. */
function redeem(state: DemoState, token: string): Account | undefined {
  // Used letters are passed over, so a second attempt finds nothing and the result is undefined,
  // just as for an unknown token.
  const letter = state.letters.find((one) => one.token === token && !one.used);
  if (letter) letter.used = true;
  return letter && byEmail(state, letter.to);
}

function addAccount(state: DemoState, given: Record<string, string>, confirmed: boolean): Account {
  const { email, password, firstName, lastName, jobTitle = '', companyName = '', eventId } = given;
  // The new id is one above the highest, so ids 3, 8 and 5 lead to 9; the list must hold at least
  // one account for this. An event is attended from the start only if the account is already
  // confirmed and an event was given.
  const account: Account = {
    id: Math.max(...state.accounts.map(({ id }) => id)) + 1,
    ...{ email, password, firstName, lastName, jobTitle, companyName, confirmed },
    attends: confirmed && eventId ? [eventId] : [],
    userGroups: [],
    acceptedPolicyVersion: 0,
  };
  state.accounts.push(account);
  return account;
}

export const signInAnswers: Record<string, Handler> = {
  loginWithEmailAndPassword: ({ body }, state) => {
    const account = byEmail(state, body.email);
    // never a 401: that means an expired token
    if (!account) return problem(404, 'There is no account with this e-mail address.');
    if (account.password !== body.password) {
      return json({ type: 'password', message: 'Wrong password' }, 400);
    }
    // A plain login ends here; what follows is for somebody who logs in by way of an invite.
    if (!body.token) return signIn(account, state);
    if (state.invites[body.token] !== body.eventId) return problem(400, 'This invite has expired.');
    // The Set keeps an event from being listed twice when the invite is followed again: ["a"] with
    // "a" stays ["a"].
    account.attends = [...new Set([...account.attends, body.eventId])];
    return json({ ...loginRecord(account, state), eventContextId: body.eventId });
  },
  getAccountWithEmail: ({ body }, state) => {
    const account = byEmail(state, body.email);
    // An unknown address is a normal result here and not an error: registered is false and the
    // groups are empty.
    return json({
      registered: account !== undefined,
      isAttending: account?.attends.includes(body.restrictedTo) ?? false,
      userGroups: account?.userGroups ?? [],
    });
  },
  checkIfUserAccountIsValidated: ({ user }) => json({ validated: user?.confirmed ?? false }),
  createAccount: ({ body }, state) => {
    if (byEmail(state, body.email)) return problem(409, 'This e-mail address has an account.');
    // The account starts unconfirmed, so the answer below carries noValidated until the token of
    // the letter comes back through confirmAccount.
    const account = addAccount(state, body, false);
    write(state, account, 'confirm');
    return signIn(account, state);
  },
  confirmAccount: ({ path }, state) => {
    const account = redeem(state, path.token);
    if (!account) return problem(400, 'This link has been used or has expired.');
    account.confirmed = true;
    return done;
  },
  resendConfirmationEmail: ({ path }, state) => {
    // The id in the path is text while account ids are numbers, hence the conversion.
    const account = state.accounts.find(({ id }) => id === Number(path.userId));
    if (!account) return problem(404, 'No such user');
    write(state, account, 'confirm');
    return done;
  },
  forgotPassword: ({ body }, state) => {
    const account = byEmail(state, body.email);
    if (!account) return problem(500, 'No such user');
    write(state, account, 'reset');
    return done;
  },
  resetPassword: ({ body }, state) => {
    if (body.password !== body.confirm) return problem(422, 'The passwords differ.');
    // The passwords are compared before this, because redeem uses the letter up: a typing mistake
    // must not cost the user the link.
    const account = redeem(state, body.resetToken);
    if (!account) return json('err', 400);
    account.password = body.password;
    return done;
  },
  validateEasyLoginToken: ({ body }, { invites }) =>
    json({ tokenIsValid: invites[body.token] === body.eventId }),
  activateInviteAccount: ({ body }, state) => {
    if (state.invites[body.token] !== body.eventId) return problem(400, 'This invite has expired.');
    if (byEmail(state, body.email)) return problem(409, 'This e-mail address has an account.');
    // An invited person counts as confirmed at once and attends the event of the invite, so no
    // letter is written.
    return signIn(addAccount(state, body, true), state);
  },
  getLatestPolicy: (_, { policy }) => json(policy),
  updateUserPolicy: ({ user, body }) => {
    // Needs a signed-in user; the version is stored on the account and comes back in the next
    // loginRecord.
    user!.acceptedPolicyVersion = body.version;
    return done;
  },
};
