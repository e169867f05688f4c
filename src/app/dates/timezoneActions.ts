import {
  getIsAuthenticated,
  getOnBoardingVisibility,
  getSignInCompleteVisibility,
} from '../../auth/authState';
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

const askForTimezone =
  (eventId: string): AppThunk =>
  (dispatch) => {
    const answer = (text: string, useLocalTimezone: boolean) => ({
      text: translate(text),
      onPress: async () => {
        const { HIDE } = TIMEZONE_DIALOG_VISIBILITY;
        await dispatch(setTimezoneDialogVisible({ eventId, displayTimezoneDialog: HIDE }));
        await dispatch(setTimezoneSettings({ eventId, useLocalTimezone }));
      },
    });
    showAlert(translate('timezoneIntroDialogTitle'), translate('timezoneIntroDialogSubtitle'), [
      answer('timezoneUseEventShort', false),
      answer('timezoneUseLocalShort', true),
    ]);
  };

const getSelection = (state: AppState, eventId: string) =>
  getSocietyEventData(state, eventId)?.timezoneSelection;

/** Asks what was not asked while intro pages covered the event. */
export const askForPendingTimezone = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  const { id } = getCurrentEvent(state);
  const isPending = getEventTimezoneDialog(state) === TIMEZONE_DIALOG_VISIBILITY.SHOW;
  if (isPending && getSelection(state, id) === 'choice') dispatch(askForTimezone(id));
};

/** Whether the time zone was never asked for, and no other question comes first. */
export const checkTimezoneDialogVisibility = (): AppThunk<boolean> => (_, getState) => {
  const state = getState();
  if (getSignInCompleteVisibility(state) || getOnBoardingVisibility(state)) return false;
  return getEventTimezoneDialog(state) === TIMEZONE_DIALOG_VISIBILITY.NEVER;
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
      void dispatch(setTimezoneSettings({ eventId: id, useLocalTimezone: selection === 'local' }));
    } else if (displayTimezoneDialog === TIMEZONE_DIALOG_VISIBILITY.SHOW && !introPagesVisible) {
      dispatch(askForTimezone(id));
    }
    dispatch(toggleTimezoneDialog({ eventId: id, displayTimezoneDialog }));
  };
