/*
 * Makes the field data of an event's records, from types, pictures and pages to institutions and
 * persons. recordSources returns one entry for each group of records, with a count and a function
 * that builds the record at an index, so no record is built until that function is called. The
 * fields follow from the index and from the context's seed, plan and release; this module keeps no
 * state between calls. Records point to each other by ids computed from a kind and an index, so an
 * index used in a reference has to stay below the count given for that kind.
 */
import { CONFIGURATION_ROWS, configurationData } from './configuration.ts';
import type { Context, Source } from './context.ts';
import { lifecycle } from './lifecycle.ts';
import { companyInfo, companyOf, HOST, schoolOf } from './organisations.ts';
import { hasPage, PAGE_NAMES, pageData } from './pages.ts';
import { biographyOf, nameOf, postOf } from './people.ts';
import { facilityCount, facilityData, floorCount, floorData, placeData } from './places.ts';
import {
  isPicture,
  logoData,
  pictureCount,
  pictureData,
  pictureId,
  portraitData,
} from './pictureList.ts';
import { memberId } from '../society/events.ts';
import { mix, pick } from './random.ts';
import { TOPICS } from './science.ts';
import { TYPE_NAMES, typeData, typeId } from './types.ts';
import { WEBPAGES, webpageData } from './webpages.ts';

type Fields = Record<string, unknown>;

/**
 * As long as GLYPHS, and picked by the same index, so a tint and a glyph stay paired: topics 1 and
 * 9 look alike. Lists of different lengths would give more combinations.
 */
const TINTS = [
  '#0f6f73',
  '#d98e4a',
  '#4d6b4f',
  '#2b5d8a',
  '#a34a28',
  '#7a6a9b',
  '#b08d2e',
  '#5b7f95',
];
const GLYPHS = ['waves', 'set-meal', 'anchor', 'sailing', 'spa', 'air', 'map', 'science'];
const FORMATS = ['Session', 'Keynote', 'Workshop'];
const LEVELS = ['Main partner', 'Partner', 'Friend'];
/**
 * A bound on the index, not the number of sponsors: institutionType leaves out every third one
 * below it.
 */
const SPONSORS = 12;
/**
 * Caps both the portraits offered in recordSources and the references to them in personData. The
 * two have to agree, or persons would point to pictures that do not exist.
 */
const PORTRAITS = 1200;
/** One in so many persons is linked with an account, always a speaker. */
const LINKED = 30;

/**
 * The number is padded to three digits so that sorting as text keeps the order of the list: '002'
 * comes before '010'. That holds up to index 999.
 */
const classifier = (
  context: Context,
  name: string,
  index: number,
  type: 'topic' | 'format' | 'level',
): Fields => ({
  event: context.event.id,
  name,
  orderingName: String(index).padStart(3, '0'),
  type: typeId(context, type),
  color: pick(TINTS, index),
  icon: { type: 'material', materialName: pick(GLYPHS, index) },
  info: type === 'topic' ? `<p>Everything about ${name.toLowerCase()} in one place.</p>` : '',
  classifications: [],
  params: { color: pick(TINTS, index) },
});

/** Every twelfth institution is a sponsor; the first three are the largest. */
const levelOf = (index: number) => (index === 0 ? 0 : index < 5 ? 1 : 2);

const REPRESENTATIVES = [
  { userId: 4712, firstName: 'Tomás', lastName: 'Keane', email: 'tomas.keane@orvane.example.org' },
  { userId: 4711, firstName: 'Inés', lastName: 'Moreau', email: 'ines.moreau@orvane.example.org' },
];

/**
 * Adding 100 keeps the last group at four digits: index 0 ends in 0100, index 899 in 0999, and
 * index 900 starts over at 0100.
 */
const contactOf = (index: number): Fields => ({
  contactPhoneNumber: `+44 20 7946 0${100 + (index % 900)}`,
  contactLinkedinUrl: 'https://www.linkedin.com/company/orvane-example',
});

/** Every other exhibitor has people and pictures, and takes business cards. */
const boothOf = (context: Context, index: number): Fields => ({
  ...contactOf(index),
  websiteName: companyOf(index),
  ...(index % 2 === 0 && {
    representatives: REPRESENTATIVES,
    hasBusinessCardFeature: true,
    businessCardEmail: `cards${index + 1}@orvane.example.org`,
    slideshow: (['sponsor-buoy', 'sponsor-chart'] as const).map((name) => ({
      _id: pictureId(context, name),
    })),
  }),
});

/**
 * For an odd index the condition is false, and spreading false adds nothing, so the result is an
 * empty object.
 */
const bannerOf = (context: Context, index: number): Fields => ({
  ...(index % 2 === 0 && {
    backgroundImage: pictureId(context, 'sponsor-ship'),
    backgroundUrl: 'https://orvane.example.org/partner',
  }),
});

const hostParams = (context: Context): Fields => ({
  ...contactOf(HOST),
  representatives: REPRESENTATIVES,
  backgroundImage: pictureId(context, 'photo-harbour'),
});

/**
 * These names are also keys of TYPES, because institutionData passes them on to typeId.
 */
type InstitutionType = 'association' | 'sponsor' | 'exhibitor';

/**
 * HOST is tested first, so it stays the association whatever its index. Of the others, 0, 1, 3 and
 * 4 are sponsors, 2 and 5 are exhibitors, and from 12 on all are exhibitors.
 */
function institutionType(index: number): InstitutionType {
  if (index === HOST) return 'association';
  return index < SPONSORS && index % 3 !== 2 ? 'sponsor' : 'exhibitor';
}

const PARAMS: Record<InstitutionType, (context: Context, index: number) => Fields> = {
  association: hostParams,
  sponsor: bannerOf,
  exhibitor: boothOf,
};

/**
 * A version above 1 changes only subNameList; the other fields stay as they were.
 */
function institutionData(context: Context, index: number, version: number): Fields {
  const { seed, plan, event, id } = context;
  const type = institutionType(index);
  // Exhibitors are spread over the topics: with 8 topics, exhibitor 13 gets topic 5. Sponsors and
  // the association get a level instead: 0 for index 0, 1 for indexes 1 to 4, and 2 for the rest.
  const group =
    type === 'exhibitor' ? id('topic', index % plan.topics) : id('level', levelOf(index));
  // Places are numbered with the rooms first. With 3 rooms and 15 other places, institution 0
  // stands at place 3 and institution 14 at place 17, the last one; institutions from 15 on have
  // no place.
  return {
    event: event.id,
    name: companyOf(index),
    orderingName: companyOf(index),
    type: typeId(context, type),
    subNameList: version > 1 ? 'New at the stand this week' : `Stand ${index + 1}`,
    info: companyInfo(seed, index),
    image: id('logo', index),
    classifications: [{ _id: group, ordering: 0 }],
    locations:
      index < plan.otherPlaces ? [{ _id: id('place', plan.rooms + index), ordering: 0 }] : [],
    links:
      type === 'sponsor' ? [] : [0, 1].map((link) => ({ _id: id('link', link), ordering: link })),
    params: {
      highlighted: index === 0,
      isLargeCard: index === 2,
      ...(index === 2 && { cardImage: pictureId(context, 'sponsor-buoy') }),
      websiteUrl: 'https://orvane.example.org/partner',
      contactEmail: `stand${index + 1}@orvane.example.org`,
      ...PARAMS[type](context, index),
    },
  };
}

function personData(context: Context, index: number, version: number): Fields {
  const { seed, plan, event, id } = context;
  const { first, last, full } = nameOf(seed, index);
  // Version 1 hashes with 0, later versions with their own number, so a change can move a person
  // to another school while name, post and biography stay.
  const school = schoolOf(mix(seed, index, version > 1 ? version : 0));
  // Whole only for the first author of each abstract. With 5 authors, person 10 gives 2 and shows
  // portrait 2, while person 11 gives 2.2 and has no image.
  const speaker = index / plan.authors;
  // LINKED is a multiple of the author count in each plan, so linked persons are first authors:
  // with 3 authors they are 6, 36, 66 and so on.
  return {
    event: event.id,
    name: full,
    orderingName: `${last}, ${first}`,
    type: typeId(context, 'person'),
    subNameList: school,
    subNameDetail: `${postOf(seed, index)}, ${school}`,
    info: biographyOf(seed, index),
    ...(Number.isInteger(speaker) && speaker < PORTRAITS && { image: id('portrait', speaker) }),
    classifications: [],
    locations: [],
    links: [],
    params: index === 0 ? portfolioOf(context) : {},
    // Some are known as members: those signed in get to their profiles.
    ...(index % LINKED === 2 * plan.authors && { pravikId: memberId(event.id, index) }),
  };
}

const portfolioOf = (context: Context): Fields => ({
  backgroundImage: pictureId(context, 'photo-marsh'),
  slideshow: (['photo-harbour', 'photo-marsh'] as const).map((name) => ({
    _id: pictureId(context, name),
  })),
});

/**
 * Even indexes give a PDF with its own number in the name; odd ones all lead to the same HTML
 * page.
 */
const linkData = (context: Context, index: number): Fields => ({
  event: context.event.id,
  name: index % 2 ? 'Data and scripts' : 'Slides',
  type: typeId(context, 'download'),
  mimeType: index % 2 ? 'text/html' : 'application/pdf',
  url: `${context.server}/files/${index % 2 ? 'channel.html' : `slides-${index}.pdf`}`,
  ordering: index,
  classifications: [],
});

/** All but the programme, in an order in which nothing refers to a later kind but pages. */
export function recordSources(context: Context): Source[] {
  const { plan, release } = context;
  // One lifecycle object serves version, exists and changed of the same records, so that their
  // data and their list of changes agree.
  const people = lifecycle(context, 2);
  const companies = lifecycle(context, 3);
  const of = (
    objectClass: string,
    thing: Source['thing'],
    count: number,
    data: (index: number) => Fields,
    more?: Partial<Source>,
  ) => ({ objectClass, thing, count, data, ...more }) satisfies Source;
  // The 4 matches the four BLOCKS of a day in slots.ts and has to change with them. The small plan
  // has 2 * 4 * 3 * 3 = 72 talks, which makes 4 links at one for every 20, rounded up.
  const talks = plan.days * 4 * plan.rooms * plan.talksInSession;
  return [
    of('Configuration', 'configuration', CONFIGURATION_ROWS.length, (i) =>
      configurationData(context, i),
    ),
    of('Type', 'type', TYPE_NAMES.length, (i) => typeData(context, i)),
    of('Image', 'picture', pictureCount(context), (i) => pictureData(context, i), {
      exists: isPicture,
    }),
    of('Image', 'portrait', Math.min(plan.abstracts, PORTRAITS), (i) => portraitData(context, i)),
    of('Image', 'logo', plan.institutions, (i) => logoData(context, i)),
    of('Page', 'page', PAGE_NAMES.length, (i) => pageData(context, i), {
      // The count still covers all page names, so leaving one out does not shift the index of the
      // others.
      exists: (i) => hasPage(context, i),
    }),
    of('Webpage', 'webpage', WEBPAGES.length, (i) => webpageData(context, i)),
    of('Classifier', 'topic', plan.topics, (i) => classifier(context, TOPICS[i], i, 'topic')),
    of('Classifier', 'format', FORMATS.length, (i) => classifier(context, FORMATS[i], i, 'format')),
    of('Classifier', 'level', LEVELS.length, (i) => classifier(context, LEVELS[i], i, 'level')),
    of('Floorplan', 'floor', floorCount(context), (i) => floorData(context, i)),
    of('Place', 'place', plan.rooms + plan.otherPlaces, (i) => placeData(context, i)),
    of('Place', 'facility', facilityCount(context), (i) => facilityData(context, i)),
    of('Link', 'link', Math.ceil(talks / 20), (i) => linkData(context, i)),
    of(
      'Institution',
      'institution',
      plan.institutions,
      (i) => institutionData(context, i, companies.version(i, release)),
      { changed: companies.changed },
    ),
    of(
      'Person',
      'person',
      plan.abstracts * plan.authors,
      (i) => personData(context, i, people.version(i, release)),
      {
        // First authors exist at any time, since talks and portraits count on them; only their
        // co-authors follow the lifecycle.
        exists: (i, at) => i % plan.authors === 0 || people.exists(i, at),
        changed: people.changed,
      },
    ),
  ];
}
