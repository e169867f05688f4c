import type { Screens } from '../app/routes';
import { behindTile, forMembers, type OfTile } from '../components/forMembers';
import { later } from '../components/later';
import type { NotificationModalParams } from './banner/NotificationModal';

declare module '../app/routes' {
  interface Routes {
    SocietyNewsFeed: OfTile & {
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
  SocietyNewsFeed: behindTile(later(async () => (await import('./feed/SocietyFeed')).SocietyFeed)),
  NotificationCenterScreen: forMembers(
    later(async () => (await import('./centre/NotificationCenter')).NotificationCenter),
  ),
  NotificationModal: later(
    async () => (await import('./banner/NotificationModal')).NotificationModal,
  ),
};
