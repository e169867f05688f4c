import { NavigationService } from '../../app/NavigationService';
import { PushService } from '../../app/PushService';
import type { AppThunk } from '../../app/store';
import { showAlert } from '../../platform/dialogs/dialog';
import { getFullProfile } from '../../profile/profileActions';
import { authApi } from '../authApi';
import {
  SET_PASSWORD_FOR_INVITE,
  SIGN_IN_ACTIVATED_INVITE,
  UPDATE_INVITE_POLICY,
} from '../authState';
import { setEventInstallContext } from '../gateActions';
import { acceptLatestPolicy } from '../settingsActions';
import { loginFailure } from './loginFailure';
import { keepToken, processLoginData } from './signInActions';

type InviteLogin = { email: string; password: string; token: string; eventId: string };

/** For who has an account already. Ends with the installation of the event. */
export const signInActivatedInvite =
  (login: InviteLogin): AppThunk<Promise<void>> =>
  async (dispatch) => {
    dispatch(SIGN_IN_ACTIVATED_INVITE.REQUEST());
    try {
      const answer = await authApi.signInActivatedInvite(login);
      NavigationService.pop();
      await dispatch(processLoginData(answer, { skipsPolicy: true }));
      dispatch(SIGN_IN_ACTIVATED_INVITE.SUCCESS());
      const id = answer.eventContextId || login.eventId;
      await dispatch(setEventInstallContext({ id, installImmediately: true }));
    } catch (error) {
      showAlert(loginFailure(error));
      dispatch(SIGN_IN_ACTIVATED_INVITE.FAILURE({ error: '' }));
    }
  };

/** For who gets an account with the invite. Ends with the installation of the event. */
export const setPasswordForInvite =
  (account: InviteLogin & { firstName: string; lastName: string }): AppThunk<Promise<void>> =>
  async (dispatch) => {
    dispatch(SET_PASSWORD_FOR_INVITE.REQUEST());
    try {
      const data = await keepToken(await authApi.activateInviteAccount(account));
      PushService.addUserTag(data.id!);
      PushService.addMemberTag();
      const version = await acceptLatestPolicy(data.acceptedPolicyVersion);
      NavigationService.pop();
      dispatch(SET_PASSWORD_FOR_INVITE.SUCCESS({ data }));
      dispatch(UPDATE_INVITE_POLICY.SUCCESS({ version }));
      const id = account.eventId;
      await dispatch(setEventInstallContext({ id, installImmediately: true }));
      await dispatch(getFullProfile());
    } catch (error) {
      showAlert(loginFailure(error));
      dispatch(SET_PASSWORD_FOR_INVITE.FAILURE({ error: '' }));
    }
  };
