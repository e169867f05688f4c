/*
 * Adds `SingleEventRestriction`, a route without parameters, to the route types; `screens` stays
 * empty.
 */
import type { Screens } from '../app/routes';

declare module '../app/routes' {
  interface Routes {
    SingleEventRestriction: NoParams;
  }
}

export const screens: Screens = {};
