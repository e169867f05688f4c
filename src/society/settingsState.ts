/*
 * Keeps the society's settings, starting with default colours so that `colors` is there before the
 * first load.
 */
import { createReducer } from '@reduxjs/toolkit';
import { Palette } from '../components/theme/palette';
import { SOCIETY_DATA_LOAD, type SocietyColors, type SocietySettings } from './societyState';

export type SettingsState = Partial<SocietySettings> & { colors: SocietyColors };

const initialState: SettingsState = {
  colors: {
    multiBackground: Palette.LIGHTGRAY1,
    multiTileBackground: Palette.WHITE,
    multiTileText: Palette.BLACK_87,
    mutiActionBarBtn: Palette.VIOLET1,
    multiAppBar: Palette.BLACK2,
  },
};

export const settingsReducer = createReducer(initialState, (builder) => {
  // The merge is shallow: settings absent from the answer keep their value, but a `colors` that
  // comes replaces the whole object.
  builder.addCase(SOCIETY_DATA_LOAD.SUCCESS, (state, { payload }) => ({
    ...state,
    ...payload.settings,
  }));
});
