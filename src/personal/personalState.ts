import { createAction, createReducer } from '@reduxjs/toolkit';
import { createRequestActions } from '../app/requests/requestActions';

export const SYNC_EVERYTHING = createRequestActions<void, { silentMode: boolean }, void>(
  'SYNC_EVERYTHING',
);

/** A sync has changed what the device holds: lists and counts read it again. */
export const personalDataReceived = createAction('PERSONAL_DATA_RECEIVED');

/** Something in the event may be on this device only. */
export const changedHere = createAction<{ eventId: string }>('PERSONAL_DATA_CHANGED_HERE');
export const allSent = createAction<{ eventId: string }>('PERSONAL_DATA_SENT');

export type PersonalState = {
  /** Of a sync that a screen waits for; `error` says why the last one failed. */
  syncRequest: { loading: boolean; error: string };
  /** Goes up with every change that a sync has brought. */
  received: number;
  /** Ids of events whose last changes the backend may not have. Kept on the device. */
  eventsToSync: string[];
};

export type WithPersonal = { personal: PersonalState };

const initialState: PersonalState = {
  syncRequest: { loading: false, error: '' },
  received: 0,
  eventsToSync: [],
};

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
    })
    .addCase(changedHere, ({ eventsToSync }, { payload: { eventId } }) => {
      if (!eventsToSync.includes(eventId)) eventsToSync.push(eventId);
    })
    .addCase(allSent, (state, { payload: { eventId } }) => {
      state.eventsToSync = state.eventsToSync.filter((id) => id !== eventId);
    });
});

export const getSync = ({ personal }: WithPersonal) => personal.syncRequest;

export const getEventsToSync = ({ personal }: WithPersonal) => personal.eventsToSync;

export const getReceived = ({ personal }: WithPersonal) => personal.received;
