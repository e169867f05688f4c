import { createReducer } from '@reduxjs/toolkit';

import { UNINSTALL_EVENT } from './eventConfigurationState';

/** Ids of the events that are leaving the device. What a member saved there is sent first. */
export type RemovalsState = readonly string[];

export type WithRemovals = { removals: RemovalsState };

const initialState: RemovalsState = [];

const without = (state: RemovalsState, { payload }: { payload: { eventId: string } }) =>
  state.filter((id) => id !== payload.eventId);

export const removalsReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(UNINSTALL_EVENT.REQUEST, (state, { payload }) => [...state, payload.eventId])
    .addCase(UNINSTALL_EVENT.SUCCESS, without)
    .addCase(UNINSTALL_EVENT.FAILURE, without);
});

export const isBeingRemoved = ({ removals }: WithRemovals, eventId?: string | null) =>
  removals.includes(eventId ?? '');
