/*
 * Keeps the user's settings for one event at a time, as the backend last reported them, along with
 * the progress and error of the read and of the update. A successful answer to either request
 * passes through the same helper, so both leave the state in the same shape. The plain values are
 * replaced when an answer for another event arrives, while the two records by event id keep what
 * they know of earlier events. That is why the selectors that take an event id compare it before
 * they rely on the plain values.
 */
import { createAction, createReducer, createSelector } from '@reduxjs/toolkit';
import { createRequestActions } from '../app/requests/requestActions';
import type { CurrentEvent } from '../content/eventConfigurationState';

/** The backend's record of one user and one event. */
export type ChatAvailability = {
  available: boolean;
  /** null: not decided yet. */
  visible: boolean | null;
  useLocalTimezone?: boolean;
  eventId?: string;
  eventTitle?: string;
};

export type UserSettingsState = {
  /** Whose values these are; "" for the society's. */
  eventId?: string;
  chatAvailable: boolean;
  profileVisible: boolean;
  visitedSettingsPage: Record<string, boolean>;
  /** By event: the member has said whether others find them there. */
  decidedVisibility: Record<string, boolean>;
  getLoading: boolean;
  getError: unknown;
  updateLoading: boolean;
  updateError: unknown;
};

export type WithUserSettings = { userSettings: UserSettingsState };

export const GET_USER_SETTINGS = createRequestActions<ChatAvailability>('GET_USER_SETTINGS');
export const UPDATE_USER_SETTINGS = createRequestActions<ChatAvailability>('UPDATE_USER_SETTINGS');
export const setVisitedSettingsPage = createAction(
  'SET_VISITED_SETTINGS_PAGE',
  (eventId: string, visited: boolean) => ({ payload: { eventId, visited } }),
);

const initialState: UserSettingsState = {
  chatAvailable: false,
  profileVisible: false,
  visitedSettingsPage: {},
  decidedVisibility: {},
  getLoading: false,
  getError: '',
  updateLoading: false,
  updateError: '',
};

export const setVisibilityDecided = createAction<{ eventId: string }>('SET_VISIBILITY_DECIDED');

/**
 * Shared by both SUCCESS cases. It changes the Immer draft in place, so it returns nothing and may
 * only be called from within a reducer.
 */
const keepValues = (
  state: UserSettingsState,
  { eventId = '', available, visible }: ChatAvailability,
) => {
  // A `visible` of null is stored as false, so `profileVisible` alone cannot tell a refusal from a
  // missing decision.
  Object.assign(state, { eventId, chatAvailable: available, profileVisible: visible === true });
  // Null adds no mark but takes none away either: after true and then null, the profile counts as
  // hidden and the event as decided.
  if (typeof visible === 'boolean') state.decidedVisibility[eventId] = true;
};

export const userSettingsReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(GET_USER_SETTINGS.REQUEST, (state) => {
      Object.assign(state, { getLoading: true, getError: null });
    })
    .addCase(GET_USER_SETTINGS.SUCCESS, (state, { payload }) => {
      keepValues(state, payload);
      state.getLoading = false;
    })
    .addCase(GET_USER_SETTINGS.FAILURE, (state, { payload }) => {
      // The values of the last successful answer stay in place beside the error.
      Object.assign(state, { getLoading: false, getError: payload.error });
    })
    .addCase(UPDATE_USER_SETTINGS.REQUEST, (state) => {
      Object.assign(state, { updateLoading: true, updateError: null });
    })
    .addCase(UPDATE_USER_SETTINGS.SUCCESS, (state, { payload }) => {
      keepValues(state, payload);
      state.updateLoading = false;
    })
    .addCase(UPDATE_USER_SETTINGS.FAILURE, (state, { payload }) => {
      Object.assign(state, { updateLoading: false, updateError: payload.error });
    })
    .addCase(setVisibilityDecided, (state, { payload }) => {
      // Marks the event without any request; `profileVisible` keeps its value.
      state.decidedVisibility[payload.eventId] = true;
    })
    .addCase(setVisitedSettingsPage, (state, { payload }) => {
      state.visitedSettingsPage[payload.eventId] = payload.visited;
    });
});

/** What is under way when the app is closed has ended when it starts. */
export const withoutRequests = (state: UserSettingsState): UserSettingsState => ({
  ...state,
  // Older releases kept none.
  decidedVisibility: state.decidedVisibility ?? {},
  getLoading: false,
  updateLoading: false,
});

type WithOpenEvent = { eventConfiguration: { currentEvent: CurrentEvent } };

export const getUserSettings = (state: WithUserSettings) => state.userSettings;
export const getIsProfileVisible = (state: WithUserSettings) => state.userSettings.profileVisible;
/**
 * The second half covers a visible profile whose event has no mark, as in a stored state that got
 * its empty record from `withoutRequests`.
 */
export const isVisibilityDecided = ({ userSettings }: WithUserSettings, eventId: string) =>
  !!userSettings.decidedVisibility[eventId] ||
  (userSettings.eventId === eventId && userSettings.profileVisible);
/**
 * False as well while the values belong to another event, even if the chat is available there.
 */
export const isChatAccepted = ({ userSettings }: WithUserSettings, eventId: string) =>
  userSettings.eventId === eventId && userSettings.chatAvailable;
/**
 * Undefined, not false, for an event that has no entry yet.
 */
export const getVisitedSettings = createSelector(
  (state: WithOpenEvent) => state.eventConfiguration.currentEvent,
  (state: WithUserSettings) => state.userSettings,
  (event, { visitedSettingsPage }) => visitedSettingsPage[event.id],
);
