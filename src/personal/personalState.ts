import { createAction, createReducer } from '@reduxjs/toolkit';
import { createRequestActions } from '../app/requests/requestActions';

export const SYNC_EVERYTHING = createRequestActions<void, { silentMode: boolean }, void>(
  'SYNC_EVERYTHING',
);

/** A sync has changed what the device holds: lists and counts read it again. */
export const personalDataReceived = createAction('PERSONAL_DATA_RECEIVED');

export type PersonalState = {
  /** Of a sync that a screen waits for; `error` says why the last one failed. */
  syncRequest: { loading: boolean; error: string };
  /** Goes up with every change that a sync has brought. */
  received: number;
};

export type WithPersonal = { personal: PersonalState };

const initialState: PersonalState = { syncRequest: { loading: false, error: '' }, received: 0 };

export const personalReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(SYNC_EVERYTHING.REQUEST, (state, { payload }) => {
      if (!payload.silentMode) state.syncRequest = { loading: true, error: '' };
    })
    .addCase(SYNC_EVERYTHING.SUCCESS, (state) => {
      state.syncRequest = initialState.syncRequest;
    })
    .addCase(SYNC_EVERYTHING.FAILURE, (state, { payload }) => {
      state.syncRequest = { loading: false, error: payload.error };
    })
    .addCase(personalDataReceived, (state) => {
      state.received += 1;
    });
});

export const getSync = ({ personal }: WithPersonal) => personal.syncRequest;

export const getReceived = ({ personal }: WithPersonal) => personal.received;
