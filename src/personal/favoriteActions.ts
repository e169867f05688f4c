/*
 * Changes the favourite or check-in flag of an item and answers the new value. The change itself
 * is awaited; only if it found the object do analytics and a sync follow, and these run on without
 * being waited for. Favourites additionally arm a tooltip and count towards an achievement.
 */
import { AnalyticsService } from '../app/analytics/AnalyticsService';
import { getCurrentEvent } from '../app/selectors';
import { store, type AppThunk } from '../app/store';
import { armTooltip, PERSONAL_PROGRAMME_TOOLTIP } from '../app/tooltipsState';
import { GAMIFICATION } from '../gamification/achievementTypes';
import { trackAchievementUser } from '../gamification/gamificationActions';
import { flipCheckinFlag, flipFavoriteFlag, type ItemToFlag, type Toggled } from './flipFlag';
import { syncEverything } from './sync/syncActions';

type Toggle = { item: ItemToFlag; forceFlag?: boolean };

/** The buttons don't wait for the network. */
function tell(name: string, { newFlag, item }: Toggled): void {
  const names = { objectName: item.name ?? '', objectKind: item.kind ?? '' };
  void AnalyticsService.addSample(name, item.id, { value: newFlag }, names);
  const event = getCurrentEvent(store.getState());
  void store.dispatch(syncEverything({ event, skipRealmUpdate: true }));
}

/** Answers the new flag; nothing when the object is not there. */
export const toggleFavoriteItem =
  ({ item, forceFlag }: Toggle): AppThunk<Promise<boolean | undefined>> =>
  async (dispatch) => {
    // Happens before the flip, and so even when the object turns out to be missing.
    dispatch(armTooltip(PERSONAL_PROGRAMME_TOOLTIP));
    const toggled = await flipFavoriteFlag(item, forceFlag);
    if (toggled) tell('favorite', toggled);
    // Counts only a favourite that has just been set: taking one back gives false, and a missing
    // object gives undefined.
    if (toggled?.newFlag) {
      void dispatch(trackAchievementUser(GAMIFICATION.types.FAVORITE, toggled.item.id));
    }
    return toggled?.newFlag;
  };

/**
 * Differs from favourites in that it neither arms the tooltip nor tracks an achievement.
 */
export const toggleCheckinItem =
  ({ item, forceFlag }: Toggle): AppThunk<Promise<boolean | undefined>> =>
  async () => {
    const toggled = await flipCheckinFlag(item, forceFlag);
    if (toggled) tell('checkin', toggled);
    return toggled?.newFlag;
  };
