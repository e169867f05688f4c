/** Kinds of configured pages. */
export const SCREEN_TYPE = Object.freeze({
  MY_PROGRAMME: 'myprogramme',
  WEBPAGE: 'webpage',
  APPOINTMENT: 'appointment',
  SEARCH: 'search',
  DAILY_PROGRAMME: 'dailyprogramme',
  NOW: 'now',
  LIST: 'list',
  LISTS: 'lists',
  MENU: 'menu',
  FLOOR_PLAN: 'floorplan',
  CAROUSEL: 'carrousel',
  INTRO: 'intro',
  TABS: 'tabs',
  OBJECT: 'object',
  SPONSOR: 'sponsor',
  INFORMATION: 'information',
  NEXT: 'next',
  FEED: 'newsfeed',
  EVENT_WALL: 'eventwall',
  INSTITUTION: 'institution',
  BRIEFCASE: 'briefcase',
  EXHIBITORS: 'exhibitors',
  ATTENDEES: 'attendees',
  PERSONS: 'persons',
  HELP: 'help',
  MORE: 'more',
  USER_DETAILS: 'userdetails',
  MY_CONVERSATIONS: 'talk',
} as const);

/**
 * The union of the values, not of the keys: 'carrousel' and 'talk' belong to it, 'CAROUSEL' and
 * 'MY_CONVERSATIONS' do not. An entry added above joins it by itself.
 */
export type ScreenType = (typeof SCREEN_TYPE)[keyof typeof SCREEN_TYPE];

/**
 * The list below takes its values from here, so a string changed above, such as 'newsfeed' for
 * FEED, changes there too.
 */
const { BRIEFCASE, FEED, EVENT_WALL, ATTENDEES, USER_DETAILS, MY_CONVERSATIONS } = SCREEN_TYPE;

/** Pages of the app's own: an event need not configure them. */
export const OWN_PAGES = [
  BRIEFCASE,
  FEED,
  EVENT_WALL,
  ATTENDEES,
  USER_DETAILS,
  MY_CONVERSATIONS,
] as const;
