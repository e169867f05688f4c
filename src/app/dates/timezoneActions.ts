import { getIsAuthenticated } from '../../auth/authState';
import { showAlert } from '../../platform/dialogs/dialog';
import { GENERATING_SCREENSHOTS, TIMEZONE_DIALOG_VISIBILITY } from '../constants';
import { featureCalls } from '../featureCalls';
import { getCurrentEvent } from '../selectors';
import type { AppThunk } from '../store';
import { translate } from '../texts/TranslationService';
import { storeTimezoneSettings, toggleTimezoneDialog } from '../uiState';
import { canChooseTimezone, getEventTimezoneDialog, getTimezoneSelection } from './timezoneState';

type TimezoneChoice = { useLocalTimezone: boolean; eventId?: string };

/** It holds at once. The backend hears of it when it can, for the member's other devices. */
export const setTimezoneSettings =
  ({ useLocalTimezone, eventId }: TimezoneChoice): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const id = eventId ?? getCurrentEvent(getState()).id;
    if (!canChooseTimezone(getState(), id)) return;
    dispatch(storeTimezoneSettings({ eventId: id, useLocalTimezone }));
    if (getIsAuthenticated(getState())) await featureCalls.syncTimezoneChoice(id);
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

/** Asks what was not asked while intro pages covered the event. */
export const askForPendingTimezone = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  const { id } = getCurrentEvent(state);
  const isPending = getEventTimezoneDialog(state) === TIMEZONE_DIALOG_VISIBILITY.SHOW;
  if (isPending && getTimezoneSelection(state, id) === 'choice') dispatch(askForTimezone(id));
};

type Prompt = { eventId?: string; displayTimezoneDialog: number };

/** Moves an event's time-zone prompt on. Where the organiser decided for everyone, nobody is asked. */
export const setTimezoneDialogVisible =
  ({ eventId, displayTimezoneDialog }: Prompt): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (GENERATING_SCREENSHOTS) return;
    const id = eventId ?? getCurrentEvent(getState()).id;
    dispatch(toggleTimezoneDialog({ eventId: id, displayTimezoneDialog }));
    if (!getState().eventConfiguration.introPagesVisible) dispatch(askForPendingTimezone());
  };
