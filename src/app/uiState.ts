import { createAction, createReducer } from '@reduxjs/toolkit';

import type { AppThunk } from './store';

/** What the user chose for one event. */
export type EventUi = {
  dailyProgramViewType?: number;
  displayTimezoneDialog?: number;
  useLocalTimezone?: boolean;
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
export const storeTimezoneSettings =
  createAction<ForEvent<{ useLocalTimezone: boolean }>>('SET_TIMEZONE_SETTINGS');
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

export const getSnackbarMessage = (state: WithUi) => state.ui.snackbarMessage;

const change = (state: UiState, eventId: string, changes: EventUi) => {
  state[eventId] = { ...(state[eventId] as EventUi | undefined), ...changes };
};

const initialState: UiState = { snackbarMessage: null };

export const uiReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(setDailyProgramViewType, (state, { payload }) =>
      change(state, payload.eventId, { dailyProgramViewType: payload.viewType }),
    )
    .addCase(toggleTimezoneDialog, (state, { payload }) =>
      change(state, payload.eventId, { displayTimezoneDialog: payload.displayTimezoneDialog }),
    )
    .addCase(storeTimezoneSettings, (state, { payload }) =>
      change(state, payload.eventId, { useLocalTimezone: payload.useLocalTimezone }),
    )
    .addCase(setSnackbarMessage, (state, { payload }) => {
      state.snackbarMessage = payload.message;
    });
});
