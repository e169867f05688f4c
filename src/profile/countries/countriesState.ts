/*
 * Tracks the request for the countries in the store, together with the version of the list that
 * the device holds. The list itself stays out of this state, so a change of version is what the
 * store shows of a new list.
 */
import { createReducer } from '@reduxjs/toolkit';
import { createRequestActions } from '../../app/requests/requestActions';

export type CountryRecord = {
  id: number;
  name: string;
  localName: string;
  locale?: string;
  alpha2code?: string;
  joinedAltSpellings?: string | null;
};

export type CountriesState = {
  /** Of the list on the device; null without one. Kept beside it. */
  version: number | string | null;
  loading: boolean;
  error: unknown;
};

export const GET_COUNTRIES =
  createRequestActions<Partial<Pick<CountriesState, 'version'>>>('GET_COUNTRIES');

const initialState: CountriesState = { version: null, loading: false, error: '' };

export const countriesReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(GET_COUNTRIES.REQUEST, (state) => {
      Object.assign(state, { loading: true, error: null });
    })
    .addCase(GET_COUNTRIES.SUCCESS, (state, { payload }) => {
      // The payload is merged, so what it leaves out stays: with version 7 known, {} keeps 7 and {
      // version: 8 } makes it 8.
      Object.assign(state, payload, { loading: false });
    })
    .addCase(GET_COUNTRIES.FAILURE, (state, { payload }) => {
      // The version is left alone, so the next comparison starts from the same one as before.
      Object.assign(state, { loading: false, error: payload.error });
    });
});
