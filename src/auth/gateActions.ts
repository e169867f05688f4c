import type { AppThunk } from '../app/store';
import {
  setSignInCompleteStepsVisibility,
  storeEventInstallContext,
  type EventInstallContext,
} from './authState';

/** Keeps the event that waits for its user; `installImmediately` makes its details install it. */
export const setEventInstallContext =
  (data: Partial<EventInstallContext>): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (data.id) dispatch(setSignInCompleteStepsVisibility(data.id, true));
    dispatch(storeEventInstallContext({ data }));
  };
