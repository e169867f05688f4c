import type { ViewStyle } from 'react-native';

import { Palette } from '../../components/theme/palette';

/** Tiles and cards stand a little above the page. */
export const raised: ViewStyle = {
  backgroundColor: Palette.WHITE,
  boxShadow: `2px 2px 6px ${Palette.BLACK_38}`,
};
