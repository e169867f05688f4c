/*
 * Turns an invite into a member who is on the way to the event, for people with an account and for
 * people who get one now. The first path goes through the common `processLoginData`, the second
 * keeps the token and accepts the policy itself. Both finish with `goOnToEvent` on the screen
 * where they began.
 */
import { screenInFront } from '../../app/screenInFront';
import type { AppThunk } from '../../app/store';
import { showAlert } from '../../platform/dialogs/dialog';
import { getFullProfile } from '../../profile/profileActions';
import { authApi } from '../authApi';
import {
  SET_PASSWORD_FOR_INVITE,
  SIGN_IN_ACTIVATED_INVITE,
  UPDATE_INVITE_POLICY,
} from '../authState';
import { goOnToEvent } from '../gateActions';
import { acceptLatestPolicy } from '../settingsActions';
import { loginFailure } from './loginFailure';
import { keepToken, processLoginData } from './signInActions';

type InviteLogin = { email: string; password: string; token: string; eventId: string };

/**
 * For who has an account already. Ends with the installation of the event, or answers what went
 * wrong.
 */
export const signInActivatedInvite =
  (login: InviteLogin): AppThunk<Promise<string | undefined>> =>
  async (dispatch) => {
    const signIn = screenInFront();
    dispatch(SIGN_IN_ACTIVATED_INVITE.REQUEST());
    try {
      const answer = await authApi.signInActivatedInvite(login);
      // With `skipsPolicy` the usual next step is dropped too, since it is handed to the policy
      // check. That leaves the navigation to `goOnToEvent` below.
      await dispatch(processLoginData(answer, signIn, { skipsPolicy: true }));
      dispatch(SIGN_IN_ACTIVATED_INVITE.SUCCESS());
      // The event named by the server wins, and an empty one falls back to that of the invite.
      dispatch(goOnToEvent(signIn, answer.eventContextId || login.eventId));
      return undefined;
    } catch (error) {
      // The text is returned to the caller, so the store gets none.
      dispatch(SIGN_IN_ACTIVATED_INVITE.FAILURE({ error: '' }));
      return loginFailure(error);
    }
  };

/** For who gets an account with the invite. Ends with the installation of the event. */
export const setPasswordForInvite =
  (account: InviteLogin & { firstName: string; lastName: string }): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const signIn = screenInFront();
    dispatch(SET_PASSWORD_FOR_INVITE.REQUEST());
    try {
      const data = await keepToken(await authApi.activateInviteAccount(account));
      const version = await acceptLatestPolicy(data.acceptedPolicyVersion);
      dispatch(SET_PASSWORD_FOR_INVITE.SUCCESS({ data }));
      dispatch(UPDATE_INVITE_POLICY.SUCCESS({ version }));
      dispatch(goOnToEvent(signIn, account.eventId));
      // Comes after the move, so that the installation need not wait for the profile.
      await dispatch(getFullProfile());
    } catch (error) {
      showAlert(loginFailure(error));
      dispatch(SET_PASSWORD_FOR_INVITE.FAILURE({ error: '' }));
    }
  };
