import { AnalyticsService } from '../app/analytics/AnalyticsService';
import type { AppThunk } from '../app/store';
import { PERSONAL_PROGRAMME_TOOLTIP, toggleTooltipViewed } from '../app/tooltipsState';
import { flipCheckinFlag, flipFavoriteFlag, type ItemToFlag, type Toggled } from './flipFlag';

type Toggle = { item: ItemToFlag; forceFlag?: boolean };

const addSample = (name: string, { newFlag, item }: Toggled) =>
  AnalyticsService.addSample(
    name,
    item.id,
    { value: newFlag },
    { objectName: item.name ?? '', objectKind: item.kind ?? '' },
  );

/** Answers the new flag; nothing when the object is not there. */
export const toggleFavoriteItem =
  ({ item, forceFlag }: Toggle): AppThunk<Promise<boolean | undefined>> =>
  async (dispatch, getState) => {
    if (getState().tooltips[PERSONAL_PROGRAMME_TOOLTIP] === null) {
      dispatch(toggleTooltipViewed(PERSONAL_PROGRAMME_TOOLTIP));
    }
    const toggled = await flipFavoriteFlag(item, forceFlag);
    if (toggled) void addSample('favorite', toggled);
    return toggled?.newFlag;
  };

export const toggleCheckinItem =
  ({ item, forceFlag }: Toggle): AppThunk<Promise<boolean | undefined>> =>
  async () => {
    const toggled = await flipCheckinFlag(item, forceFlag);
    if (toggled) void addSample('checkin', toggled);
    return toggled?.newFlag;
  };
