export const PROGRAMME_ITEM = { ALL: 0, SAVED: 1 } as const;

/** Actions of the programme filters, which keep their own local state. */
export const SET_VIEW_TYPE = 'SET_VIEW_TYPE';
export const SET_PROGRAMME_ITEMS = 'SET_PROGRAMME_ITEMS';
export const SET_TIMEZONE = 'SET_TIMEZONE';
export const SEARCH_VALUE_CHANGE = 'SEARCH_VALUE_CHANGE';
export const UPDATE_SECTION = 'UPDATE_SECTION';
export const SET_SECTIONS = 'SET_SECTIONS';
export const RESET = 'RESET';
