/*
 * Holds the catalogue of types and turns each entry into the data of a type record. A type's
 * position in TYPES is its number: typeId makes ids from it, and typeData finds the entry again by
 * the same number. What a type's details show is kept apart in SECTIONS, as short texts that
 * sectionOf turns into objects, with references to other types made by typeId. Putting a new type
 * anywhere but at the end renumbers those after it.
 */
import type { Context } from './context.ts';

type Section = Record<string, unknown>;
/** Tabs that the organisers chose for a type's details; the rest of the id comes with the release. */
const tab = (name: string, order: number, label = '') => ({
  id: `tab${name}RestrictedGroup`,
  name: label,
  order,
});

/**
 * Roles such as speaker or chair have no target. What is in more ends up beside the other fields
 * of the record, not under a key of its own.
 */
type TypeOf = { target?: string; singular: string; plural: string; more?: Record<string, unknown> };

/**
 * The keys are used in code, the singular and plural are only labels, so 'programme' can be called
 * Day. With satisfies, entries are checked against TypeOf while the exact keys are kept for
 * TypeName; a plain annotation as a Record would widen them to string.
 */
export const TYPES = {
  programme: { target: 'Timeslot', singular: 'Day', plural: 'Days' },
  part: { target: 'Timeslot', singular: 'Part of the day', plural: 'Parts of the day' },
  session: { target: 'Timeslot', singular: 'Session', plural: 'Sessions' },
  keynote: {
    target: 'Timeslot',
    singular: 'Keynote',
    plural: 'Keynotes',
    more: {
      params: {
        virtualRoomRestrictedGroup: 'pravikOnly',
        tabResourcesRestrictedGroup: 'pravikOnly',
        tabRestrictionsWithOrder: [
          tab('Resources', 2, 'Slides'),
          tab('Interactive', 3, 'Take part'),
          tab('Info', 1, 'About'),
        ],
      },
    },
  },
  talk: {
    target: 'Timeslot',
    singular: 'Talk',
    plural: 'Talks',
    more: { posterAvailableToAttendees: true, displayPosterIcons: true },
  },
  workshop: {
    target: 'Timeslot',
    singular: 'Workshop',
    plural: 'Workshops',
    // the society's members
    more: { params: { virtualRoomRestrictedGroup: '12', tabResourcesRestrictedGroup: 12 } },
  },
  activity: { target: 'Timeslot', singular: 'Activity', plural: 'Activities' },
  pause: { target: 'Timeslot', singular: 'Break', plural: 'Breaks' },
  appointment: { target: 'Timeslot', singular: 'appointment', plural: 'appointments' },
  abstract: { target: 'Programelement', singular: 'Abstract', plural: 'Abstracts' },
  person: { target: 'Person', singular: 'Participant', plural: 'Participants' },
  speaker: { singular: 'Speaker', plural: 'Speakers', more: { reverse: 'Speaks in' } },
  chair: { singular: 'Chair', plural: 'Chairs', more: { reverse: 'Chairs' } },
  author: { singular: 'Author', plural: 'Authors', more: { reverse: 'Abstracts' } },
  host: { singular: 'Host', plural: 'Hosts', more: { reverse: 'Hosts' } },
  exhibitor: {
    target: 'Institution',
    singular: 'Exhibitor',
    plural: 'Exhibitors',
    more: { params: { showClickBooth: true } },
  },
  sponsor: {
    target: 'Institution',
    singular: 'Sponsor',
    plural: 'Sponsors',
    more: { params: { showClickBanner: true } },
  },
  topic: { target: 'Classifier', singular: 'Topic', plural: 'Topics' },
  format: { target: 'Classifier', singular: 'Format', plural: 'Formats' },
  level: { target: 'Classifier', singular: 'Partnership', plural: 'Partnerships' },
  room: {
    target: 'Place',
    singular: 'Room',
    plural: 'Rooms',
    more: { params: { placeType: 'list_of_sessions' } },
  },
  stand: {
    target: 'Place',
    singular: 'Stand',
    plural: 'Stands',
    more: { params: { placeType: 'institution_profile' } },
  },
  floor: { target: 'Floorplan', singular: 'Floor', plural: 'Floors' },
  download: { target: 'Link', singular: 'Download', plural: 'Downloads' },
  webpage: { target: 'Webpage', singular: 'Information page', plural: 'Information pages' },
  facility: {
    target: 'Place',
    singular: 'Facility',
    plural: 'Facilities',
    more: { params: { placeType: 'description' } },
  },
  // Of no kind that the app has details for.
  passage: { target: 'Place', singular: 'Way', plural: 'Ways' },
  association: {
    target: 'Institution',
    singular: 'Association',
    plural: 'Associations',
    more: {
      params: {
        tabRestrictionsWithOrder: ['Info', 'Schedule', 'Resources', 'Contact'].map((name, order) =>
          tab(name, order),
        ),
      },
    },
  },
} satisfies Record<string, TypeOf>;

export type TypeName = keyof typeof TYPES;
/**
 * Object.keys keeps the order in which the keys are written, as long as none looks like a whole
 * number; such keys would move to the front and shift the positions. The cast is needed because
 * Object.keys returns plain strings.
 */
export const TYPE_NAMES = Object.keys(TYPES) as TypeName[];

/**
 * The talk type is fifth in TYPES, so its id is that of 'type' and 4. TypeName keeps out unknown
 * names, for which indexOf would give -1.
 */
export const typeId = (context: Context, name: TypeName) =>
  context.id('type', TYPE_NAMES.indexOf(name));

/** What the details of each type's objects show, as `section kind: types`. */
const SECTIONS: Partial<Record<TypeName, string[]>> = {
  session: [
    'details',
    'roles chair',
    'children talk',
    'related room',
    'related topic',
    'related format',
    'interactive polling',
    'interactive questions',
    'interactive rating',
    'evaluations',
    'interactive checkin',
    'interactive chat',
  ],
  keynote: [
    'details',
    'roles speaker',
    'related room',
    'related topic',
    'related download',
    'interactive polling',
    'interactive questions',
    'interactive rating',
    'evaluations',
  ],
  talk: [
    'details',
    'roles speaker',
    'children abstract',
    'parent',
    'related room',
    'related topic',
    'related download',
  ],
  workshop: ['details', 'roles host', 'related stand', 'related topic', 'related download'],
  activity: ['details', 'roles host'],
  pause: ['details'],
  abstract: ['details', 'roles author', 'parent', 'related topic'],
  person: [
    'details',
    'rolesOf speaker',
    'rolesOf chair',
    'rolesOf host',
    'rolesOf author',
    'related download',
  ],
  exhibitor: [
    'details',
    'related stand',
    'related topic',
    'related download',
    'rolesOf host',
    'interactive chat',
  ],
  sponsor: ['details', 'related stand', 'related level', 'rolesOf host'],
  association: ['details', 'related stand', 'related level', 'related download', 'rolesOf host'],
  topic: [
    'details',
    'relatedOf session',
    'relatedOf keynote',
    'relatedOf workshop',
    'relatedOf abstract',
  ],
  format: ['details', 'relatedOf session'],
  level: ['details', 'relatedOf sponsor', 'relatedOf association'],
  room: ['details'],
  stand: ['details'],
};

/**
 * One object shared by all evaluation sections, so it must not be changed in place. Its typeId is
 * a fixed word, not an id made by the function of that name.
 */
const EVALUATION = { name: 'Evaluation', typeId: 'sessions', setReminder: true };

/**
 * The first word is the kind of section, the second its subject, which is a feature for
 * 'interactive' and the name of a type for the kinds that reach the end. Only 'details' sets a
 * title.
 */
function sectionOf(context: Context, text: string): Section {
  const [kind, feature] = text.split(' ');
  if (kind === 'details') return { kind, title: 'About', query: {} };
  if (kind === 'interactive') return { kind, query: { feature } };
  if (kind === 'evaluations') return { kind, query: EVALUATION };
  // The cast checks nothing: the texts in SECTIONS are plain strings, so their second word has to
  // be spelled exactly like a key of TYPES.
  const name = feature as TypeName | undefined;
  // 'parent' stands alone and ends here with an empty query.
  if (!name) return { kind, query: {} };
  const id = typeId(context, name);
  // The prefix covers both 'roles' and 'rolesOf'. 'roles chair' asks for roleTypeId with the id of
  // type 12, while 'related room' asks for typeId.
  return { kind, query: kind.startsWith('roles') ? { roleTypeId: id } : { typeId: id } };
}

/**
 * The index has to be below TYPE_NAMES.length, as it is with the count in recordSources; beyond
 * that there is no entry to take apart, and the call throws.
 */
export function typeData(context: Context, index: number): Record<string, unknown> {
  const name = TYPE_NAMES[index];
  // Takes more out so that it does not appear as a field itself. It is spread last below and would
  // win over a field of the same name. The copy is shallow: nested params remain the objects held
  // in TYPES, so callers must not modify them. Types without an entry in SECTIONS, such as the
  // roles, get an empty list.
  const { more, ...type } = TYPES[name] as TypeOf;
  return {
    event: context.event.id,
    ...type,
    sections: (SECTIONS[name] ?? []).map((text) => sectionOf(context, text)),
    ...more,
  };
}
