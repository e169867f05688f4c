/*
 * Merges the screens and page kinds that the features' route modules export into two maps, built
 * once when the module loads. The two lookups answer undefined for what no feature has registered.
 */
import type { RouteName, Screen, Screens } from '../app/routes';
import * as auth from '../auth/routes';
import * as chat from '../chat/routes';
import * as components from '../components/routes';
import type { PageScreen, PageScreens } from '../content/pages/pageScreens';
import * as details from '../details/routes';
import * as gamification from '../gamification/routes';
import * as live from '../live/routes';
import * as meetings from '../meetings/routes';
import * as news from '../news/routes';
import * as pages from '../pages/routes';
import * as people from '../people/routes';
import * as personal from '../personal/routes';
import * as profile from '../profile/routes';
import * as programme from '../programme/routes';
import * as society from '../society/routes';
import * as wall from '../wall/routes';

/**
 * The order counts where two features register the same key: a Map keeps the last value, so the
 * one further down wins.
 */
const FEATURES: { screens?: Screens; pages?: PageScreens }[] = [
  components,
  society,
  pages,
  programme,
  details,
  personal,
  meetings,
  auth,
  profile,
  people,
  chat,
  news,
  wall,
  live,
  gamification,
];

const SCREENS = new Map(FEATURES.flatMap(({ screens = {} }) => Object.entries(screens)));
/**
 * A Map has no inherited keys, so a kind such as 'constructor' in the content finds nothing unless
 * a feature registers it.
 */
const PAGES = new Map(FEATURES.flatMap((feature) => Object.entries(feature.pages ?? {})));

export const featureScreen = (name: RouteName): Screen | undefined => SCREENS.get(name);

/** What draws the configured pages of a kind. Content may name any text as a kind. */
export const pageScreen = (kind: string | null | undefined): PageScreen | undefined =>
  PAGES.get(kind ?? '');
