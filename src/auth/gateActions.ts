import type { AppThunk } from '../app/store';
import { actionTypes, type EventInstallContext, type InvitedUser } from './authState';

const {
  RESET_RESTRICTIONS,
  SET_EVENT_INSTALL_CONTEXT,
  SET_INSTALL_EVENT_WITHOUT_SIGNIN,
  SET_INVITED_USER,
  SET_ON_BOARDING_VISIBILITY,
  SET_SIGN_IN_COMPLETE_VISIBILITY,
} = actionTypes;

/** Leads a signed-in user to the profile editor when the event opens. */
export const setSignInCompleteStepsVisibility = (eventId: string, visibility: boolean) => ({
  type: SET_SIGN_IN_COMPLETE_VISIBILITY,
  payload: { eventId, visibility },
});

export const setOnBoardingVisibility = (eventId: string, visibility: boolean) => ({
  type: SET_ON_BOARDING_VISIBILITY,
  payload: { eventId, visibility },
});

export const setInvitedUser = (data: InvitedUser) => ({
  type: SET_INVITED_USER,
  payload: { data },
});

export const resetRestrictions = () => ({ type: RESET_RESTRICTIONS });

export const setInstallEventWithoutSigning = () => ({ type: SET_INSTALL_EVENT_WITHOUT_SIGNIN });

/** Keeps the event that waits for its user; `installImmediately` makes its details install it. */
export const setEventInstallContext =
  (data: Partial<EventInstallContext>): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (data.id) dispatch(setSignInCompleteStepsVisibility(data.id, true));
    dispatch({ type: SET_EVENT_INSTALL_CONTEXT, payload: { data } });
  };
