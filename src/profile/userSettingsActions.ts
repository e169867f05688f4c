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
  type UserSettingsState,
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

const isMissing = (error: unknown) => error instanceof HttpError && error.response?.status === 400;

/** Without an event: the society's settings. */
export const getUserSettings =
  (eventId = ''): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const load = async () => ({ ...(await userSettingsApi.getUserSettings({ eventId })), eventId });
    const createFirst = async () => {
      const { chatAvailable: available, useLocalTimezone } = getState().userSettings;
      const eventTitle = getCurrentEvent(getState()).name;
      const data = { available, visible: null, useLocalTimezone, eventId, eventTitle };
      await userSettingsApi.updateUserSettings({ data });
      return load();
    };
    const loadOrCreate = () =>
      load().catch((error) => {
        if (!eventId || !isMissing(error)) throw error;
        return createFirst();
      });
    return dispatch(runRequest(GET_USER_SETTINGS, loadOrCreate, { report: true }));
  };

/** What one event's settings say must not be saved as another's. */
const readValues =
  (eventId: string): AppThunk<Promise<UserSettingsState | undefined>> =>
  async (dispatch, getState) => {
    const isLoaded = () => getState().userSettings.eventId === eventId;
    if (!isLoaded()) await dispatch(getUserSettings(eventId));
    return isLoaded() ? getState().userSettings : undefined;
  };

/** Saves the event's values with the changes laid over them. */
export const updateUserSettings =
  (changes: Changes, context?: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const event = getCurrentEvent(getState());
    const eventId = changes.eventId ?? event.id;
    const stored = await dispatch(readValues(eventId));
    if (!stored) return;
    const wanted = { ...stored, eventName: event.name, ...changes };
    const data: ChatAvailability = {
      available: wanted.chatAvailable,
      visible: wanted.profileVisible,
      useLocalTimezone: wanted.useLocalTimezone,
      eventId,
      eventTitle: wanted.eventName,
    };
    const save = async () => ({ ...(await userSettingsApi.updateUserSettings({ data })), eventId });
    const saved = await dispatch(runRequest(UPDATE_USER_SETTINGS, save));
    if (saved) openNextStep(context, stored.chatAvailable);
  };
