/*
 * Makes up the people of an event and finds them among the accounts. Generated people are not
 * stored in the state: an id tells the event and the person's number, and the event's seed and
 * that number yield the same person each time. findUser goes from an id to one person, while
 * findAttendees searches a sorted list of short entries that membersOf builds once per event.
 */
import { schoolOf } from '../content/organisations.ts';
import { biographyOf, nameOf, originOf, postOf } from '../content/people.ts';
import { portraitFile } from '../content/pictureList.ts';
import { mix, pick } from '../content/random.ts';
import { PLANS } from '../content/sizes.ts';
import type { DemoState } from '../state.ts';
import type { Account } from './accounts.ts';
import { COUNTRIES } from './countries.ts';
import { memberId, PEOPLE_PER_EVENT as BLOCK, type DemoEvent } from './events.ts';

export const COLORS = ['#0f6f73', '#a34a28', '#4d6b4f', '#2b5d8a', '#7a6a9b', '#8a5a16', '#40637a'];

type Event = Pick<DemoEvent, 'id' | 'seed' | 'size'>;

/** Speakers and hosts of live rooms, by number, whichever event it is. */
export const FIRST_GUEST = 6000;
const GUESTS = 100;
/**
 * Guests have a fixed seed of their own, so nameOfGuest and findUser agree on a name without
 * knowing the event.
 */
const OF_GUESTS = { seed: 1, size: 'big' } as const;

export const nameOfGuest = (number: number) => nameOf(OF_GUESTS.seed, number);

const countOf = ({ size }: Event) => PLANS[size].abstracts * PLANS[size].authors;

/** Somebody who comes to the event and whom nobody plays: the event's person of that number. */
function createMember(
  { seed, size }: Pick<Event, 'seed' | 'size'>,
  id: number,
  server = '',
  index = id % BLOCK,
): Account {
  // Speakers have their picture in the programme, too.
  const speaker = index / PLANS[size].authors;
  const { first, last } = nameOf(seed, index);
  const email = `member.${id}@orvane.example.org`;
  const links = index % 3 ? [{ id, type: 'website', url: 'https://orvane.example.org' }] : [];
  return {
    id,
    email,
    password: '',
    firstName: first,
    lastName: last,
    jobTitle: postOf(seed, index),
    companyName: schoolOf(mix(seed, index, 0)),
    confirmed: true,
    attends: [],
    userGroups: [],
    acceptedPolicyVersion: 1,
    more: {
      title: index % 7 === 0 ? 'Dr' : null,
      imageUrl: Number.isInteger(speaker)
        ? `${server}/api/data/imagefiles/${portraitFile(seed, speaker)}`
        : null,
      color: pick(COLORS, mix(id)),
      headline: biographyOf(seed, index),
      Country: COUNTRIES.find(({ alpha2code }) => alpha2code === originOf(seed, index)),
      Contact: { id, UserId: id, email, phoneCode: 44, phone: `20 7946 ${1000 + (index % 9000)}` },
      Links: links,
    },
  };
}

/** Somebody with an account or one of the others; `server` is where the pictures are. */
export function findUser(
  { accounts, events }: DemoState,
  id: number,
  server?: string,
): Account | undefined {
  // Ids from BLOCK up to twice BLOCK belong to the first event, the next block to the second. A
  // smaller id gives index -1, hence no event.
  const event = events[Math.floor(id / BLOCK) - 1];
  // A number beyond the event's size is nobody there and falls through to the guests and accounts.
  if (event && id % BLOCK < countOf(event)) return createMember(event, id, server);
  const guest = id - FIRST_GUEST;
  if (guest >= 0 && guest < GUESTS) return createMember(OF_GUESTS, id, server, guest);
  return accounts.find((account) => account.id === id);
}

/**
 * `name` is the sort key, surname first; `words` is the text that is searched.
 */
type Entry = { id: number; name: string; words: string; country?: string };

/** In small letters without accents. */
export const plain = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();

function entryOf({ id, firstName, lastName, jobTitle, companyName, more }: Account): Entry {
  const country = (more?.Country as { name: string } | null | undefined)?.name;
  // join() writes nothing for a missing title, so no "null" becomes searchable.
  const words = plain([more?.title, firstName, lastName, jobTitle, companyName].join(' '));
  return { id, name: plain(`${lastName} ${firstName}`), words, country };
}

/**
 * Equal names are ordered by id, which keeps the order the same on every call.
 */
const byName = (a: Entry, b: Entry) => (a.name < b.name ? -1 : a.name > b.name ? 1 : a.id - b.id);

/**
 * Outlives a reset of the state. Accounts are not kept here, since they and their visibility can
 * change.
 */
const members = new Map<string, Entry[]>();

function membersOf(event: Event): Entry[] {
  const key = `${event.id}/${event.seed}`;
  const made =
    members.get(key) ??
    Array.from({ length: countOf(event) }, (_, index) =>
      entryOf(createMember(event, memberId(event.id, index))),
    ).sort(byName);
  members.set(key, made);
  // This is the kept array itself, so callers must copy it before sorting or changing it.
  return made;
}

export const settingsKey = (userId: number, eventId: string) => `${userId}/${eventId}`;

/** Accounts show in an event's list when they have said so; all others are there. */
export function isVisible(state: DemoState, userId: number, eventId: string): boolean {
  // A generated person shows only in the event their id belongs to. For an account, a missing
  // setting means hidden.
  const event = state.events[Math.floor(userId / BLOCK) - 1];
  return event
    ? event.id === eventId
    : state.eventSettings[settingsKey(userId, eventId)]?.visible === true;
}

/** Those who match, by name: every word stands somewhere in a person's own ones. */
export function findAttendees(
  state: DemoState,
  eventId: string,
  { search = '', country }: { search?: string; country?: string } = {},
): Entry[] {
  const event = state.events.find(({ id }) => id === eventId);
  if (!event) return [];
  const accounts = state.accounts.filter(({ id }) => isVisible(state, id, eventId)).map(entryOf);
  // Without a search this is one empty word, which every text includes, so everybody matches.
  // Words match inside others, too: "ann" finds "hannah".
  const wanted = plain(search).split(/\s+/);
  return [...accounts, ...membersOf(event)]
    .sort(byName)
    .filter((entry) => !country || entry.country === country)
    .filter(({ words }) => wanted.every((word) => words.includes(word)));
}
