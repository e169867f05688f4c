import type { RouteName, Screen } from '../app/routes';
import { later } from '../components/later';
import type { CurrentEvent } from '../content/eventConfigurationState';
import { featureScreen } from './features';
import type { DistributorParams } from './router/usePage';

/** The shell itself reads the current event from the store. */
type OpenedEvent = Partial<CurrentEvent> & { event?: object; eventId?: string };
type Tab = OpenedEvent & DistributorParams;

declare module '../app/routes' {
  interface Routes {
    Event: OpenedEvent;
    EventWithoutIntro: NoParams;
    EventLegacy: OpenedEvent;
    EventLegacyWithoutIntro: NoParams;
    LegacyHome: OpenedEvent;
    /** The first screens of the event's tabs. */
    [tab: `tab${number}`]: Tab;
    /** A configured page. Opened with the key "screenName:<name>". */
    distributor: DistributorParams;
  }
}

export const Distributor = later(async () => (await import('./router/Distributor')).Distributor);

/** The screen of a route, the same in every stack that has the route. */
export function screenOf(name: RouteName): Screen {
  const screen = name === 'distributor' ? Distributor : featureScreen(name);
  if (!screen) throw new Error(`No feature has the screen "${name}".`);
  return screen;
}
