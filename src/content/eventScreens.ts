import { NavigationService } from '../app/NavigationService';
import type { EventRecord } from './eventConfigurationState';

// For openings that have asked whether the user still waits for the event.

type Event = Pick<EventRecord, 'legacyMenu'>;

export const openEventScreen = (event: Event) =>
  NavigationService.navigate({
    screenName: event.legacyMenu ? 'EventLegacy' : 'Event',
    params: { event },
  });

/** The open event begins anew, at its first tab. */
export function restartEventScreen({ legacyMenu }: Event, params: object): void {
  const screenName = legacyMenu ? 'LegacyHome' : 'tab0';
  NavigationService.navigate({ screenName, params });
  NavigationService.reset(screenName);
}

export const leaveEventScreen = () => NavigationService.navigate({ screenName: 'Society' });
