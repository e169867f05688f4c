/*
 * Connects the details screens to the app's navigation. It adds their params to the shared
 * `Routes` type, maps route names to components, and maps page types to a screen with a function
 * that derives its props from the page. The components are dynamic imports wrapped in `later`, so
 * this module doesn't import them statically.
 */
import type { Screens } from '../app/routes';
import { SCREEN_TYPE } from '../app/screenTypes';
import { later } from '../components/later';
import type { PageScreen, PageScreens } from '../content/pages/pageScreens';

/**
 * Merges with the interface declared there; the other routes keep their entries.
 */
declare module '../app/routes' {
  interface Routes {
    /** One of `item` and `itemId`. */
    detail: {
      item?: { id?: string | null; kind?: string | null };
      itemId?: string;
      title?: string;
    };
    info: { title?: string; body?: string };
    EventNewsFeed: { title?: string; legacyMenu?: boolean };
  }
}

const DetailsScreen = later(async () => (await import('./item/DetailsScreen')).DetailsScreen);
const Details = later(async () => (await import('./item/Details')).Details);
const Info = later(async () => (await import('./home/Info')).Info);
const EventFeed = later(async () => (await import('./home/EventFeed')).EventFeed);

const LegacyHome = later(async () => (await import('./legacyHome/LegacyHome')).LegacyHome);

export const screens: Screens = {
  detail: DetailsScreen,
  info: Info,
  EventNewsFeed: EventFeed,
  LegacyHome,
};

const info: PageScreen = {
  screen: Info,
  props: ({ params }) => ({ webpageId: params?.webpageId }),
};

const object: PageScreen = {
  screen: Details,
  // The first id that isn't empty wins: a page with both `institutionId` and `objectId` opens the
  // institution.
  props: ({ params }) => ({
    itemId: params?.institutionId || params?.sponsorId || params?.objectId,
  }),
};

export const pages: PageScreens = {
  [SCREEN_TYPE.CAROUSEL]: {
    screen: later(async () => (await import('./intro/CarouselContainer')).CarouselContainer),
    props: ({ name }) => ({ screenName: name }),
  },
  [SCREEN_TYPE.FEED]: { screen: EventFeed, props: () => ({}) },
  [SCREEN_TYPE.INFORMATION]: info,
  [SCREEN_TYPE.INSTITUTION]: object,
  [SCREEN_TYPE.OBJECT]: object,
  [SCREEN_TYPE.WEBPAGE]: info,
};
