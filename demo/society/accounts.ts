/*
 * Holds the accounts one can sign in with, and derives their tokens. The list is built by a
 * function, so each caller gets new account objects and may change them without touching another
 * state's. Tokens are computed from the account's id, not stored at random, which lets
 * createTokens rebuild the same table from token to id.
 */
import { mix } from '../content/random.ts';
import { COUNTRIES } from './countries.ts';
import { EVENT_IDS } from './events.ts';

export type Account = {
  id: number;
  email: string;
  password: string;
  firstName: string;
  lastName: string;
  jobTitle: string;
  companyName: string;
  /** Whether the e-mail address is confirmed. */
  confirmed: boolean;
  attends: string[];
  userGroups: { id: number }[];
  acceptedPolicyVersion: number;
  /** Further fields of the profile. */
  more?: Record<string, unknown>;
};

export const MEMBERS_GROUP = 12;

/**
 * The given fields are spread last and so win over the defaults.
 */
const account = (
  id: number,
  fields: Partial<Account> & Pick<Account, 'email' | 'firstName' | 'lastName'>,
): Account => ({
  id,
  password: 'Tideline27',
  jobTitle: 'Coastal engineer',
  companyName: 'Solmere Marine Institute',
  confirmed: true,
  attends: [],
  userGroups: [],
  acceptedPolicyVersion: 1,
  ...fields,
});

const countryOf = (code: string) => COUNTRIES.find(({ alpha2code }) => alpha2code === code);

/**
 * findUser looks here last: an id that falls among an event's people or the guests from 6000 to
 * 6099 would never reach its account.
 */
export const createAccounts = (): Account[] => [
  account(4711, {
    email: 'ines.moreau@orvane.example.org',
    firstName: 'Inés',
    lastName: 'Moreau',
    attends: [EVENT_IDS.congress, EVENT_IDS.forum, EVENT_IDS.assembly],
    userGroups: [{ id: MEMBERS_GROUP }],
    more: {
      Country: countryOf('FR'),
      Contact: { email: 'ines@moreau.example.org', phoneCode: 33, phone: '1 99 00 47 11' },
    },
  }),
  account(4712, {
    email: 'tomas.keane@orvane.example.org',
    firstName: 'Tomás',
    lastName: 'Keane',
    jobTitle: 'Guest',
    more: {
      Country: countryOf('IE'),
      Contact: { email: 'tomas@keane.example.org', phoneCode: 353, phone: '20 910 4712' },
    },
  }),
  account(4713, {
    email: 'new.member@orvane.example.org',
    firstName: 'Noor',
    lastName: 'Haddad',
    confirmed: false,
  }),
];

/** The first token of each account is always the same: devices stay signed in over a restart. */
export const tokenOf = (userId: number, number = 0) =>
  `${mix(userId, number).toString(16)}${mix(number, userId).toString(16)}`;

/**
 * Only number 0 of each account is entered; tokens with other numbers have to be added by whoever
 * makes them.
 */
export const createTokens = () =>
  Object.fromEntries(createAccounts().map(({ id }) => [tokenOf(id), id]));
