import type { OpenScreen } from '../app/screenInFront';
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

/** The sign-in ends, and the event that has waited for it installs: not for who has closed it. */
export const goOnToEvent =
  (signIn: OpenScreen, id?: string): AppThunk =>
  (dispatch) => {
    if (signIn.name === 'AuthMainScreen' && !signIn.close()) return;
    void dispatch(setEventInstallContext({ ...(id && { id }), installImmediately: true }));
  };
