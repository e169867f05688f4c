import { ErrorService } from '../app/ErrorService';
import { sendRequest } from '../app/requests/httpClient';
import { NavigationService } from '../app/NavigationService';
import { CONFIGURATOR_URL } from '../app/build/properties';
import type { AppThunk } from '../app/store';
import { openAuthStep } from './attendeeCheck';
import { authApi } from './authApi';
import { actionTypes, getEventInstallContextId, type UserData } from './authState';
import { messageOf } from './failureMessage';
import { setEventInstallContext } from './gateActions';

/** How members of this society sign in. */
export const getAuthSettings = (): AppThunk<Promise<void>> => async (dispatch) => {
  const { REQUEST, SUCCESS, FAILURE } = actionTypes.GET_AUTH_SETTINGS;
  dispatch({ type: REQUEST });
  try {
    // The path is fixed: this server knows its society.
    const { data: answer } = await sendRequest({ url: `${CONFIGURATOR_URL}/api/events/societyId` });
    if (typeof answer !== 'object') throw new Error('The login settings are not a record.');
    const { loginSettings, signInBackgroundImageUrl, termsUrl } = answer as Record<string, object>;
    const data = { ...loginSettings, signInBackgroundImageUrl, termsUrl };
    dispatch({ type: SUCCESS, payload: { data } });
  } catch (error) {
    ErrorService.handleApiError({ error });
    dispatch({ type: FAILURE, payload: { error: messageOf(error) } });
  }
};

/** `eventId` "": the society's settings. */
export const getProfileSettings =
  (eventId: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { REQUEST, SUCCESS, FAILURE } = actionTypes.GET_PROFILE_SETTINGS;
    dispatch({ type: REQUEST });
    try {
      dispatch({ type: SUCCESS, payload: { data: await authApi.getProfileSettings(eventId) } });
    } catch (error) {
      dispatch({ type: FAILURE, payload: { error: messageOf(error) } });
    }
  };

type NextStep = { route?: string; type?: string };

const goOn =
  ({ route, type }: NextStep): AppThunk =>
  (dispatch, getState) => {
    if (!route) return;
    if (getEventInstallContextId(getState())) {
      NavigationService.pop();
      void dispatch(setEventInstallContext({ installImmediately: true }));
    } else openAuthStep(route, type);
  };

/** Asks a user who accepted an older privacy policy to read the new one, before going on. */
export const verifyPolicyVersion =
  (user?: Partial<UserData>, context = '', nextStep: NextStep = {}): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { REQUEST, SUCCESS, FAILURE } = actionTypes.GET_LATEST_POLICY;
    dispatch({ type: REQUEST });
    try {
      const policy = await authApi.getLatestPolicy();
      dispatch({ type: SUCCESS, payload: { data: policy } });
      const { userData, tempUserData } = getState().auth;
      const { email, acceptedPolicyVersion } = user ?? (userData.email ? userData : tempUserData);
      if (email && acceptedPolicyVersion && acceptedPolicyVersion < (policy.version ?? 1)) {
        const data = { newVersionModalVisible: true, context };
        dispatch({ type: actionTypes.UPDATE_TERMS, payload: { data } });
      } else dispatch(goOn(nextStep));
    } catch (error) {
      dispatch({ type: FAILURE, payload: { error: messageOf(error) } });
    }
  };
