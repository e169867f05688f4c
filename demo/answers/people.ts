/*
 * Answers requests about accounts: profiles, settings, badges and the deletion of an account.
 * Profiles come in three widths: profileOf gives everything to the member, publicProfileOf leaves
 * out the ways to reach somebody, and profileFor puts them back for contacts. Settings are kept
 * for each user and event, and they also decide whether a profile shows its owner as open to
 * chats.
 */
import { done, json, problem, type Handler } from '../answer.ts';
import type { Account } from '../society/accounts.ts';
import { findUser, plain, settingsKey } from '../society/attendees.ts';
import type { DemoState } from '../state.ts';

/**
 * The stored extras are spread last, so they replace the defaults, such as the colour, when they
 * have the same name.
 */
export const profileOf = ({
  id,
  email,
  firstName,
  lastName,
  jobTitle,
  companyName,
  more,
}: Account) => ({
  id,
  email,
  firstName,
  lastName,
  jobTitle,
  companyName,
  color: '#0f6f73',
  chatAvailable: false,
  jid: `${id}@localhost`,
  ...more,
});

/** Those who have said nothing yet are open to all. */
function acceptsChats({ eventSettings }: DemoState, { id }: Account): boolean {
  // The slash in the prefix keeps user 1 from picking up the keys of user 12. One event with
  // available set to true is enough to be open everywhere.
  const answers = Object.keys(eventSettings).filter((key) => key.startsWith(`${id}/`));
  return !answers.length || answers.some((key) => eventSettings[key].available === true);
}

/** What any other member may know. */
export function publicProfileOf(state: DemoState, account: Account) {
  // Email and Contact are taken out here. The id and chatAvailable are set after the spread, so
  // the stored extras cannot replace them.
  const { email, Contact, ...profile } = profileOf(account) as Record<string, any>;
  return { ...profile, id: account.id, chatAvailable: acceptsChats(state, account) };
}

/** Contacts also see how to reach each other. */
export function profileFor(state: DemoState, reader: Account, account: Account) {
  const { email, Contact } = profileOf(account) as Record<string, any>;
  // A friendship counts only with status 1 and with both ids in it, whichever side asked.
  const isContact = state.friendships.some(
    ({ users, status }) => status === 1 && users.includes(reader.id) && users.includes(account.id),
  );
  return {
    ...publicProfileOf(state, account),
    ...(isContact && { email, ...(Contact && { Contact }) }),
  };
}

export const peopleAnswers: Record<string, Handler> = {
  getUser: ({ path, user, server }, state) => {
    // Members get their own full profile, by "me" or by their number, without the limits for
    // others.
    if (path.id === 'me' || Number(path.id) === user!.id) return json(profileOf(user!));
    const account = findUser(state, Number(path.id), server);
    return account ? json(profileFor(state, user!, account)) : problem(404, 'No such user');
  },
  checkPassword: ({ user, body }) => json({ isMatch: user!.password === body.password }),
  getDeleteAccountCode: ({ user }, { letters }) => {
    // Each letter sent so far moves the code on: with two letters it is 4711 + 15838 = 20549, sent
    // as "020549".
    const code = (4711 + letters.length * 7919) % 1_000_000;
    letters.push({ to: user!.email, about: 'deletion', token: String(code).padStart(6, '0') });
    return done;
  },
  verifyDeleteAccountCode: ({ user, body }, { letters }) => {
    // Only the newest deletion letter counts, so asking again makes the earlier code useless. The
    // comparison is between numbers, so leading zeros do not matter; without a letter the result
    // is NaN, which matches nothing.
    const last = letters.findLast(({ to, about }) => to === user!.email && about === 'deletion');
    return json({ isMatch: Number(last?.token) === body.code });
  },
  deleteAccount: ({ user }, state) => {
    // Compares the objects themselves, so user has to be the very object from state.accounts.
    state.accounts = state.accounts.filter((account) => account !== user);
    return done;
  },
  getProfileSettings: ({ path, user, server }) => {
    // The name becomes part of a file name, so whatever is not a to z or an underscore is dropped.
    const name = plain(`${user!.firstName}_${user!.lastName}`).replace(/[^a-z_]/g, '');
    const badge = `${server}/api/data/imagefiles/badge-${name}.png`;
    return json({ digitalBadge: path.eventId === 'society' ? null : badge });
  },
  updateUserEventInstallations: ({ user, body }, { installedEvents }) => {
    installedEvents[user!.id] = body.events;
    return done;
  },
  getUserSettings: ({ path, user }, { eventSettings }) => {
    const settings = eventSettings[settingsKey(user!.id, path.eventId)];
    return settings ? json(settings) : problem(400, 'No settings yet');
  },
  updateUserSettings: ({ body, user }, { eventSettings }) => {
    // The new settings replace the old ones whole. Without an event they are kept under "society".
    eventSettings[settingsKey(user!.id, body.eventId || 'society')] = body;
    return json(body);
  },
  getTargetedMessages: ({ user }, { targeted }) => json(targeted[user!.id] ?? []),
};
