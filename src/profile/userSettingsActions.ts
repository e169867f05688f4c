import { AUTH_CONFIRMATION_CONTEXT, AUTH_CONTEXT } from '../app/authSteps';
import { HttpError } from '../app/requests/httpClient';
import { runRequest } from '../app/requests/runRequest';
import { failureTeller } from '../app/requests/tellFailure';
import { screenInFront, type OpenScreen } from '../app/screenInFront';
import { getCurrentEvent, getSocietyEventData } from '../app/selectors';
import { canChooseTimezone, getShowsDeviceTime } from '../app/dates/timezoneState';
import type { AppState, AppThunk } from '../app/store';
import {
  chatsDeclined,
  getEventUi,
  hasDeclinedChats,
  timezoneSettingsReceived,
} from '../app/uiState';
import { getIsAuthenticated, getLoggedUserId } from '../auth/authState';
import { openNextAuthStep } from '../links/openAuthStep';
import { userSettingsApi } from './userSettingsApi';
import {
  GET_USER_SETTINGS,
  getIsProfileVisible,
  isVisibilityDecided,
  UPDATE_USER_SETTINGS,
  type ChatAvailability,
} from './userSettingsState';

type Changes = {
  chatAvailable?: boolean;
  /** null: not decided yet. */
  profileVisible?: boolean | null;
  eventId?: string;
  eventName?: string;
};

/** The steps after a sign-in ask for one consent after the other. */
function openNextStep(signIn: OpenScreen, context: string | undefined, isChatDecided: boolean) {
  // The member may have gone back to another question while this answer was saved.
  if (!context || !signIn.isUnchanged()) return;
  const { ALLOW_VISIBILITY_IN_ATTENDEE_LIST, ALLOW_CHATS_AND_APPOINTMENTS } = AUTH_CONTEXT;
  if (context === ALLOW_VISIBILITY_IN_ATTENDEE_LIST && !isChatDecided) {
    openNextAuthStep(signIn, ALLOW_CHATS_AND_APPOINTMENTS);
  } else if (
    context === ALLOW_VISIBILITY_IN_ATTENDEE_LIST ||
    context === ALLOW_CHATS_AND_APPOINTMENTS
  ) {
    const type = AUTH_CONFIRMATION_CONTEXT.ALL_SET;
    openNextAuthStep(signIn, AUTH_CONTEXT.AUTH_CONFIRMATION, { type });
  }
}

const isMissing = (error: unknown) => error instanceof HttpError && error.response?.status === 400;

/** The society's come to be with the first save. */
const UNDECIDED = { available: false, visible: null, useLocalTimezone: false };

/** Goes up when a member's answer is about to be saved, and again after that. */
let answers = 0;

/** Answers a test whether no answer has come since: what was read before it is out of date. */
function rememberAnswers(): () => boolean {
  const before = answers;
  return () => answers === before;
}

/** Without an event: the society's settings. */
export const loadUserSettings =
  (eventId = ''): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const load = async () => ({ ...(await userSettingsApi.getUserSettings({ eventId })), eventId });
    const createFirst = async () => {
      const { chatAvailable: available } = getState().userSettings;
      const useLocalTimezone = getShowsDeviceTime(getState(), eventId);
      const eventTitle = getCurrentEvent(getState()).name;
      const data = { available, visible: null, useLocalTimezone, eventId, eventTitle };
      await userSettingsApi.updateUserSettings({ data });
      return load();
    };
    const loadNewest = async (): Promise<ChatAvailability> => {
      const isNewest = rememberAnswers();
      const known = await load().catch((error) => {
        if (!isMissing(error)) throw error;
        return eventId && isNewest() ? createFirst() : { ...UNDECIDED, eventId };
      });
      return isNewest() ? known : loadNewest();
    };
    return dispatch(runRequest(GET_USER_SETTINGS, loadNewest, { report: true }));
  };

type Values = Pick<ChatAvailability, 'available' | 'visible' | 'useLocalTimezone'>;

async function loadValues(eventId: string, first: Values = UNDECIDED): Promise<Values> {
  try {
    return await userSettingsApi.getUserSettings({ eventId });
  } catch (error) {
    if (!isMissing(error)) throw error;
    return first;
  }
}

/** What this device knows of an event's settings: another event's must not be saved as theirs. */
function knownValues(state: AppState, eventId: string): Values {
  const { eventId: known, chatAvailable } = state.userSettings;
  if (known !== eventId) return UNDECIDED;
  const useLocalTimezone = getShowsDeviceTime(state, eventId);
  const visible = isVisibilityDecided(state, eventId) ? getIsProfileVisible(state) : null;
  return { available: chatAvailable, visible, useLocalTimezone };
}

/** From the backend: who has hidden on another device must not come into sight again from here. */
async function readValues(state: AppState, eventId: string): Promise<Values> {
  const known = knownValues(state, eventId);
  const values = await loadValues(eventId, known);
  return { ...values, visible: values.visible ?? known.visible };
}

type Saved = Values & { eventId: string; eventTitle?: string };

/** A choice of time zone that the backend doesn't know goes along with whatever is saved. */
async function save(values: Saved, state: AppState, hideAlert = false) {
  const { isTimezoneUnsent, useLocalTimezone } = getEventUi(state, values.eventId);
  const isLocal = isTimezoneUnsent ? useLocalTimezone : values.useLocalTimezone;
  const { available, visible, eventId, eventTitle } = values;
  const data = { available, visible, useLocalTimezone: !!isLocal, eventId, eventTitle };
  const answer = await userSettingsApi.updateUserSettings({ data, hideAlert });
  return { ...answer, eventId };
}

/** Saves the event's values with the changes laid over them. Says so when it can't, and answers it. */
export const updateUserSettings =
  (changes: Changes, context?: string): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const tellFailure = failureTeller();
    const screen = screenInFront();
    const event = getCurrentEvent(getState());
    const { eventId = event.id, eventName: eventTitle = event.name } = changes;
    const member = getLoggedUserId(getState());
    let isChatDecided = hasDeclinedChats(getState(), eventId, member);
    const saveChanges = async () => {
      const known = await readValues(getState(), eventId);
      isChatDecided ||= known.available;
      const available = changes.chatAvailable ?? known.available;
      const visible = changes.profileVisible === undefined ? known.visible : changes.profileVisible;
      return save({ ...known, available, visible, eventId, eventTitle }, getState());
    };
    answers += 1;
    const saved = await dispatch(runRequest(UPDATE_USER_SETTINGS, saveChanges));
    answers += 1;
    if (saved && member && changes.chatAvailable === false)
      dispatch(chatsDeclined({ eventId, member }));
    if (!saved) void tellFailure();
    else openNextStep(screen, context, isChatDecided);
    return !!saved;
  };

/**
 * Brings an event's time zone and the backend's together: what was chosen here and hasn't been there
 * goes there, else the backend's holds. What fails is tried again with the next sync.
 */
export const syncTimezoneChoice =
  (eventId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isUnsent = () => !!getEventUi(getState(), eventId).isTimezoneUnsent;
    if (!getIsAuthenticated(getState())) return;
    if (!isUnsent() && !canChooseTimezone(getState(), eventId)) return;
    const member = getLoggedUserId(getState());
    const isNewest = rememberAnswers();
    const isWanted = () => getLoggedUserId(getState()) === member && isNewest();
    try {
      const known = await loadValues(eventId);
      if (!isWanted()) return;
      const eventTitle = getSocietyEventData(getState(), eventId)?.name ?? '';
      const { useLocalTimezone } = isUnsent()
        ? await save({ ...known, eventId, eventTitle }, getState(), true)
        : known;
      if (!isWanted()) return;
      dispatch(timezoneSettingsReceived({ eventId, useLocalTimezone: !!useLocalTimezone }));
    } catch {
      // The request path has reported it.
    }
  };
