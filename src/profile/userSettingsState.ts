import { createAction, createReducer, createSelector } from '@reduxjs/toolkit';
import { createRequestTypes } from '../app/requestTypes';
import type { CurrentEvent } from '../content/eventConfigurationState';

export const GET_USER_SETTINGS = createRequestTypes('GET_USER_SETTINGS');
export const UPDATE_USER_SETTINGS = createRequestTypes('UPDATE_USER_SETTINGS');
export const SET_VISITED_SETTINGS_PAGE = 'SET_VISITED_SETTINGS_PAGE';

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
  chatAvailable: boolean;
  profileVisible: boolean;
  useLocalTimezone: boolean;
  visitedSettingsPage: Record<string, boolean>;
  getLoading: boolean;
  getError: unknown;
  updateLoading: boolean;
  updateError: unknown;
};

export type WithUserSettings = { userSettings: UserSettingsState };

type Answer = ChatAvailability;
type Failure = { error: unknown };

const initialState: UserSettingsState = {
  chatAvailable: false,
  profileVisible: false,
  useLocalTimezone: false,
  visitedSettingsPage: {},
  getLoading: false,
  getError: '',
  updateLoading: false,
  updateError: '',
};

const valuesOf = ({ available, visible, useLocalTimezone }: ChatAvailability) => ({
  chatAvailable: available,
  profileVisible: visible === true,
  useLocalTimezone: !!useLocalTimezone,
});

export const userSettingsReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(GET_USER_SETTINGS.REQUEST, (state) => {
      Object.assign(state, { getLoading: true, getError: null });
    })
    .addCase(createAction<Answer>(GET_USER_SETTINGS.SUCCESS), (state, { payload }) => {
      Object.assign(state, valuesOf(payload), { getLoading: false });
    })
    .addCase(createAction<Failure>(GET_USER_SETTINGS.FAILURE), (state, { payload }) => {
      Object.assign(state, { getLoading: false, getError: payload.error });
    })
    .addCase(UPDATE_USER_SETTINGS.REQUEST, (state) => {
      Object.assign(state, { updateLoading: true, updateError: null });
    })
    .addCase(createAction<Answer>(UPDATE_USER_SETTINGS.SUCCESS), (state, { payload }) => {
      Object.assign(state, valuesOf(payload), { updateLoading: false });
    })
    .addCase(createAction<Failure>(UPDATE_USER_SETTINGS.FAILURE), (state, { payload }) => {
      Object.assign(state, { updateLoading: false, updateError: payload.error });
    })
    .addCase(
      createAction<{ eventId: string; visited: boolean }>(SET_VISITED_SETTINGS_PAGE),
      (state, { payload }) => {
        state.visitedSettingsPage[payload.eventId] = payload.visited;
      },
    );
});

type WithOpenEvent = { eventConfiguration: { currentEvent: CurrentEvent } };

export const getUserSettings = (state: WithUserSettings) => state.userSettings;
export const getIsProfileVisible = (state: WithUserSettings) => state.userSettings.profileVisible;
export const getVisitedSettings = createSelector(
  (state: WithOpenEvent) => state.eventConfiguration.currentEvent,
  (state: WithUserSettings) => state.userSettings,
  (event, { visitedSettingsPage }) => visitedSettingsPage[event.id],
);
