import { createAction, createReducer, isAnyOf } from '@reduxjs/toolkit';

import {
  GET_USER_SETTINGS,
  UPDATE_USER_SETTINGS,
  type ChatAvailability,
} from '../profile/userSettingsState';
import type { AppThunk } from './store';

/** What the user chose for one event. */
export type EventUi = {
  dailyProgramViewType?: number;
  displayTimezoneDialog?: number;
  useLocalTimezone?: boolean;
  /** The backend has not heard of this choice of time zone yet. */
  isTimezoneUnsent?: boolean;
  /** Members who want no chats there: the backend can't tell them from those who were never asked. */
  chatsDeclinedBy?: number[];
};

/** Beside the snackbar's text: one member per event id. */
export type UiState = { snackbarMessage: string | null; [eventId: string]: unknown };
export type WithUi = { ui: UiState };

/** How the programme shows its sessions. */
export const VIEW_TYPE = { LIST: 0, TABLE: 1 } as const;

type ForEvent<Change> = { eventId: string } & Change;

export const setDailyProgramViewType = createAction<ForEvent<{ viewType: number }>>(
  'SET_DAILY_PROGRAM_VIEW_TYPE',
);
export const toggleTimezoneDialog =
  createAction<ForEvent<{ displayTimezoneDialog: number }>>('TOGGLE_TIMEZONE_DIALOG');
/** What the member chose on this device. */
export const storeTimezoneSettings =
  createAction<ForEvent<{ useLocalTimezone: boolean }>>('SET_TIMEZONE_SETTINGS');
/** What the backend holds. */
export const timezoneSettingsReceived = createAction<ForEvent<{ useLocalTimezone: boolean }>>(
  'TIMEZONE_SETTINGS_RECEIVED',
);
export const chatsDeclined = createAction<ForEvent<{ member: number }>>('CHATS_DECLINED');
/** The member who made the choices has gone; the backend has them. */
export const timezonesForgotten = createAction('TIMEZONES_FORGOTTEN');
export const setSnackbarMessage = createAction('SHOW_SNACKBAR', (message: string | null) => ({
  payload: { message },
}));

/** Keeps the chosen programme view for the open event. */
export const setViewType =
  (viewType: number): AppThunk =>
  (dispatch, getState) => {
    const eventId = getState().eventConfiguration.currentEvent.id;
    dispatch(setDailyProgramViewType({ viewType, eventId }));
  };

export const getEventUi = (state: WithUi, eventId: string): EventUi =>
  (state.ui[eventId] as EventUi | undefined) ?? {};

export const hasDeclinedChats = (state: WithUi, eventId: string, member?: number) =>
  !!member && !!getEventUi(state, eventId).chatsDeclinedBy?.includes(member);

/** Choices of time zone that only this device knows, by event. */
export const getUnsentTimezones = ({ ui }: WithUi): Record<string, boolean> =>
  Object.fromEntries(
    Object.keys(ui).flatMap((eventId) => {
      const { isTimezoneUnsent, useLocalTimezone } = getEventUi({ ui }, eventId);
      return isTimezoneUnsent ? [[eventId, !!useLocalTimezone]] : [];
    }),
  );

export const getSnackbarMessage = (state: WithUi) => state.ui.snackbarMessage;

const change = (state: UiState, eventId: string, changes: EventUi) => {
  state[eventId] = { ...(state[eventId] as EventUi | undefined), ...changes };
};

const NO_TIMEZONE: EventUi = { useLocalTimezone: undefined, isTimezoneUnsent: false };

function receiveTimezone(state: UiState, { eventId, useLocalTimezone }: Partial<ChatAvailability>) {
  if (!eventId) return;
  const known = getEventUi({ ui: state }, eventId);
  // It answers what was known before the last choice.
  if (known.isTimezoneUnsent && known.useLocalTimezone !== !!useLocalTimezone) return;
  change(state, eventId, { useLocalTimezone: !!useLocalTimezone, isTimezoneUnsent: false });
}

const initialState: UiState = { snackbarMessage: null };

/** What was said stays with the moment: only the choices go to the device. */
export const withoutMessage = (state: UiState): UiState => ({ ...state, snackbarMessage: null });

export const uiReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(setDailyProgramViewType, (state, { payload }) =>
      change(state, payload.eventId, { dailyProgramViewType: payload.viewType }),
    )
    .addCase(toggleTimezoneDialog, (state, { payload }) =>
      change(state, payload.eventId, { displayTimezoneDialog: payload.displayTimezoneDialog }),
    )
    .addCase(storeTimezoneSettings, (state, { payload }) =>
      change(state, payload.eventId, {
        useLocalTimezone: payload.useLocalTimezone,
        isTimezoneUnsent: true,
      }),
    )
    .addCase(timezoneSettingsReceived, (state, { payload }) => receiveTimezone(state, payload))
    .addCase(timezonesForgotten, (state) => {
      for (const eventId of Object.keys(state))
        if (eventId !== 'snackbarMessage') change(state, eventId, NO_TIMEZONE);
    })
    .addCase(chatsDeclined, (state, { payload: { eventId, member } }) => {
      const { chatsDeclinedBy = [] } = getEventUi({ ui: state }, eventId);
      change(state, eventId, { chatsDeclinedBy: [...new Set([...chatsDeclinedBy, member])] });
    })
    .addCase(setSnackbarMessage, (state, { payload }) => {
      state.snackbarMessage = payload.message;
    })
    .addMatcher(
      isAnyOf(GET_USER_SETTINGS.SUCCESS, UPDATE_USER_SETTINGS.SUCCESS),
      (state, { payload }) => receiveTimezone(state, payload),
    );
});
