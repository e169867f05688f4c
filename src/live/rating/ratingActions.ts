/*
 * Stores a rating on the device with its title and times, then records it for analytics and starts
 * a sync. A failure is shown as an alert and not thrown, so a caller can await the end and read
 * back what was kept.
 */
import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import { OBJECT_KIND } from '../../app/constants';
import { ErrorService } from '../../app/ErrorService';
import { getCurrentEvent } from '../../app/selectors';
import type { AppThunk } from '../../app/store';
import { getItemById, getItemByIdWithoutSchema } from '../../content/queries/queries';
import { GAMIFICATION } from '../../gamification/achievementTypes';
import { trackAchievementUser } from '../../gamification/gamificationActions';
import { timesAfter } from '../../personal/changeTimes';
import * as ratings from '../../personal/ratings';
import { syncEverything } from '../../personal/sync/syncActions';

/** Keeps the member's rating of an object, or says that the device has refused it. */
export const setRating =
  (objectId: string, rate: number): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // Read before the first await, so the sync concerns the event in which the stars were given.
    const event = getCurrentEvent(getState());
    void dispatch(trackAchievementUser(GAMIFICATION.types.RATE, objectId));
    try {
      const title = (await getItemByIdWithoutSchema(objectId))?.name ?? '';
      const last = await getItemById('Rating', objectId);
      const { timestamp, lastUpdate } = timesAfter(last?.timestamp);
      const times = { timestamp, lastUpdate: String(lastUpdate) };
      await ratings.setRating({ objectId, rate, title, ...times });
      const names = { objectName: title, objectKind: OBJECT_KIND.RATING, rate };
      // A rate of 0 is sent as value -1, while names still carries 0; a rate of 4 is sent as 4 in
      // both.
      void AnalyticsService.addSample('rating', objectId, { value: rate || -1 }, names);
      void dispatch(syncEverything({ event }));
    } catch (error) {
      ErrorService.showErrorAlert({ error, context: 'set rating', message: 'notSavedMessage' });
    }
  };
