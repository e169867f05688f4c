import type { OwnSession } from '../content/ownProgramme.ts';
import type { EventSize } from '../content/sizes.ts';

export type DemoEvent = {
  id: string;
  name: string;
  subtitle: string;
  size: EventSize;
  seed: number;
  /** Days from today to the event's first day. */
  startsIn: number;
  days: number;
  /**
   * Number of the latest release: its last two digits count the changes, those before them the
   * days. An event that is always on now must move with each day, also on a device that has it.
   */
  latest: number;
  /** Change files of an event that is not ready answer 202. */
  ready: boolean;
  tags: string[];
  info: string;
  /** Further fields of its entry in the grid. */
  entry: Record<string, unknown>;
  /** Those of a customer's own event; the others' are invented. */
  sessions?: OwnSession[];
  /** Of a customer's own event, too. */
  color?: Record<string, string>;
  /** The event whose place in the grid it takes. */
  replaces?: string;
};

const event = (fields: Omit<DemoEvent, 'latest' | 'ready' | 'seed'>, seed: number): DemoEvent => ({
  ...fields,
  seed,
  latest: 3,
  ready: true,
});

export const EVENT_IDS = {
  congress: '6a11c0a57e00000000000001',
  workshop: '6a11c0a57e00000000000002',
  forum: '6a11c0a57e00000000000003',
  masterClass: '6a11c0a57e00000000000004',
  fieldSchool: '6a11c0a57e00000000000005',
  assembly: '6a11c0a57e00000000000006',
  dunes: '6a11c0a57e00000000000007',
  estuaries: '6a11c0a57e00000000000008',
  board: '6a11c0a57e00000000000009',
};

const EVENTS: DemoEvent[] = [
  event(
    {
      id: EVENT_IDS.congress,
      name: 'Coast & Ocean Congress',
      subtitle: 'Port Selwyn, five days by the sea',
      size: 'big',
      startsIn: -1,
      days: 5,
      tags: ['congress', 'ocean', 'coast'],
      info: '<p>Our largest meeting: <b>40 rooms</b>, five days and one question. How do we live well with a moving shore?</p><p>Install the event to read the programme, save your sessions and find the people you want to meet, also without a network.</p>',
      entry: { timezoneSelection: 'choice' },
    },
    11,
  ),
  event(
    {
      id: EVENT_IDS.workshop,
      name: 'Tidal Wetlands Workshop',
      subtitle: 'Marrow Creek, two days',
      size: 'small',
      startsIn: 0,
      days: 2,
      tags: ['workshop', 'wetlands'],
      info: '<p>Two days in rubber boots. We measure, compare and plan the next season of salt marsh work.</p><table><tr><th>Low tide</th><td>10:20</td></tr><tr><th>High tide</th><td>16:35</td></tr></table>',
      // The edition for a single event takes this one.
      entry: { parent: 'parent' },
    },
    12,
  ),
  event(
    {
      id: EVENT_IDS.forum,
      name: 'Open Sea Forum',
      subtitle: 'Kestrel Bay and online',
      size: 'studio',
      startsIn: -1,
      days: 4,
      tags: ['ocean', 'online'],
      info: '<p>Four days about the open sea, in Kestrel Bay and on your screen.</p>',
      entry: { hasStudioReleases: true, timezoneSelection: 'choice' },
    },
    13,
  ),
  event(
    {
      id: EVENT_IDS.masterClass,
      name: 'Harbour Master Class',
      subtitle: 'With a password',
      size: 'small',
      startsIn: 12,
      days: 2,
      tags: ['workshop', 'harbours'],
      info: '<p>A small class about silt, locks and quay walls. You find the password in your invitation.</p>',
      entry: { hiddenPassword: 'driftwood' },
    },
    14,
  ),
  event(
    {
      id: EVENT_IDS.fieldSchool,
      name: 'Summer Field School',
      subtitle: 'Isle of Corrin',
      size: 'small',
      startsIn: 40,
      days: 2,
      tags: ['school', 'islands'],
      info: '<p>Two days on the shore with a notebook and a tide table. Please read the safety terms first.</p>',
      entry: {
        termsEnabled: true,
        terms: { required: true, termUrl: 'https://orvane.example.org/field-terms' },
      },
    },
    15,
  ),
  event(
    {
      id: EVENT_IDS.assembly,
      name: 'Members’ Assembly',
      subtitle: 'For members only',
      size: 'small',
      startsIn: 21,
      days: 2,
      tags: ['society'],
      info: '<p>The yearly assembly with reports, elections and dinner. Sign in with your member account.</p>',
      entry: { pravikOnly: true, groupCanAccessOnly: 12 },
    },
    16,
  ),
  event(
    {
      id: EVENT_IDS.dunes,
      name: 'Living Dunes Symposium',
      subtitle: 'Programme in spring',
      size: 'small',
      startsIn: 130,
      days: 2,
      tags: ['symposium', 'dunes'],
      info: '<p>The programme committee is reading your proposals. This event opens soon.</p>',
      entry: { available: false },
    },
    17,
  ),
  event(
    {
      id: EVENT_IDS.estuaries,
      name: 'Estuary Days',
      subtitle: 'Last year’s meeting',
      size: 'small',
      startsIn: -200,
      days: 2,
      tags: ['congress', 'estuaries'],
      info: '<p>The recordings and papers of last year’s meeting stay here.</p>',
      entry: { isLegacy: true },
    },
    18,
  ),
  event(
    {
      id: EVENT_IDS.board,
      name: 'Board Retreat',
      subtitle: 'Behind a key',
      size: 'small',
      startsIn: 5,
      days: 2,
      tags: [],
      info: '<p>Only those who know the key find this event.</p>',
      entry: { hidden: true, hiddenKey: 'LowTide' },
    },
    19,
  ),
];

/** `day` is 0 for events that stay where they are, as in tests. */
export const createEvents = (day = 0, seed = 0, own?: DemoEvent): DemoEvent[] =>
  [...EVENTS, ...(own ? [own] : [])].map((one) => ({
    ...one,
    seed: one.seed + seed,
    latest: day * 100 + one.latest,
  }));

export const changesOf = (release: number) => release % 100;
export const dayOf = (release: number) => Math.floor(release / 100);

/** Each event's people have accounts of their own, far from those that can be signed in to. */
export const PEOPLE_PER_EVENT = 20_000;

/** The account of the event's person of that number. */
export function memberId(eventId: string, index: number) {
  const events = Object.values(EVENT_IDS);
  // A customer's own event is the last one.
  const place = events.includes(eventId) ? events.indexOf(eventId) : events.length;
  return (place + 1) * PEOPLE_PER_EVENT + index;
}
