/*
 * Maps screen types to the component that draws them and to the props it takes from a page. Each
 * import stands inside a function given to later, so building this table loads no page module.
 */
import { SCREEN_TYPE } from '../app/screenTypes';
import { later } from '../components/later';
import type { PageScreen, PageScreens } from '../content/pages/pageScreens';
import type { Page } from '../content/schemas';

/**
 * Most screens here take the page under the name "data".
 */
const data = (page: Page) => ({ data: page });

/**
 * One entry serves both NEXT and NOW; the component can tell them apart only by the page it gets.
 */
const happening: PageScreen = {
  screen: later(async () => (await import('./happening/HappeningNowNext')).HappeningNowNext),
  props: data,
};

export const pages: PageScreens = {
  [SCREEN_TYPE.LIST]: {
    screen: later(async () => (await import('./list/List')).List),
    props: data,
  },
  [SCREEN_TYPE.MENU]: {
    screen: later(async () => (await import('./menu/Menu')).Menu),
    props: data,
  },
  [SCREEN_TYPE.NEXT]: happening,
  [SCREEN_TYPE.NOW]: happening,
  [SCREEN_TYPE.SPONSOR]: {
    screen: later(async () => (await import('./sponsor/Sponsor')).Sponsor),
    // Sponsor names its prop differently, so the shared function does not fit.
    props: (page) => ({ pageData: page }),
  },
  [SCREEN_TYPE.TABS]: {
    screen: later(async () => (await import('./tabs/TabsPage')).TabsPage),
    props: data,
  },
};
