/*
 * Describes the pages of a demo event's app and turns one of them, asked for by index, into a
 * record for the given context. The table of pages holds a kind, a title and, where needed, a
 * params function for each name; what depends on the event is worked out when pageData calls that
 * function. Pages point at one another by name or by an id, and the id is made from the name's
 * position in the table, so the order of the table is part of the data. hasPage tells whether an
 * event has a page, and pageData does not ask it.
 */
import type { Context } from './context.ts';
import { pictureId, type PictureName } from './pictureList.ts';
import {
  actors,
  information,
  list,
  menu,
  sections,
  slides,
  type Fields,
  type Page,
} from './pageForms.ts';
import { HOST } from './organisations.ts';
import { firstKeynote } from './slots.ts';
import { typeId } from './types.ts';
import { webpageId } from './webpages.ts';

/**
 * The board page carries this itself as its access password, while the locked links to the
 * practical page carry it on the link. All of them read this constant and so stay in step.
 */
export const PAGE_PASSWORD = 'lighthouse';
const BOARD_GROUP = 12;

/**
 * The names must be keys of PAGES, since a tab takes its title from there. initialItem counts from
 * 0: the 2 given for 'Closed doors' opens on 'practical', the third name.
 */
const tabs = (title: string, pages: string[], initialItem = 0): Page => ({
  kind: 'tabs',
  title,
  // PAGES is read inside this function because tabs already runs while PAGES is being built;
  // reading it outside would throw, as the constant has no value yet. pageId is a function
  // declaration, so it can be called from here although it stands further down.
  params: (context) => ({
    initialItem,
    items: pages.map((name) => ({ page: pageId(context, name), name: PAGES[name].title })),
  }),
});

/**
 * The screen of a tab must be a key of PAGES. A tab has a label, a customLabel or, like 'more',
 * neither.
 */
const TAB_ICONS = {
  home: { screen: 'home', customLabel: 'News', class: 'newspaper-variant-outline' },
  speakers: { screen: 'speakers', label: 'Speakers', class: 'account-voice' },
  people: { screen: 'people', label: 'People', class: 'account-group-outline' },
  programme: { screen: 'programme', label: 'Programme', class: 'calendar-blank-outline' },
  now: { screen: 'now', customLabel: 'Now', class: 'clock-outline' },
  floorplan: { screen: 'floorplan', customLabel: 'Map', class: 'map-outline' },
  more: { screen: 'more', class: 'dots-horizontal' },
};

/** The big event has a plain list among its tabs, the studio's its floor plans and a web page. */
function tabsOf({ plan, server }: Context) {
  const { home, speakers, programme, people, floorplan, now, more } = TAB_ICONS;
  // This tab leads to a url and not to a screen. It is built here because the address depends on
  // the server of the context.
  const online = { url: `${server}/files/channel.html`, label: 'Live', class: 'broadcast' };
  // Tested before the studio flag, so a five-day event gets this set whatever plan.studio says.
  // Each of the three sets has five tabs, with home first and more last.
  if (plan.days === 5) return [home, speakers, programme, now, more];
  return plan.studio
    ? [home, programme, floorplan, online, more]
    : [home, programme, people, now, more];
}

/**
 * The target is spread in last: a page target brings linkType 'page' and a screen, an object
 * target linkType 'object' and an objectId.
 */
const bannerItem = (context: Context, name: PictureName, target: Fields) => ({
  _id: pictureId(context, name),
  name,
  ...target,
});

/** The home of events with the legacy menu. */
const menuIcons = (context: Context): Fields[] => {
  // The target is either a screen, with a password where the link needs one, or a url with
  // isExternal. The compiler checks the picture name through PictureName but not the screen, so a
  // renamed page has to be changed here by hand.
  const icon = (image: PictureName, customLabel: string, target: Fields) => ({
    image: pictureId(context, image),
    customLabel,
    ...target,
  });
  return [
    icon('menu-sessions', 'Programme', { screen: 'programme' }),
    icon('menu-people', 'Speakers', { screen: 'speakers' }),
    icon('menu-star', 'Happening now', { screen: 'now' }),
    icon('menu-map', 'Floor plans', { screen: 'floorplan' }),
    icon('menu-stands', 'Exhibitors', { screen: 'exhibitors' }),
    icon('menu-topics', 'Topics', { screen: 'topics' }),
    icon('menu-info', 'About the event', { screen: 'about' }),
    icon('menu-lock', 'Papers', { screen: 'practical', password: PAGE_PASSWORD }),
    icon('menu-link', 'Website', { url: 'https://orvane.example.org', isExternal: true }),
  ];
};

/**
 * Both forms of navigation are filled whatever the event: the tabs in navigationIcons and the
 * legacy menu in icons. The stand banner opens institution 1, not the main partner, which is
 * institution 0.
 */
const home = (context: Context): Fields => ({
  navigationIcons: tabsOf(context),
  icons: menuIcons(context),
  backgroundImageId: pictureId(context, 'cover'),
  coverImageId: pictureId(context, 'cover'),
  feedPage: { layout: 'regular', bgColor: '#eef3f2', searchPage: 'search' },
  banner: {
    duration: 5000,
    order: 'list',
    items: [
      bannerItem(context, 'banner-keynote', { linkType: 'page', screen: 'keynotes' }),
      bannerItem(context, 'banner-watch', { linkType: 'page', screen: 'now' }),
      bannerItem(context, 'banner-stand', {
        linkType: 'object',
        objectId: context.id('institution', 1),
      }),
    ],
  },
});

/**
 * Also the base of the views made by programmeWith, so a field changed here changes those views
 * too, unless they set it themselves.
 */
const programme = (context: Context): Fields => ({
  filter: { typeId: typeId(context, 'programme') },
  mobileLayout: 'list',
  webappfilters: [typeId(context, 'topic'), typeId(context, 'format')],
  groupingOption: 'byPlace',
});

/** Another view of the programme. A view that the user has chosen wins over the page's own. */
const programmeWith = (title: string, more: (context: Context) => Fields): Page => ({
  kind: 'dailyprogramme',
  title,
  // The view's own fields are spread last and win. 'At a glance' thus replaces mobileLayout and
  // groupingOption, while 'In one list' keeps 'list' and 'byPlace' and adds groupedByTimeframe.
  params: (context) => ({ ...programme(context), ...more(context) }),
});

/**
 * Shared by the pages now and next. Types and headings stand in the same order in both lists,
 * 'activity' with 'Activities', so change them together.
 */
const happening = (context: Context): Fields => ({
  sections: sections(
    context,
    ['session', 'keynote', 'workshop', 'activity'],
    ['Sessions', 'Keynotes', 'Workshops', 'Activities'],
  ),
  introText: 'Come in quietly, there is always a seat at the back.',
  nfText: 'The house is asleep. The programme goes on in the morning.',
});

/**
 * Institution 0 is the main partner. Its stand is the place numbered plan.rooms, because places
 * count the rooms first: with 12 rooms, places 0 to 11 are rooms and place 12 is the first stand,
 * which placeData gives to institution 0.
 */
const sponsor = (context: Context): Fields => ({
  sponsorId: context.id('institution', 0),
  images: (['sponsor-ship', 'sponsor-buoy', 'sponsor-chart'] as const).map((name) => ({
    _id: pictureId(context, name),
  })),
  items: [
    {
      name: 'Our website',
      url: 'https://orvane.example.org/partner',
      isExternal: true,
      icon: pictureId(context, 'menu-link'),
    },
    {
      name: 'Find our stand',
      typeId: typeId(context, 'stand'),
      contentId: context.id('place', context.plan.rooms),
      icon: pictureId(context, 'menu-map'),
    },
    {
      name: 'How to get here',
      typeId: typeId(context, 'webpage'),
      contentId: webpageId(context, 'travel'),
      icon: pictureId(context, 'menu-info'),
    },
    { name: 'All exhibitors', contentId: 'exhibitors', icon: pictureId(context, 'menu-stands') },
  ],
});

/**
 * In milliseconds, as firstDay is.
 */
const DAY = 86_400_000;

/** Greets at every opening of a studio event, elsewhere on the first day alone. */
function intro(context: Context): Fields {
  const { plan, firstDay } = context;
  const window = {
    start: new Date(firstDay).toISOString(),
    end: new Date(firstDay + DAY).toISOString(),
  };
  const pictures = slides(
    context,
    ['intro-welcome', 'intro-save', 'intro-meet'],
    plan.studio ? {} : window,
  );
  // nextPage is spread in for studio events alone, since hasPage gives the page 'carrousel' to no
  // other event. When plan.studio is false, the spread adds nothing.
  return {
    items: pictures,
    closeButton: true,
    ...(plan.studio && { nextPage: { name: 'carrousel' } }),
  };
}

/**
 * Fills two pages, 'carrousel' and 'gallery'. hasPage holds back the first by its name, so the
 * gallery in the More menu still works in events without the opening carousel. The slides refer to
 * institution 0, the main partner.
 */
const carousel = (context: Context): Fields => ({
  items: slides(context, ['slide-watch', 'slide-boat'], {
    relatedObjectId: context.id('institution', 0),
  }),
  auto: true,
  useHomeIcon: true,
  alertOne: { on: false },
  alertTwo: {
    on: true,
    title: 'Show these pictures again?',
    text: 'You find them any time under More.',
    confirm: 'Show again',
    cancel: 'Not again',
  },
});

/**
 * The position of a key is the page's index and goes into its id, so new pages belong at the end:
 * one put in the middle would renumber those after it. Keys must not look like whole numbers,
 * because Object.keys lists those first. Menus, tabs and hasPage use these names as text, so a
 * renamed key must be followed there.
 */
const PAGES: Record<string, Page> = {
  home: { kind: 'home', title: 'News', params: home },
  intro: { kind: 'intro', title: 'Welcome', params: intro },
  carrousel: { kind: 'carrousel', title: 'From our partners', params: carousel },
  gallery: { kind: 'carrousel', title: 'From our partners', params: carousel },
  programme: { kind: 'dailyprogramme', title: 'Programme', params: programme },
  sessions: list('Sessions', 'session', { groupBy: 'day', orderBy: ['start', 'name'] }),
  keynotes: list('Keynotes', 'keynote', { orderBy: ['start'] }, { hasSearch: false }),
  abstracts: list('Abstracts', 'abstract', { orderBy: ['name'] }),
  speakers: actors('Speakers', 'speaker', 'Save the people you want to meet.'),
  chairs: actors('Chairs', 'chair', ''),
  participants: list('All participants', 'person', { orderBy: ['orderingName', 'name'] }),
  exhibitors: list('Exhibitors', 'exhibitor', { orderBy: ['name'] }, { layout: 'grid' }),
  partners: {
    kind: 'list',
    title: 'Partners',
    // The type ids depend on the context, so they are looked up when the page is built. Partners
    // are grouped by their 'level' classifier and sorted by name.
    params: (context) => ({
      layout: 'list',
      hasSearch: false,
      filter: {
        typeId: typeId(context, 'sponsor'),
        groupBy: 'classifier',
        groupListByClassifierTypeId: typeId(context, 'level'),
        orderBy: ['name'],
      },
    }),
  },
  topics: list('Topics', 'topic', { orderBy: ['name'] }),
  people: tabs('People', ['speakers', 'chairs', 'exhibitors', 'partners']),
  now: { kind: 'now', title: 'Happening now', params: happening },
  next: {
    kind: 'next',
    title: 'Up next',
    // Takes the sections and texts of the now page and adds the offset to them.
    params: (context) => ({ ...happening(context), offset: 120 }),
  },
  search: {
    kind: 'search',
    title: 'Search',
    // Types and headings go in pairs here as well: 'person' is headed 'People', 'webpage' is
    // headed 'Pages'.
    params: (context) => ({
      introText: 'Search sessions, people, exhibitors and pages.',
      sections: sections(
        context,
        ['session', 'keynote', 'talk', 'abstract', 'person', 'exhibitor', 'webpage'],
        ['Sessions', 'Keynotes', 'Talks', 'Abstracts', 'People', 'Exhibitors', 'Pages'],
      ),
    }),
  },
  floorplan: {
    kind: 'floorplan',
    title: 'Floor plans',
    params: (context) => ({
      pinsVisible: true,
      sections: sections(
        context,
        ['room', 'stand', 'facility', 'passage'],
        ['Rooms', 'Stands', 'Facilities', 'Ways'],
      ),
    }),
  },
  sponsor: { kind: 'sponsor', title: 'Main partner', params: sponsor },
  opening: {
    kind: 'object',
    title: 'Opening keynote',
    // The keynote is looked up from the plan, because the index of its slot depends on how the
    // programme is filled.
    params: (context) => ({ objectId: context.id('slot', firstKeynote(context.plan)) }),
  },
  host: {
    kind: 'institution',
    title: 'Our host',
    params: (context) => ({ institutionId: context.id('institution', HOST) }),
  },
  about: information('About the event', 'about'),
  travel: information('Getting here', 'travel'),
  practical: { ...information('Practical matters', 'practical'), kind: 'webpage' },
  board: information('Board papers', 'board', {
    isPasswordProtected: true,
    plainAccessPassword: PAGE_PASSWORD,
  }),
  lounge: information('Members’ lounge', 'members', { accessRestrictions: 'pravik' }),
  committee: information('Committee room', 'board', { accessRestrictions: BOARD_GROUP }),
  restricted: tabs('Closed doors', ['lounge', 'board', 'practical'], 2),
  more: menu('More', [
    { commonTitle: 'Sessions by day', imageId: 'menu-sessions', screenName: 'sessions' },
    { commonTitle: 'More views of the programme', imageId: 'menu-sessions', screenName: 'views' },
    { commonTitle: 'People and partners', imageId: 'menu-people', screenName: 'people' },
    { commonTitle: 'All participants', imageId: 'menu-people', screenName: 'participants' },
    { commonTitle: 'Members who are here', imageId: 'menu-people', screenName: 'members' },
    { commonTitle: 'Social wall', imageId: 'menu-people', screenName: 'wall' },
    { commonTitle: 'Abstracts', imageId: 'menu-sessions', screenName: 'abstracts' },
    { commonTitle: 'Topics', imageId: 'menu-topics', screenName: 'topics' },
    { commonTitle: 'Up next', imageId: 'menu-star', screenName: 'next' },
    { commonTitle: 'Floor plans', imageId: 'menu-map', screenName: 'floorplan' },
    { commonTitle: 'Main partner', imageId: 'menu-stands', screenName: 'sponsor' },
    { commonTitle: 'Pictures from our partners', imageId: 'menu-star', screenName: 'gallery' },
    { commonTitle: 'About and travel', imageId: 'menu-info', screenName: 'service' },
    { commonTitle: 'Closed doors', imageId: 'menu-lock', screenName: 'doors' },
  ]),
  service: menu('About and travel', [
    { commonTitle: 'About the event', imageId: 'menu-info', screenName: 'about' },
    { commonTitle: 'Getting here', imageId: 'menu-map', screenName: 'travel' },
    { commonTitle: 'Practical matters', imageId: 'menu-info', screenName: 'practical' },
    { commonTitle: 'Opening keynote', imageId: 'menu-star', screenName: 'opening' },
    { commonTitle: 'Our host', imageId: 'menu-stands', screenName: 'host' },
    {
      commonTitle: 'The society’s website',
      imageId: 'menu-link',
      url: 'https://orvane.example.org',
      isExternal: true,
    },
  ]),
  doors: menu('Closed doors', [
    { commonTitle: 'Board papers (password)', imageId: 'menu-lock', screenName: 'board' },
    { commonTitle: 'Members’ lounge (sign in)', imageId: 'menu-lock', screenName: 'lounge' },
    { commonTitle: 'Committee room (group)', imageId: 'menu-lock', screenName: 'committee' },
    {
      commonTitle: 'Programme notes (link password)',
      imageId: 'menu-lock',
      screenName: 'practical',
      password: PAGE_PASSWORD,
    },
    { commonTitle: 'All of them as tabs', imageId: 'menu-lock', screenName: 'restricted' },
  ]),
  views: menu('More views of the programme', [
    { commonTitle: 'By topic', imageId: 'menu-topics', screenName: 'byTopic' },
    { commonTitle: 'At a glance', imageId: 'menu-star', screenName: 'atAGlance' },
    { commonTitle: 'In one list', imageId: 'menu-sessions', screenName: 'oneList' },
  ]),
  byTopic: programmeWith('By topic', (context) => ({
    mobileLayout: 'horizontalTimetable',
    groupingOption: 'byClassifier',
    groupingValue: typeId(context, 'topic'),
  })),
  atAGlance: programmeWith('At a glance', () => ({
    mobileLayout: 'horizontalTimetable',
    groupingOption: 'noGrouping',
  })),
  oneList: programmeWith('In one list', () => ({ groupedByTimeframe: 'yes' })),
  members: { kind: 'attendees', title: 'Members who are here' },
  wall: { kind: 'eventwall', title: 'Social wall' },
};

/**
 * Translates between index and name: pageId goes from name to index, hasPage and pageData go from
 * index to name.
 */
export const PAGE_NAMES = Object.keys(PAGES);

/** A page of the name "carrousel" plays whenever the event opens: only studio events have one. */
export const hasPage = ({ plan }: Context, index: number) => {
  const name = PAGE_NAMES[index];
  // Events outside the studio lack 'carrousel', and their intro needs more than two days: an event
  // of 2 days has neither page, one of 3 days has the intro.
  return plan.studio || (name !== 'carrousel' && (name !== 'intro' || plan.days > 2));
};

/**
 * The name must be a key of PAGES; indexOf gives -1 for another one, which is the index of no
 * page.
 */
function pageId(context: Context, name: string): string {
  return context.id('page', PAGE_NAMES.indexOf(name));
}

/**
 * The index must lie within PAGE_NAMES. Later spreads win on equal keys: the page's own params
 * over the title, and more over the fields before it. Pages without a params function, such as
 * members and wall, get the title alone, because spreading undefined adds nothing.
 */
export function pageData(context: Context, index: number): Fields {
  const name = PAGE_NAMES[index];
  const { kind, title, params, more } = PAGES[name];
  const heading = name === 'home' ? context.event.name : title;
  return {
    event: context.event.id,
    name,
    kind,
    params: { title: heading, ...params?.(context) },
    ...more,
  };
}
