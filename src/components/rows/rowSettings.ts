import { createSelector } from '@reduxjs/toolkit';
import { useSelector } from 'react-redux';
import { getEventClock } from '../../app/dates/getEventClock';
import { getDateTimeSettingsSelector, getEventColorsSelector } from '../../app/selectors';

// One selector for all: thousands of rows come by, and each pays for every one it uses.
const getRowSettings = createSelector(
  [getDateTimeSettingsSelector, getEventColorsSelector, getEventClock],
  ({ timeFormat, dayMonthDateFormat, locale }, { highlighted }, clock) => ({
    startTimeFormat: timeFormat || 'HH:mm',
    startDateFormat: dayMonthDateFormat || 'MMM DD',
    locale: locale || 'en-GB',
    highlighted: highlighted ?? '',
    clock,
  }),
);

export type RowSettings = ReturnType<typeof getRowSettings>;

export const useRowSettings = (): RowSettings => useSelector(getRowSettings);
