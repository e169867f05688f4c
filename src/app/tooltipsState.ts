import { createAction, createReducer } from '@reduxjs/toolkit';

import type { AppThunk } from './store';

export const PROGRAM_TOOLTIP = 'PROGRAM_TOOLTIP';
export const PERSONAL_PROGRAMME_TOOLTIP = 'PERSONAL_PROGRAMME_TOOLTIP';
export const VIEW_OPTIONS_TOOLTIP = 'VIEW_OPTIONS_TOOLTIP';
export const FLOOR_PLANS_TOOLTIP = 'FLOOR_PLANS_TOOLTIP';
export const ADD_APPOINTMENT_TOOLTIP = 'ADD_APPOINTMENT_TOOLTIP';
export const VIRTUAL_ROOM_SWITCH_CONTENT = 'VIRTUAL_ROOM_SWITCH_CONTENT';

const initialState = {
  [PROGRAM_TOOLTIP]: null,
  [PERSONAL_PROGRAMME_TOOLTIP]: null,
  [VIEW_OPTIONS_TOOLTIP]: null,
  [FLOOR_PLANS_TOOLTIP]: null,
  [ADD_APPOINTMENT_TOOLTIP]: false,
  [VIRTUAL_ROOM_SWITCH_CONTENT]: false,
};

export type Tooltip = keyof typeof initialState;
/** Per hint: null, not yet due; false, shown until closed; true, seen for good. */
export type TooltipsState = Record<Tooltip, boolean | null>;
export type WithTooltips = { tooltips: TooltipsState };

/** Read by the slice of the open event, which holds its tabs. */
export const tabBarItemTooltip = createAction<{ tabIndex: number; tooltip: Tooltip }>(
  'SET_TOOLTIP_FOR_TAB_BAR_ITEM',
);
const advanceTooltip = createAction<{ tooltip: Tooltip }>('TOGGLE_TOOLTIP_VIEWED');

/** Arms a hint the first time and retires it the second: whoever closes it does so. */
export const toggleTooltipViewed =
  (tooltip: Tooltip): AppThunk =>
  (dispatch, getState) => {
    if (getState().accessRestrictions.passwordAlert.password) return;
    dispatch(advanceTooltip({ tooltip }));
  };

/** Makes a hint due. It stays so until it was closed, however often its screen opens before. */
export const armTooltip =
  (tooltip: Tooltip): AppThunk =>
  (dispatch, getState) => {
    if (getState().tooltips[tooltip] === null) dispatch(toggleTooltipViewed(tooltip));
  };

/** Hangs a hint on a bottom tab of the open event. */
export const setTooltipForTabBarItem =
  (tabIndex: number, tooltip: Tooltip): AppThunk =>
  (dispatch, getState) => {
    if (getState().accessRestrictions.passwordAlert.password) return;
    dispatch(tabBarItemTooltip({ tabIndex, tooltip }));
    dispatch(armTooltip(tooltip));
  };

export const tooltipsReducer = createReducer(initialState as TooltipsState, (builder) => {
  builder.addCase(advanceTooltip, (state, { payload: { tooltip } }) => {
    if (state[tooltip] === null) state[tooltip] = false;
    else if (state[tooltip] === false) state[tooltip] = true;
  });
});
