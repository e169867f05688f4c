import type { ViewStyle } from 'react-native';

import { radii } from '../../../components/theme/layout';
import { Palette } from '../../../components/theme/palette';

/** Tiles and cards stand a little above the page. */
export const raised: ViewStyle = {
  borderRadius: radii.s,
  backgroundColor: Palette.WHITE,
  boxShadow: `2px 2px 6px ${Palette.BLACK_38}`,
};
