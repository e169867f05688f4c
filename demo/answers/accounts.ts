/*
 * Answers what concerns the signed-in user's own account: signing in, the policy, profile,
 * settings and unread notifications. The handlers read and change the shared demo state directly,
 * so a later request sees what an earlier one stored. Settings are kept under a key of user and
 * event, which reading and writing must build alike.
 */
import { done, json, problem, type Handler } from '../answer.ts';
import { tokenOf, type Account } from '../society/accounts.ts';
import type { DemoState } from '../state.ts';

/**
 * Only the asked address is lowered, so accounts must hold theirs in lower case to be found.
 */
const sameEmail = (email: string) => (account: Account) => account.email === email.toLowerCase();

const profileOf = ({ id, email, firstName, lastName, jobTitle, companyName }: Account) => ({
  id,
  email,
  firstName,
  lastName,
  jobTitle,
  companyName,
  color: '#0f6f73',
  chatAvailable: false,
});

/**
 * `tokens` maps a token to its user, so the search goes by value. A token in force is handed out
 * again, which keeps the user's other devices on the same one. An unconfirmed account gets a token
 * too, with `noValidated` beside it.
 */
function signIn(account: Account, state: DemoState) {
  const inForce = Object.entries(state.tokens).find(([, userId]) => userId === account.id);
  const token = inForce?.[0] ?? tokenOf(account.id, Date.now());
  state.tokens[token] = account.id;
  const { userGroups, acceptedPolicyVersion, confirmed } = account;
  const answer = { ...profileOf(account), token, userGroups, acceptedPolicyVersion };
  return json(confirmed ? answer : { ...answer, noValidated: true });
}

const settingsKey = (userId: number, eventId: string) => `${userId}/${eventId}`;

export const accountAnswers: Record<string, Handler> = {
  loginWithEmailAndPassword: ({ body }, state) => {
    const account = state.accounts.find(sameEmail(body.email));
    // never a 401: that means an expired token
    if (!account) return problem(404, 'There is no account with this e-mail address.');
    if (account.password !== body.password) {
      return json({ type: 'password', message: 'Wrong password' }, 400);
    }
    return signIn(account, state);
  },
  getAccountWithEmail: ({ body }, { accounts }) => {
    const account = accounts.find(sameEmail(body.email));
    // An unknown address is a normal answer here: not registered, not attending, no groups.
    return json({
      registered: account !== undefined,
      isAttending: account?.attends.includes(body.restrictedTo) ?? false,
      userGroups: account?.userGroups ?? [],
    });
  },
  checkIfUserAccountIsValidated: ({ user }) => json({ validated: user?.confirmed ?? false }),
  getLatestPolicy: () => json({ url: 'https://orvane.example.org/privacy', version: 1 }),
  updateUserPolicy: ({ user, body }) => {
    user!.acceptedPolicyVersion = body.version;
    return done;
  },
  getUser: ({ path, user }, { accounts }) => {
    const account = path.id === 'me' ? user : accounts.find(({ id }) => id === Number(path.id));
    return account ? json(profileOf(account)) : problem(404, 'No such user');
  },
  getProfileSettings: () => json({ digitalBadge: null }),
  updateUserEventInstallations: ({ user, body }, { installedEvents }) => {
    installedEvents[user!.id] = body.events;
    return done;
  },
  getUserSettings: ({ path, user }, { eventSettings }) => {
    // Nothing saved for this event yet gives a 400, not empty settings.
    const settings = eventSettings[settingsKey(user!.id, path.eventId)];
    return settings ? json(settings) : problem(400, 'No settings yet');
  },
  updateUserSettings: ({ body, user }, { eventSettings }) => {
    // The whole body replaces the earlier settings; nothing is merged.
    eventSettings[settingsKey(user!.id, body.eventId)] = body;
    return json(body);
  },
  getHasUnreadNotifications: ({ user }, { notifications }) => {
    const unread = notifications[user!.id] ?? [];
    // Chat notifications count in both numbers: three unread with one from chat give total 3 and
    // chat 1.
    return json({
      total: unread.length,
      chat: unread.filter(({ type }) => type === 'chat').length,
    });
  },
  getTargetedMessages: ({ user }, { targeted }) => json(targeted[user!.id] ?? []),
};
