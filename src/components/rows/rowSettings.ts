import { createSelector } from '@reduxjs/toolkit';
import { useSelector } from 'react-redux';
import {
  getCurrentEvent,
  getDateTimeSettingsSelector,
  getEventColorsSelector,
} from '../../app/selectors';
import type { AppState } from '../../app/store';
import { getTimezoneSettings } from '../../app/dates/timezoneState';

// One selector for all: thousands of rows come by, and each pays for every one it uses.
const getRowSettings = createSelector(
  [
    getDateTimeSettingsSelector,
    getEventColorsSelector,
    (state: AppState) => getCurrentEvent(state).hasStudioReleases,
    // The date functions read these themselves; here they draw the row again.
    getTimezoneSettings,
    (state: AppState) => state.eventConfiguration.timezone,
    (state: AppState) => state.eventConfiguration.timeOffset,
  ],
  ({ timeFormat, dayMonthDateFormat, locale }, { highlighted }, hasStudioReleases) => ({
    startTimeFormat: timeFormat || 'HH:mm',
    startDateFormat: dayMonthDateFormat || 'MMM DD',
    locale: locale || 'en-GB',
    highlighted: highlighted ?? '',
    storesInstants: !!hasStudioReleases,
  }),
);

export type RowSettings = ReturnType<typeof getRowSettings>;

export const useRowSettings = (): RowSettings => useSelector(getRowSettings);
