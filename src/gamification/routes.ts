import type { Screens } from '../app/routes';

declare module '../app/routes' {
  interface Routes {
    GamificationOverview: NoParams;
  }
}

export const screens: Screens = {};
