import { AnalyticsService } from '../app/analytics/AnalyticsService';
import type { AppThunk } from '../app/store';
import { PERSONAL_PROGRAMME_TOOLTIP, toggleTooltipViewed } from '../app/tooltipsState';
import * as favorites from './favorites';

type Toggle = { itemId: string; forceFlag?: boolean };

const addSample = (name: string, itemId: string, { newFlag, item }: favorites.Toggled) =>
  AnalyticsService.addSample(
    name,
    itemId,
    { value: newFlag },
    { objectName: item.name ?? '', objectKind: item.kind ?? '' },
  );

/** Answers the new flag; nothing when no object has the id. */
export const toggleFavoriteItem =
  ({ itemId, forceFlag }: Toggle): AppThunk<Promise<boolean | undefined>> =>
  async (dispatch, getState) => {
    if (getState().tooltips[PERSONAL_PROGRAMME_TOOLTIP] === null) {
      dispatch(toggleTooltipViewed(PERSONAL_PROGRAMME_TOOLTIP));
    }
    const toggled = await favorites.toggleFavoriteItem(itemId, forceFlag);
    if (!toggled) return undefined;
    void addSample('favorite', itemId, toggled);
    return toggled.newFlag;
  };

export const toggleCheckinItem =
  ({ itemId, forceFlag }: Toggle): AppThunk<Promise<boolean | undefined>> =>
  async () => {
    const toggled = await favorites.toggleCheckinItem(itemId, forceFlag);
    if (!toggled) return undefined;
    void addSample('checkin', itemId, toggled);
    return toggled.newFlag;
  };
