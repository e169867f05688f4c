import { done, json, problem, type Handler } from '../answer.ts';
import type { Account } from '../society/accounts.ts';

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
  ...more,
});

const settingsKey = (userId: number, eventId: string) => `${userId}/${eventId}`;
const DELETION_CODE = 271828;

export const peopleAnswers: Record<string, Handler> = {
  getUser: ({ path, user }, { accounts }) => {
    const account = path.id === 'me' ? user : accounts.find(({ id }) => id === Number(path.id));
    return account ? json(profileOf(account)) : problem(404, 'No such user');
  },
  checkPassword: ({ user, body }) => json({ isMatch: user!.password === body.password }),
  getDeleteAccountCode: ({ user }, { letters }) => {
    letters.push({ to: user!.email, about: 'deletion', token: String(DELETION_CODE) });
    return done;
  },
  verifyDeleteAccountCode: ({ body }) => json({ isMatch: body.code === DELETION_CODE }),
  deleteAccount: ({ user }, state) => {
    state.accounts = state.accounts.filter((account) => account !== user);
    return done;
  },
  getProfileSettings: () => json({ digitalBadge: null }),
  updateUserEventInstallations: ({ user, body }, { installedEvents }) => {
    installedEvents[user!.id] = body.events;
    return done;
  },
  getUserSettings: ({ path, user }, { eventSettings }) => {
    const settings = eventSettings[settingsKey(user!.id, path.eventId)];
    return settings ? json(settings) : problem(400, 'No settings yet');
  },
  updateUserSettings: ({ body, user }, { eventSettings }) => {
    eventSettings[settingsKey(user!.id, body.eventId || 'society')] = body;
    return json(body);
  },
  getTargetedMessages: ({ user }, { targeted }) => json(targeted[user!.id] ?? []),
};
