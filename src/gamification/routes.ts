import type { Screens } from '../app/routes';
import { later } from '../components/later';

declare module '../app/routes' {
  interface Routes {
    GamificationOverview: { typeActive?: 'achievements' | 'leaderboard' };
  }
}

export const screens: Screens = {
  GamificationOverview: later(
    async () => (await import('./GamificationOverview')).GamificationOverview,
  ),
};
