import { createReducer } from '@reduxjs/toolkit';
import { createRequestActions } from '../app/requests/requestActions';

export const SYNC_EVERYTHING = createRequestActions<void, { silentMode: boolean }>(
  'SYNC_EVERYTHING',
);

/** Of a sync that a screen waits for; `error` is the value with which the last one failed. */
export type PersonalState = { syncRequest: { loading: boolean; error: unknown } };

export type WithPersonal = { personal: PersonalState };

const initialState: PersonalState = { syncRequest: { loading: false, error: '' } };

export const personalReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(SYNC_EVERYTHING.REQUEST, (state, { payload }) => {
      if (!payload.silentMode) state.syncRequest = { loading: true, error: '' };
    })
    .addCase(SYNC_EVERYTHING.SUCCESS, () => initialState)
    .addCase(SYNC_EVERYTHING.FAILURE, (state, { payload }) => {
      state.syncRequest = { loading: false, error: payload.error };
    });
});

export const getSync = ({ personal }: WithPersonal) => personal.syncRequest;
