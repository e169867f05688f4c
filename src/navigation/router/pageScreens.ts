import { lazy, type ComponentType } from 'react';

import { SCREEN_TYPE } from '../../app/screenTypes';
import type { Page } from '../../content/schemas';

type PageScreen = ComponentType<any>;

type PageType = { screen: PageScreen; props: (page: Page) => Record<string, unknown> };

const later = (load: () => Promise<PageScreen>): PageScreen =>
  lazy(async () => ({ default: await load() }));

const data = (page: Page) => ({ data: page });

const info: PageType = {
  screen: later(async () => (await import('../../details/home/Info')).Info),
  props: ({ params }) => ({ webpageId: params?.webpageId }),
};

/** What shows a page, by its kind. A kind without a screen shows its title. */
export const PAGE_SCREENS: Record<string, PageType | undefined> = {
  [SCREEN_TYPE.CAROUSEL]: {
    screen: later(
      async () => (await import('../../details/intro/CarouselContainer')).CarouselContainer,
    ),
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
  [SCREEN_TYPE.WEBPAGE]: info,
};

export { data };
