import moment from 'moment-timezone';
import { getIsAuthenticated, type WithAuth } from '../../auth/authState';
import type { WithEventConfiguration } from '../../content/eventConfigurationState';
import type { WithUserSettings } from '../../profile/userSettingsState';
import { TIMEZONE_DIALOG_VISIBILITY } from '../constants';
import { getEventUi, VIEW_TYPE, type WithUi } from '../uiState';

/** Values of the option to show times in device time. */
export const TIMEZONE = { EVENT: false, LOCAL: true } as const;

type WithEventUi = WithUi & WithEventConfiguration;

const getOpenEventId = ({ eventConfiguration }: WithEventConfiguration) =>
  eventConfiguration.currentEvent.id;

export const getTimezoneInfo = ({ eventConfiguration }: WithEventConfiguration) => ({
  timezone: eventConfiguration.timezone,
  timeOffset: eventConfiguration.timeOffset,
});

/** Minutes that the open event's clocks are ahead of UTC now. */
export function getCalculatedOffset(state: WithEventConfiguration): number {
  const { timezone, timeOffset } = getTimezoneInfo(state);
  return timezone && moment.tz.zone(timezone) ? moment.tz(timezone).utcOffset() : timeOffset;
}

const getOpenEventUi = (state: WithEventUi) => getEventUi(state, getOpenEventId(state));

export const getDailyProgramViewType = (state: WithEventUi): number =>
  getOpenEventUi(state).dailyProgramViewType ?? VIEW_TYPE.LIST;

export const getStoreTimezoneSettings = (state: WithEventUi): boolean =>
  getOpenEventUi(state).useLocalTimezone ?? false;

/** Whether times are shown in device time. */
export const getTimezoneSettings = (state: WithEventUi & WithAuth & WithUserSettings): boolean =>
  getIsAuthenticated(state) ? state.userSettings.useLocalTimezone : getStoreTimezoneSettings(state);

export const getEventTimezoneDialog = (state: WithEventUi): number =>
  getOpenEventId(state)
    ? (getOpenEventUi(state).displayTimezoneDialog ?? TIMEZONE_DIALOG_VISIBILITY.NEVER)
    : TIMEZONE_DIALOG_VISIBILITY.HIDE;
