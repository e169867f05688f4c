import { AUTH_CONFIRMATION_CONTEXT, AUTH_CONTEXT } from '../auth/authSteps';
import { HttpError } from '../app/requests/httpClient';
import { runRequest } from '../app/requests/runRequest';
import { getCurrentEvent } from '../app/selectors';
import type { AppThunk } from '../app/store';
import { openAuthStep } from '../auth/attendeeCheck';
import { userSettingsApi } from './userSettingsApi';
import {
  GET_USER_SETTINGS,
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
    openAuthStep(AUTH_CONTEXT.AUTH_CONFIRMATION, { type: AUTH_CONFIRMATION_CONTEXT.ALL_SET });
  }
}

/** Saves the stored values with the changes laid over them. */
export const updateUserSettings =
  (changes: Changes, context?: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const stored = getState().userSettings;
    const event = getCurrentEvent(getState());
    const wanted = { ...stored, eventId: event.id, eventName: event.name, ...changes };
    const data: ChatAvailability = {
      available: wanted.chatAvailable,
      visible: wanted.profileVisible,
      useLocalTimezone: wanted.useLocalTimezone,
      eventId: wanted.eventId,
      eventTitle: wanted.eventName,
    };
    const save = () => userSettingsApi.updateUserSettings({ data });
    const saved = await dispatch(runRequest(UPDATE_USER_SETTINGS, save));
    if (saved) openNextStep(context, stored.chatAvailable);
  };

const isMissing = (error: unknown) => error instanceof HttpError && error.response?.status === 400;

/** Without an event: the society's settings. */
export const getUserSettings =
  (eventId?: string): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const load = () => userSettingsApi.getUserSettings({ eventId });
    const createFirst = async () => {
      const { chatAvailable } = getState().userSettings;
      const eventName = getCurrentEvent(getState()).name;
      await dispatch(
        updateUserSettings({ chatAvailable, profileVisible: null, eventId, eventName }),
      );
      return load();
    };
    const loadOrCreate = () =>
      load().catch((error) => {
        if (!eventId || !isMissing(error)) throw error;
        return createFirst();
      });
    return dispatch(runRequest(GET_USER_SETTINGS, loadOrCreate, { report: true }));
  };
