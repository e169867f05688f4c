import type { RouteName } from '../../app/routes';
import { Distributor, screenOf } from '../screens';
import { makeStack } from '../makeStack';

const COMMON_ROUTES: RouteName[] = ['detail', 'UserDetails', 'info', 'objectslist', 'distributor'];

/** The first tab is always the event's news; the others show their configured page. */
const TABS = [
  { name: 'tab0' as const, view: screenOf('EventNewsFeed') },
  ...(['tab1', 'tab2', 'tab3', 'tab4'] as const).map((name) => ({
    name,
    view: Distributor,
  })),
];

/** What the page would set itself, and draw all tabs again. */
const initialParams = { tabroot: true };

/** Each tab is a stack whose first route has the tab's name. */
export const TAB_STACKS = TABS.map(({ name, view }) => ({
  name,
  stack: makeStack([
    { name, component: view, initialParams },
    ...COMMON_ROUTES.map((route) => ({ name: route })),
  ]),
}));
