import type { Screens } from '../app/routes';
import { later } from '../components/later';
import type { NotificationModalParams } from './NotificationModal';

declare module '../app/routes' {
  interface Routes {
    SocietyNewsFeed: {
      title?: string;
      configuratorUrl?: string;
      backgroundColor?: string;
      backgroundImage?: string | null;
      layout?: 'compact';
    };
    NotificationCenterScreen: NoParams;
    NotificationModal: NotificationModalParams;
  }
}

export const screens: Screens = {
  NotificationModal: later(async () => (await import('./NotificationModal')).NotificationModal),
};
