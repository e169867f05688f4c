import { Platform } from 'react-native';

import { useTheme } from '../../../components/theme/ThemeProvider';
import { device } from '../../../platform/device/device';
import type { TileWindow } from './tileLayout';

/** Browser windows can be wider than any tablet: their tiles would be posters. */
const WIDEST = Platform.OS === 'web' ? 1200 : Infinity;

/** The part of the window that tiles take, in the window's shape. */
export function useTileWindow(): TileWindow {
  const { width, height } = useTheme().dimensions;
  const scale = Math.min(1, WIDEST / width);
  return { width: width * scale, height: height * scale, isTablet: device.isTablet };
}
