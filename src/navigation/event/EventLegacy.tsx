import { makeStack } from '../makeStack';
import { EventShell } from './EventComponent';

/** The screens of an event that has a menu of pictures in place of tabs. */
export const EventLegacyComponentWithoutIntro = makeStack([
  { name: 'LegacyHome' },
  { name: 'distributor' },
  { name: 'detail' },
  { name: 'UserDetails' },
  { name: 'info' },
  { name: 'objectslist' },
  { name: 'EventNewsFeed' },
]);

export const EventLegacy = () => (
  <EventShell
    route="EventLegacy"
    routeWithoutIntro="EventLegacyWithoutIntro"
    Screens={EventLegacyComponentWithoutIntro}
  />
);
