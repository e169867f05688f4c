import { AUTH_CONFIRMATION_CONTEXT, AUTH_CONTEXT } from '../app/authSteps';
import { HttpError } from '../app/requests/httpClient';
import { runRequest } from '../app/requests/runRequest';
import { tellFailure } from '../app/requests/tellFailure';
import { NavigationService } from '../app/NavigationService';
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

/** Saving took its time: the member may have closed the questions, or gone back to another. */
function isStillAsked(context: string): boolean {
  const route = NavigationService.getCurrentRoute();
  return !route || route.params?.context === context;
}

/** The steps after a sign-in ask for one consent after the other. */
function openNextStep(context: string | undefined, chatAvailable: boolean) {
  if (!context || !isStillAsked(context)) return;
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

/** The society's come to be with the first save. */
const UNDECIDED = { available: false, visible: null, useLocalTimezone: false };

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
        if (!isMissing(error)) throw error;
        return eventId ? createFirst() : { ...UNDECIDED, eventId };
      });
    return dispatch(runRequest(GET_USER_SETTINGS, loadOrCreate, { report: true }));
  };

type Values = Pick<ChatAvailability, 'available' | 'visible' | 'useLocalTimezone'>;

/** What one event's settings say must not be saved as another's. */
async function readValues(known: UserSettingsState, eventId: string): Promise<Values> {
  if (known.eventId === eventId) {
    const { chatAvailable, profileVisible, useLocalTimezone } = known;
    return { available: chatAvailable, visible: profileVisible, useLocalTimezone };
  }
  try {
    return await userSettingsApi.getUserSettings({ eventId });
  } catch (error) {
    if (!isMissing(error)) throw error;
    return UNDECIDED;
  }
}

/** Saves the event's values with the changes laid over them. */
export const updateUserSettings =
  (changes: Changes, context?: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const event = getCurrentEvent(getState());
    const { eventId = event.id, eventName = event.name } = changes;
    let acceptedChats = false;
    const save = async () => {
      const { available, visible, useLocalTimezone } = await readValues(
        getState().userSettings,
        eventId,
      );
      acceptedChats = available;
      const data: ChatAvailability = {
        available: changes.chatAvailable ?? available,
        visible: changes.profileVisible === undefined ? visible : changes.profileVisible,
        useLocalTimezone: changes.useLocalTimezone ?? !!useLocalTimezone,
        eventId,
        eventTitle: eventName,
      };
      return { ...(await userSettingsApi.updateUserSettings({ data })), eventId };
    };
    const saved = await dispatch(runRequest(UPDATE_USER_SETTINGS, save));
    if (!saved) return tellFailure();
    openNextStep(context, acceptedChats);
  };
