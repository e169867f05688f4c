/*
 * Registers the programme's screens, one by its route name and the others by the type of their
 * page. Each sits behind an `import()`, so its module is fetched when the loader runs and not with
 * this table. The `props` functions hand the page over under the name that its screen expects.
 */
import { whenIdle } from '../app/hooks/whenIdle';
import type { Screens } from '../app/routes';
import { SCREEN_TYPE } from '../app/screenTypes';
import { later } from '../components/later';
import type { PageScreens } from '../content/pages/pageScreens';

type ContentObject = { id?: string | null; kind?: string | null };

/**
 * Merged into the app's own `Routes`, which types the params both for `navigate` and for
 * `useRouteParams`.
 */
declare module '../app/routes' {
  interface Routes {
    objectslist: { title?: string; data?: ContentObject[] };
  }
}

export const screens: Screens = {
  objectslist: later(async () => (await import('./search/ObjectsList')).ObjectsList),
};

export const pages: PageScreens = {
  [SCREEN_TYPE.DAILY_PROGRAMME]: {
    screen: later(async () => {
      const { DailyProgram } = await import('./DailyProgram');
      const { takeSessionsOut } = await import('./dayReader');
      // Left for an idle moment, so that the screen does not wait for it.
      whenIdle(takeSessionsOut);
      return DailyProgram;
    }),
    props: (page) => ({ pageData: page }),
  },
  [SCREEN_TYPE.FLOOR_PLAN]: {
    screen: later(async () => (await import('./floorPlans/Floorplan')).Floorplan),
    props: (data) => ({ data }),
  },
  [SCREEN_TYPE.SEARCH]: {
    screen: later(async () => (await import('./search/Search')).Search),
    props: (data) => ({ data }),
  },
};
