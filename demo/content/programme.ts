/*
 * Turns the slots planned by createSlots into two sources of records, the timeslots and the
 * abstracts of talks. Both work on the same list of slots inside one closure, so an index means
 * the same slot in names, parents, ids and lifecycles. A record is built on demand from its index
 * and the release of the context. Two lifecycles drive the changes between releases: one for talks
 * and the news on slots, one for the authors of abstracts.
 */
import { STUDIO_ZONE } from './configuration.ts';
import type { Context, Source } from './context.ts';
import { lifecycle } from './lifecycle.ts';
import { companyOf, companyInfo } from './organisations.ts';
import { nameOf } from './people.ts';
import { roomName } from './places.ts';
import { mix, pick } from './random.ts';
import { roomData } from './rooms.ts';
import { figuresOf } from './figures.ts';
import { abstractOf, sessionTitle, talkTitle, TOPICS } from './science.ts';
import { createSlots, type Slot, type SlotKind } from './slots.ts';
import { typeId, type TypeName } from './types.ts';

type Fields = Record<string, unknown>;

/**
 * Several kinds share a type: posters count as a session, and social, desk and watch as an
 * activity. The Record type makes the compiler ask for an entry when a kind is added.
 */
const SLOT_TYPES: Record<SlotKind, TypeName> = {
  day: 'programme',
  part: 'part',
  keynote: 'keynote',
  session: 'session',
  talk: 'talk',
  workshop: 'workshop',
  posters: 'session',
  break: 'pause',
  social: 'activity',
  desk: 'activity',
  watch: 'activity',
};

const PARTS = ['Night', 'Morning', 'Afternoon', 'Evening'];
const BREAKS = ['Coffee and fresh air', 'Lunch', 'Tea and cake'];
const EVENINGS = [
  'Songs on the quay',
  'Dinner in the boathouse',
  'Walk to the lighthouse',
  'Film night',
  'Farewell',
];
const NEWS = [
  'Now with live captions',
  'Recorded for later',
  'Please come five minutes early',
  'Ends with an open discussion',
];
const WATCH_INFO =
  '<p>Day and night somebody reads the tide gauge at the pier. Join for an hour, bring a warm coat and leave your name in the log.</p>';
const KEYNOTES = [
  'The shore is a verb',
  'What the harbour remembers',
  'Slow water',
  'Letters from a lightship',
  'A map for the next tide',
];

/**
 * The talk with this number gets the long title, and so does its abstract, which is named through
 * the same function.
 */
const LONG = 1;
const LONG_TITLE =
  'Sediment budgets, tidal asymmetry and the slow return of cordgrass: a comparison of forty-one managed and unmanaged salt marshes between 1953 and today, with open data, open questions and a request to everybody who owns a spirit level';

/** The person who gives a talk is the first author of its abstract, when it has one. */
const speakerOf = ({ plan }: Context, talk: number) => (talk % plan.abstracts) * plan.authors;

export function programmeSources(context: Context): Source[] {
  const { plan, seed, event, firstDay, release, id } = context;
  const slots = createSlots(plan);
  // Holds the slot index of each talk, so abstract i belongs to slot talks[i]. plan.abstracts must
  // therefore not exceed the number of talks.
  const talks = slots.flatMap((slot, index) => (slot.kind === 'talk' ? [index] : []));
  const talkLife = lifecycle(context, 1);
  const authorLife = lifecycle(context, 2);
  const shift = plan.studio ? STUDIO_ZONE.offsetTimezone : 0;
  // Slot times are minutes within a day, and the shift takes the studio's zone out of them. Day 1
  // at minute 540 lies 1,980 minutes after firstDay, or 1,920 with a shift of 60.
  const at = (slot: Slot, minutes: number) =>
    new Date(firstDay + (slot.day * 1440 + minutes - shift) * 60_000).toISOString();

  // A talk uses the number of its parent, so it has the same topic as the session around it. The
  // result also indexes TOPICS, so plan.topics must not be larger than that list.
  const topicOf = (slot: Slot) =>
    mix(seed, slot.kind === 'talk' ? slots[slot.parent].number : slot.number) % plan.topics;
  const role = (type: TypeName, actor: string, ordering = 0) => ({
    type: typeId(context, type),
    actor,
    ordering,
  });
  const person = (index: number) => id('person', index);

  const nameBySlot: Record<SlotKind, (slot: Slot) => string> = {
    day: (slot) => `Day ${slot.day + 1}`,
    part: (slot) => PARTS[slot.number % 4],
    keynote: (slot) => pick(KEYNOTES, slot.number),
    session: (slot) =>
      sessionTitle(TOPICS[topicOf(slot)], Math.floor(slot.number / 5) % 3, seed, slot.number),
    talk: (slot) => (slot.number === LONG ? LONG_TITLE : talkTitle(seed, slot.number)),
    // Workshops take place at stands, which are numbered after the rooms: with 12 rooms, place 14
    // belongs to company 2. actorsOf finds the host in the same way.
    workshop: (slot) => `Hands-on with ${companyOf(slot.room - plan.rooms)}`,
    posters: () => 'Posters and drinks',
    break: (slot) => BREAKS[slot.number % 3],
    social: (slot) => pick(EVENINGS, slot.number),
    desk: () => 'Registration and lost umbrellas',
    watch: () => 'Tide watch at the pier',
  };

  function actorsOf(slot: Slot): { roles: Fields[]; subNameList?: string; info?: string } {
    if (slot.kind === 'talk' || slot.kind === 'keynote') {
      // Keynotes borrow a talk number: keynote 1 counts as talk 10. With 50 abstracts of 3
      // authors, talk 12 and talk 62 both give person 36. The result is a multiple of
      // plan.authors, hence a first author, whom personExists keeps in all releases.
      const speaker = speakerOf(context, slot.kind === 'talk' ? slot.number : slot.number * 7 + 3);
      return { roles: [role('speaker', person(speaker))], subNameList: nameOf(seed, speaker).full };
    }
    if (slot.kind === 'session') {
      const chair = speakerOf(context, slot.number * 3 + 1);
      return {
        roles: [role('chair', person(chair))],
        info: `<p>${plan.talksInSession} talks and time for questions.</p>`,
      };
    }
    if (slot.kind === 'workshop') {
      const host = slot.room - plan.rooms;
      return { roles: [role('host', id('institution', host))], info: companyInfo(seed, host) };
    }
    return { roles: [], ...(slot.kind === 'watch' && { info: WATCH_INFO }) };
  }

  // Odd talks have a poster and even ones slides. slotData asks for talks divisible by 3, so talk
  // 3 gets poster-3.pdf and talk 6 slides-6.pdf.
  function posterOf(talk: number): Fields {
    const kind = talk % 2 ? 'poster' : 'slides';
    const url = `${context.server}/files/${kind}-${talk}.pdf`;
    return { name: `${talkTitle(seed, talk)}.pdf`, url, mimeType: 'application/pdf' };
  }

  function slotData(index: number): Fields {
    const slot = slots[index];
    // Posters are left out although their type is session, so they have no topic and no news.
    const isContent = ['talk', 'session', 'keynote', 'workshop'].includes(slot.kind);
    // The position is the index of the format; -1, for the other kinds, means no format.
    const format = ['session', 'keynote', 'workshop'].indexOf(slot.kind);
    const hasLinks =
      slot.kind === 'talk' ? slot.number % 20 === 0 : isContent && slot.kind !== 'session';
    // Whole where it is used, because hasLinks lets through just the talks divisible by 20: talk
    // 40 has link 2. Keynotes and workshops share link 0.
    const link = slot.kind === 'talk' ? slot.number / 20 : 0;
    // Above 1, the version adds a line of NEWS to content slots, chosen by index and version, so
    // the line can change with a later version.
    const version = talkLife.version(index, release);
    return {
      event: event.id,
      name: nameBySlot[slot.kind](slot),
      type: typeId(context, SLOT_TYPES[slot.kind]),
      start: at(slot, slot.start),
      end: at(slot, slot.end),
      ...(slot.parent >= 0 && { parent: id('slot', slot.parent) }),
      ...(plan.studio && slot.parent < 0 && { schedule: typeId(context, 'programme') }),
      ...actorsOf(slot),
      ...(version > 1 && isContent && { subNameDetail: pick(NEWS, mix(index, version)) }),
      locations: slot.room < 0 ? [] : [{ _id: id('place', slot.room), ordering: 0 }],
      classifications: [
        ...(isContent ? [{ _id: id('topic', topicOf(slot)), ordering: 0 }] : []),
        ...(format >= 0 ? [{ _id: id('format', format), ordering: 1 }] : []),
      ],
      links: hasLinks ? [{ _id: id('link', link), ordering: 0 }] : [],
      ...(slot.kind === 'talk' && slot.number % 3 === 0 && { posterPdf: posterOf(slot.number) }),
      params: {},
      ...roomData(context, slot),
    };
  }

  // Talks alone come and go; other slots exist in all releases. The parameter at is a release here
  // and hides the function of that name above.
  const slotExists = (index: number, at: number) =>
    slots[index].kind !== 'talk' || talkLife.exists(index, at);
  // Authors are numbered in blocks: with 3 to an abstract, abstract 4 has persons 12, 13 and 14.
  const authorsOf = (index: number) =>
    Array.from({ length: plan.authors }, (_, author) => index * plan.authors + author);
  /** First authors stay: others refer to them. */
  const personExists = (index: number, at: number) =>
    index % plan.authors === 0 || authorLife.exists(index, at);

  function abstractData(index: number): Fields {
    const slot = slots[talks[index]];
    // The first author passes this filter in all releases, so authors[0] below is there even when
    // the co-authors are not.
    const authors = authorsOf(index).filter((author) => personExists(author, release));
    return {
      event: event.id,
      name: nameBySlot.talk(slot),
      type: typeId(context, 'abstract'),
      parent: id('slot', talks[index]),
      info: abstractOf(seed, index) + (index % 3 === 0 ? figuresOf(context) : ''),
      subNameList: `${nameOf(seed, authors[0]).full}${authors.length > 1 ? ' and others' : ''}`,
      subNameDetail: roomName(slot.room),
      roles: authors.map((author, ordering) => role('author', person(author), ordering)),
      classifications: [{ _id: id('topic', topicOf(slot)), ordering: 0 }],
      locations: [],
      links: [],
      params: {},
    };
  }

  return [
    {
      objectClass: 'Timeslot',
      thing: 'slot',
      count: slots.length,
      data: slotData,
      exists: slotExists,
      changed: talkLife.changed,
    },
    {
      objectClass: 'Programelement',
      thing: 'abstract',
      count: plan.abstracts,
      data: abstractData,
      // An abstract exists as long as its talk does, so its parent is present with it.
      exists: (index, at) => slotExists(talks[index], at),
      // The author list is what differs between releases, so an abstract counts as changed when
      // one of its authors exists in one of the two releases and not in the other.
      changed: (index, from, to) =>
        authorsOf(index).some((author) => personExists(author, from) !== personExists(author, to)),
    },
  ];
}
