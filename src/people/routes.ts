/*
 * Registers the people screens and content pages, and adds the parameters of the screens to the
 * app's route types. The imports sit inside functions, so a module is loaded only when its
 * function is called.
 */
import type { Screens } from '../app/routes';
import { SCREEN_TYPE } from '../app/screenTypes';
import { forMembers } from '../components/forMembers';
import { later } from '../components/later';
import type { PageScreens } from '../content/pages/pageScreens';

declare module '../app/routes' {
  // Merges with the interface declared in the routes module, so these names join the ones already
  // there.
  interface Routes {
    UserDetails: {
      /** The account on the backend. */
      id?: number | string | null;
      /** The event's person with that account. */
      personLinked?: object;
      context?: string;
    };
    MyContacts: { zoZivuzureContext?: boolean };
  }
}

export const screens: Screens = {
  UserDetails: forMembers(
    later(async () => (await import('./profile/UserDetailsScreen')).UserDetailsScreen),
  ),
  MyContacts: forMembers(later(async () => (await import('./contacts/MyContacts')).MyContacts)),
};

/**
 * Keyed by screen type; neither page derives props from its content.
 */
export const pages: PageScreens = {
  [SCREEN_TYPE.ATTENDEES]: {
    screen: later(async () => (await import('./attendees/AttendeesList')).AttendeesList),
    props: () => ({}),
  },
  [SCREEN_TYPE.USER_DETAILS]: {
    screen: later(async () => (await import('./profile/UserDetails')).UserDetails),
    props: () => ({}),
  },
};
