import { getIsAuthenticated } from '../../auth/authState';
import { showAlert } from '../../platform/dialogs/dialog';
import { GENERATING_SCREENSHOTS, TIMEZONE_DIALOG_VISIBILITY } from '../constants';
import { featureCalls } from '../featureCalls';
import { getCurrentEvent, getSocietyEventData } from '../selectors';
import type { AppState, AppThunk } from '../store';
import { translate } from '../texts/TranslationService';
import { storeTimezoneSettings, toggleTimezoneDialog } from '../uiState';
import { getEventTimezoneDialog } from './timezoneState';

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
