import { createAction, createReducer } from '@reduxjs/toolkit';
import type { AppThunk } from '../app/store';
import { UNINSTALL_EVENT } from '../content/eventConfigurationState';

/** By event id and page name: the user does not want to see these slides again. */
export type CarouselState = Record<string, Record<string, { hidden: boolean }>>;

export type WithCarousel = { carousel: CarouselState };

export const SET_CAROUSEL_VISIBILITY = 'SET_CAROUSEL_VISIBILITY';

type Visibility = { eventId: string; visibility: boolean; screenName: string };

/** `visibility` true hides the slides. */
export const setCarouselVisibility =
  (screenName: string, visibility: boolean): AppThunk<void> =>
  (dispatch, getState) => {
    const eventId = getState().eventConfiguration.currentEvent.id;
    const payload: Visibility = { eventId, visibility, screenName };
    dispatch({ type: SET_CAROUSEL_VISIBILITY, payload });
  };

const initialState: CarouselState = {};

export const carouselVisibilityReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(createAction<Visibility>(SET_CAROUSEL_VISIBILITY), (state, { payload }) => {
      const ofEvent = (state[payload.eventId] ??= {});
      ofEvent[payload.screenName] = { hidden: payload.visibility };
    })
    .addCase(createAction<{ eventId: string }>(UNINSTALL_EVENT.SUCCESS), (state, { payload }) => {
      delete state[payload.eventId];
    });
});
