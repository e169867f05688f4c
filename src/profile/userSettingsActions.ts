import { AUTH_CONFIRMATION_CONTEXT, AUTH_CONTEXT } from '../app/constants';
import { ErrorService } from '../app/ErrorService';
import { HttpError } from '../app/requests/httpClient';
import { getCurrentEvent } from '../app/selectors';
import type { AppThunk } from '../app/store';
import { openAuthStep } from '../auth/attendeeCheck';
import { messageOf } from '../auth/failureMessage';
import { userSettingsApi } from './userSettingsApi';
import {
  GET_USER_SETTINGS,
  SET_VISITED_SETTINGS_PAGE,
  UPDATE_USER_SETTINGS,
  type ChatAvailability,
} from './userSettingsState';

type Changes = {
  chatAvailable?: boolean;
  /** null: not decided yet. */
  profileVisible?: boolean | null;
  useLocalTimezone?: boolean;
  eventId?: string;
  eventName?: string;
};

/** The steps after a sign-in ask for one consent after the other. */
function openNextStep(context: string | undefined, chatAvailable: boolean) {
  const { ALLOW_VISIBILITY_IN_ATTENDEE_LIST, ALLOW_CHATS_AND_APPOINTMENTS } = AUTH_CONTEXT;
  if (context === ALLOW_VISIBILITY_IN_ATTENDEE_LIST && !chatAvailable) {
    openAuthStep(ALLOW_CHATS_AND_APPOINTMENTS);
  } else if (
    context === ALLOW_VISIBILITY_IN_ATTENDEE_LIST ||
    context === ALLOW_CHATS_AND_APPOINTMENTS
  ) {
    openAuthStep(AUTH_CONTEXT.AUTH_CONFIRMATION, AUTH_CONFIRMATION_CONTEXT.ALL_SET);
  }
}

/** Saves the stored values with the changes laid over them. */
export const updateUserSettings =
  (changes: Changes, context?: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const stored = getState().userSettings;
    const event = getCurrentEvent(getState());
    dispatch({ type: UPDATE_USER_SETTINGS.REQUEST });
    const wanted = { ...stored, eventId: event.id, eventName: event.name, ...changes };
    const data: ChatAvailability = {
      available: wanted.chatAvailable,
      visible: wanted.profileVisible,
      useLocalTimezone: wanted.useLocalTimezone,
      eventId: wanted.eventId,
      eventTitle: wanted.eventName,
    };
    try {
      const payload = await userSettingsApi.updateUserSettings({ data });
      dispatch({ type: UPDATE_USER_SETTINGS.SUCCESS, payload });
      openNextStep(context, stored.chatAvailable);
    } catch (error) {
      dispatch({ type: UPDATE_USER_SETTINGS.FAILURE, payload: { error: messageOf(error) } });
    }
  };

const isMissing = (error: unknown) => error instanceof HttpError && error.response?.status === 400;

/** Without an event: the society's settings. */
export const getUserSettings =
  (eventId?: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const load = async () => {
      dispatch({ type: GET_USER_SETTINGS.REQUEST });
      const payload = await userSettingsApi.getUserSettings({ eventId });
      dispatch({ type: GET_USER_SETTINGS.SUCCESS, payload });
    };
    const createFirst = async () => {
      const { chatAvailable } = getState().userSettings;
      const eventName = getCurrentEvent(getState()).name;
      await dispatch(
        updateUserSettings({ chatAvailable, profileVisible: null, eventId, eventName }),
      );
      await load();
    };
    try {
      await load().catch((error) => {
        if (!eventId || !isMissing(error)) throw error;
        return createFirst();
      });
    } catch (error) {
      ErrorService.handleApiError({ error });
      dispatch({ type: GET_USER_SETTINGS.FAILURE, payload: { error: messageOf(error) } });
    }
  };

export const setVisitedSettingsPage = (eventId: string, visited: boolean) => ({
  type: SET_VISITED_SETTINGS_PAGE,
  payload: { eventId, visited },
});
