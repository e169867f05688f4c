import type { Screens } from '../app/routes';
import type { PageScreens } from '../content/pageScreens';

declare module '../app/routes' {
  interface Routes {
    UserDetails: {
      /** The account on the backend. */
      id?: number | string | null;
      /** The event's person with that account. */
      personLinked?: object;
      context?: string;
      checkForAccessRestriction?: boolean;
    };
    MyContacts: { zoZivuzureContext?: boolean };
  }
}

export const screens: Screens = {};

export const pages: PageScreens = {};
