import { createSelector } from '@reduxjs/toolkit';

import { getDateTimeSettingsSelector } from '../app/selectors';
import { getCurrentUser } from '../auth/authState';

/** That of the signed-in user's country, such as "nl-NL", or else the open event's. */
export const getUserLocale = createSelector(
  [getCurrentUser, getDateTimeSettingsSelector],
  ({ Country }, { locale }) =>
    Country?.locale && Country.alpha2code ? `${Country.locale}-${Country.alpha2code}` : locale,
);
