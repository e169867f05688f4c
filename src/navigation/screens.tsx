import type { ComponentType } from 'react';

import { FullScreen } from '../components/screen/FullScreen';
import { SocietyHomeContainer } from '../society/home/SocietyHomeContainer';
import { later } from '../components/later';
import { NotAvailableYetScreen } from './NotAvailableYet';

// Screens take what they need from their own route; only its name connects the two.
type Screen = ComponentType<any>;

export const distributor = later(async () => (await import('./router/Distributor')).Distributor);
export const eventNews = later(async () => (await import('../details/home/EventFeed')).EventFeed);

/** Every screen of the app by the name of its route, the same in every stack that has the route. */
const SCREENS: Record<string, Screen> = {
  // The first screen, and two that must be there at once.
  Society: SocietyHomeContainer,
  CommonModal: FullScreen,
  CommonModalInner: FullScreen,

  AboutThisApp: later(
    async () => (await import('../society/about/AboutThisAppContainer')).AboutThisAppContainer,
  ),
  distributor,
  EventList: later(
    async () => (await import('../society/home/eventList/EventListScreen')).EventListScreen,
  ),
  EventNewsFeed: eventNews,
  info: later(async () => (await import('../details/home/Info')).Info),
  NotificationModal: later(
    async () => (await import('../news/NotificationModal')).NotificationModal,
  ),
  WebView: later(async () => (await import('../components/viewers/WebView')).WebView),
};

export const screenOf = (name: string): Screen => SCREENS[name] ?? NotAvailableYetScreen;
