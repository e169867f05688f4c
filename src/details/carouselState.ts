/*
 * Remembers per event and page which slides the user has hidden. The thunk adds the current
 * event's id to the page name, and the reducer files the choice under both, so hiding slides in
 * one event leaves the others alone.
 */
import { createAction, createReducer } from '@reduxjs/toolkit';
import type { AppThunk } from '../app/store';
import { UNINSTALL_EVENT } from '../content/eventConfigurationState';

/** By event id and page name: the user does not want to see these slides again. */
export type CarouselState = Record<string, Record<string, { hidden: boolean }>>;

export type WithCarousel = { carousel: CarouselState };

type Visibility = { eventId: string; visibility: boolean; screenName: string };

const storeVisibility = createAction<Visibility>('SET_CAROUSEL_VISIBILITY');

/** `visibility` true hides the slides. */
export const setCarouselVisibility =
  (screenName: string, visibility: boolean): AppThunk<void> =>
  (dispatch, getState) => {
    // Read when the thunk runs, so the choice belongs to the event open at that moment.
    const eventId = getState().eventConfiguration.currentEvent.id;
    dispatch(storeVisibility({ eventId, visibility, screenName }));
  };

const initialState: CarouselState = {};

export const carouselVisibilityReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(storeVisibility, (state, { payload }) => {
      // The first choice in an event creates its record; later ones add to it. The reducer works
      // on a draft, so these assignments do not alter the previous state.
      const ofEvent = (state[payload.eventId] ??= {});
      ofEvent[payload.screenName] = { hidden: payload.visibility };
    })
    .addCase(UNINSTALL_EVENT.SUCCESS, (state, { payload }) => {
      // Uninstalling an event forgets its choices, so the slides show again after a new
      // installation.
      delete state[payload.eventId];
    });
});
