import moment from 'moment-timezone';
import type { WithEventConfiguration } from '../../content/eventConfigurationState';
import type { WithSociety } from '../../society/societyState';
import { TIMEZONE_DIALOG_VISIBILITY } from '../constants';
import { getEventUi, VIEW_TYPE, type WithUi } from '../uiState';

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

/** "choice" where the member decides; nothing for an event that the society doesn't list. */
export const getTimezoneSelection = ({ society }: WithSociety, eventId: string) => {
  const entry = society.data.find(({ id }) => id === eventId);
  return entry && (entry.timezoneSelection ?? 'event');
};

/** Else the organiser has decided for everybody. */
export const canChooseTimezone = (state: WithSociety, eventId: string): boolean =>
  ['choice', undefined].includes(getTimezoneSelection(state, eventId));

/** Whether an event's times are shown in device time. */
export const getShowsDeviceTime = (state: WithUi & WithSociety, eventId: string): boolean =>
  canChooseTimezone(state, eventId)
    ? (getEventUi(state, eventId).useLocalTimezone ?? false)
    : getTimezoneSelection(state, eventId) === 'local';

/** The same for the open event. */
export const getTimezoneSettings = (state: WithEventUi & WithSociety): boolean =>
  getShowsDeviceTime(state, getOpenEventId(state));

export const getEventTimezoneDialog = (state: WithEventUi): number =>
  getOpenEventId(state)
    ? (getOpenEventUi(state).displayTimezoneDialog ?? TIMEZONE_DIALOG_VISIBILITY.NEVER)
    : TIMEZONE_DIALOG_VISIBILITY.HIDE;

/** Whether the open event waits for its member's choice. */
export const isTimezoneAsked = (state: WithEventUi & WithSociety): boolean =>
  getEventTimezoneDialog(state) === TIMEZONE_DIALOG_VISIBILITY.SHOW &&
  getTimezoneSelection(state, getOpenEventId(state)) === 'choice';
