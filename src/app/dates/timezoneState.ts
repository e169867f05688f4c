import moment from 'moment-timezone';
import { getIsAuthenticated, type WithAuth } from '../../auth/authState';
import type { WithEventConfiguration } from '../../content/eventConfigurationState';
import { showAlert } from '../../platform/dialogs/dialog';
import type { WithUserSettings } from '../../profile/userSettingsState';
import { GENERATING_SCREENSHOTS, TIMEZONE_DIALOG_VISIBILITY } from '../constants';
import { featureCalls } from '../featureCalls';
import { getCurrentEvent, getSocietyEventData } from '../selectors';
import type { AppState, AppThunk } from '../store';
import { translate } from '../texts/TranslationService';
import { getEventUi, storeTimezoneSettings, toggleTimezoneDialog, type WithUi } from '../uiState';

export const VIEW_TYPE = { LIST: 0, TABLE: 1 } as const;
export const PROGRAMME_ITEM = { ALL: 0, SAVED: 1 } as const;
/** Values of the option to show times in device time. */
export const TIMEZONE = { EVENT: false, LOCAL: true } as const;

/** Actions of the programme filters, which keep their own local state. */
export const SET_VIEW_TYPE = 'SET_VIEW_TYPE';
export const SET_PROGRAMME_ITEMS = 'SET_PROGRAMME_ITEMS';
export const SET_TIMEZONE = 'SET_TIMEZONE';
export const SEARCH_VALUE_CHANGE = 'SEARCH_VALUE_CHANGE';
export const UPDATE_SECTION = 'UPDATE_SECTION';
export const SET_SECTIONS = 'SET_SECTIONS';
export const RESET = 'RESET';

type WithEventUi = WithUi & WithEventConfiguration;

export const getTimezoneInfo = ({ eventConfiguration }: WithEventConfiguration) => ({
  timezone: eventConfiguration.timezone,
  timeOffset: eventConfiguration.timeOffset,
});

/** Minutes that the open event's clocks are ahead of UTC now. */
export function getCalculatedOffset(state: WithEventConfiguration): number {
  const { timezone, timeOffset } = getTimezoneInfo(state);
  return timezone && moment.tz.zone(timezone) ? moment.tz(timezone).utcOffset() : timeOffset;
}

const getOpenEventUi = (state: WithEventUi) => getEventUi(state, getCurrentEvent(state).id);

export const getStoreTimezoneSettings = (state: WithEventUi): boolean =>
  getOpenEventUi(state).useLocalTimezone ?? false;

/** Whether times are shown in device time. */
export const getTimezoneSettings = (state: WithEventUi & WithAuth & WithUserSettings): boolean =>
  getIsAuthenticated(state) ? state.userSettings.useLocalTimezone : getStoreTimezoneSettings(state);

export const getEventTimezoneDialog = (state: WithEventUi): number =>
  getCurrentEvent(state).id
    ? (getOpenEventUi(state).displayTimezoneDialog ?? TIMEZONE_DIALOG_VISIBILITY.NEVER)
    : TIMEZONE_DIALOG_VISIBILITY.HIDE;

export const getDailyProgramViewType = (state: WithEventUi): number =>
  getOpenEventUi(state).dailyProgramViewType ?? VIEW_TYPE.LIST;

type TimezoneChoice = { useLocalTimezone: boolean; eventId?: string };

export const setTimezoneSettings =
  ({ useLocalTimezone, eventId }: TimezoneChoice): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const id = eventId ?? getCurrentEvent(getState()).id;
    dispatch(storeTimezoneSettings({ eventId: id, useLocalTimezone }));
    if (getIsAuthenticated(getState())) await featureCalls.updateUserSettings({ useLocalTimezone });
  };

const answerPrompt =
  (useLocalTimezone: boolean): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { HIDE } = TIMEZONE_DIALOG_VISIBILITY;
    await dispatch(setTimezoneDialogVisible({ displayTimezoneDialog: HIDE }));
    await dispatch(setTimezoneSettings({ useLocalTimezone }));
  };

const askForTimezone = (): AppThunk => (dispatch) =>
  showAlert(translate('timezoneIntroDialogTitle'), translate('timezoneIntroDialogSubtitle'), [
    { text: translate('timezoneUseEventShort'), onPress: () => void dispatch(answerPrompt(false)) },
    { text: translate('timezoneUseLocalShort'), onPress: () => void dispatch(answerPrompt(true)) },
  ]);

const getSelection = (state: AppState, eventId: string) =>
  getSocietyEventData(state, eventId)?.timezoneSelection;

/** Asks what was not asked while intro pages covered the event. */
export const askForPendingTimezone = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  const isPending = getEventTimezoneDialog(state) === TIMEZONE_DIALOG_VISIBILITY.SHOW;
  if (isPending && getSelection(state, getCurrentEvent(state).id) === 'choice')
    dispatch(askForTimezone());
};

type Prompt = { eventId?: string; displayTimezoneDialog: number };

/** Moves an event's time-zone prompt on. Where the organiser decided for everyone, nobody is asked. */
export const setTimezoneDialogVisible =
  ({ eventId, displayTimezoneDialog }: Prompt): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (GENERATING_SCREENSHOTS) return;
    const id = eventId ?? getCurrentEvent(getState()).id;
    const selection = getSelection(getState(), id);
    const { introPagesVisible } = getState().eventConfiguration;
    if (selection !== 'choice') {
      void dispatch(setTimezoneSettings({ useLocalTimezone: selection === 'local' }));
    } else if (displayTimezoneDialog === TIMEZONE_DIALOG_VISIBILITY.SHOW && !introPagesVisible) {
      dispatch(askForTimezone());
    }
    dispatch(toggleTimezoneDialog({ eventId: id, displayTimezoneDialog }));
  };
