/*
 * Pairs each kind of page with a screen and with a function that derives the screen's props from
 * the page. The screen modules are imported inside callbacks given to later, so importing this
 * table does not itself pull them in. The set of coming kinds shares no key with the table.
 */
import { SCREEN_TYPE } from '../../app/screenTypes';
import type { Page } from '../../content/schemas';
import { later, type LaterComponent } from '../../components/later';

/**
 * Because of the any, the compiler does not compare the result of props with what the screen
 * takes; a renamed prop has to be changed here by hand.
 */
type PageType = { screen: LaterComponent<any>; props: (page: Page) => Record<string, unknown> };

const data = (page: Page) => ({ data: page });

/**
 * Serves both INFORMATION and WEBPAGE. A page without params yields an undefined webpageId instead
 * of throwing.
 */
const info: PageType = {
  screen: later(async () => (await import('../../details/home/Info')).Info),
  props: ({ params }) => ({ webpageId: params?.webpageId }),
};

const happening: PageType = {
  screen: later(
    async () => (await import('../../pages/happening/HappeningNowNext')).HappeningNowNext,
  ),
  props: data,
};

/** What shows a page, by its kind. A kind without a screen shows its title. */
export const PAGE_SCREENS: Record<string, PageType | undefined> = {
  [SCREEN_TYPE.CAROUSEL]: {
    screen: later(
      async () => (await import('../../details/intro/CarouselContainer')).CarouselContainer,
    ),
    // This screen receives the page's name, not the page.
    props: ({ name }) => ({ screenName: name }),
  },
  [SCREEN_TYPE.FEED]: {
    screen: later(async () => (await import('../../details/home/EventFeed')).EventFeed),
    props: () => ({}),
  },
  [SCREEN_TYPE.INFORMATION]: info,
  [SCREEN_TYPE.LIST]: {
    screen: later(async () => (await import('../../pages/list/List')).List),
    props: data,
  },
  [SCREEN_TYPE.MENU]: {
    screen: later(async () => (await import('../../pages/menu/Menu')).Menu),
    props: data,
  },
  [SCREEN_TYPE.NEXT]: happening,
  [SCREEN_TYPE.NOW]: happening,
  [SCREEN_TYPE.SPONSOR]: {
    screen: later(async () => (await import('../../pages/sponsor/Sponsor')).Sponsor),
    // Sponsor takes the page as pageData, so the shared data helper would not reach it.
    props: (page) => ({ pageData: page }),
  },
  [SCREEN_TYPE.TABS]: {
    screen: later(async () => (await import('../../pages/tabs/TabsPage')).TabsPage),
    props: data,
  },
  [SCREEN_TYPE.WEBPAGE]: info,
};

/** Kinds whose screens are still to come. */
export const COMING_KINDS = new Set<string>([
  SCREEN_TYPE.ATTENDEES,
  SCREEN_TYPE.BRIEFCASE,
  SCREEN_TYPE.DAILY_PROGRAMME,
  SCREEN_TYPE.EVENT_WALL,
  SCREEN_TYPE.FLOOR_PLAN,
  SCREEN_TYPE.INSTITUTION,
  SCREEN_TYPE.MY_CONVERSATIONS,
  SCREEN_TYPE.OBJECT,
  SCREEN_TYPE.SEARCH,
  SCREEN_TYPE.USER_DETAILS,
]);
