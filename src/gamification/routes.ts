/*
 * Adds the gamification screen and its optional starting tab to the app's routes, wrapped by
 * forMembers and imported on demand.
 */
import type { Screens } from '../app/routes';
import { forMembers } from '../components/forMembers';
import { later } from '../components/later';

declare module '../app/routes' {
  interface Routes {
    GamificationOverview: { typeActive?: 'achievements' | 'leaderboard' };
  }
}

export const screens: Screens = {
  GamificationOverview: forMembers(
    later(async () => (await import('./GamificationOverview')).GamificationOverview),
  ),
};
