import type { Screen } from '../../app/routes';
import type { ScreenType } from '../../app/screenTypes';
import type { Page } from '../schemas';

/** What draws a configured page, and what it gets of it. */
export type PageScreen = {
  screen: Screen;
  props: (page: Page) => Record<string, unknown>;
};

/** The kinds of configured pages that a feature draws. */
export type PageScreens = { [Kind in ScreenType]?: PageScreen };
