import { lazy, type ComponentType } from 'react';

import { SCREEN_TYPE } from '../../app/screenTypes';
import type { Page } from '../../content/schemas';

type PageScreen = ComponentType<any>;

type PageType = { screen: PageScreen; props: (page: Page) => Record<string, unknown> };

const later = (load: () => Promise<PageScreen>): PageScreen =>
  lazy(async () => ({ default: await load() }));

const data = (page: Page) => ({ data: page });

/** What shows a page, by its kind. A kind without a screen shows its title. */
export const PAGE_SCREENS: Record<string, PageType | undefined> = {
  [SCREEN_TYPE.CAROUSEL]: {
    screen: later(
      async () => (await import('../../details/intro/CarouselContainer')).CarouselContainer,
    ),
    props: ({ name }) => ({ screenName: name }),
  },
};

export { data };
