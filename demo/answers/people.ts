import { done, json, problem, type Handler } from '../answer.ts';
import type { Account } from '../society/accounts.ts';
import { COUNTRIES } from '../society/countries.ts';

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

type Link = { id?: number; type: string; url: string; updatedAt?: string };

/** Changed links replace those of the same id; new ones come behind them. */
function mergeLinks(known: Link[], changed: Link[]): Link[] {
  const kept = known.filter(({ id }) => !changed.some((link) => link.id === id));
  const updatedAt = new Date().toISOString();
  const first = Math.max(0, ...known.map(({ id = 0 }) => id)) + 1;
  return [...kept, ...changed.map((link, index) => ({ id: first + index, ...link, updatedAt }))];
}

const settingsKey = (userId: number, eventId: string) => `${userId}/${eventId}`;
const DELETION_CODE = 271828;

export const peopleAnswers: Record<string, Handler> = {
  getUser: ({ path, user }, { accounts }) => {
    const account = path.id === 'me' ? user : accounts.find(({ id }) => id === Number(path.id));
    return account ? json(profileOf(account)) : problem(404, 'No such user');
  },
  updateFullProfile: ({ user, body }) => {
    const { firstName, lastName, jobTitle, companyName, ...info } = body.info;
    const given = { firstName, lastName, jobTitle, companyName };
    const known = Object.entries(given).filter(([, value]) => value !== undefined);
    Object.assign(user!, Object.fromEntries(known));
    const Country = COUNTRIES.find(({ id }) => id === body.countryId) ?? null;
    user!.more = {
      ...user!.more,
      ...info,
      Contact: body.contact,
      Links: mergeLinks((user!.more?.Links ?? []) as Link[], body.links),
      ...(body.countryId !== undefined && { Country }),
    };
    return done;
  },
  changePassword: ({ user, body }) => {
    if (user!.password !== body.oldPassword) return json('Forbidden', 403);
    user!.password = body.newPassword;
    return done;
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
  getCountriesVersion: () => json({ version: 1 }),
  getCountries: () => json({ version: 1, countries: COUNTRIES }),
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
    eventSettings[settingsKey(user!.id, body.eventId)] = body;
    return json(body);
  },
  getTargetedMessages: ({ user }, { targeted }) => json(targeted[user!.id] ?? []),
};
