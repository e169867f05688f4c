import type { GAMIFICATION } from './achievementTypes';
import type { AppThunk } from '../app/store';

export type AchievementType = (typeof GAMIFICATION.types)[keyof typeof GAMIFICATION.types];

/**
 * Tells the backend what the user did. Nobody waits for it and it never fails its caller. No
 * achievements are kept yet, so nothing is sent.
 */
export const trackAchievementUser =
  (_type: AchievementType, _itemId?: string | number): AppThunk<Promise<void>> =>
  async () =>
    undefined;

/** Asks whether the open event has achievements. Nothing looks at the answer yet. */
export const loadIsGamificationEnabled = (): AppThunk<Promise<void>> => async () => undefined;
