import { getIsAuthenticated } from '../../auth/authState';
import { featureCalls } from '../featureCalls';
import { getCurrentEvent } from '../selectors';
import type { AppThunk } from '../store';
import { storeTimezoneSettings } from '../uiState';
import { canChooseTimezone } from './timezoneState';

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
