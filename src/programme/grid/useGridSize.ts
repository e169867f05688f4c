import { useMemo } from 'react';
import { useTheme } from '../../components/theme/ThemeProvider';
import { device } from '../../platform/device/device';

export type GridSize = {
  /** Of one hour. */
  hourWidth: number;
  rowHeight: number;
  /** Of all the hours. */
  width: number;
  /** Of the part that is in sight. */
  inSight: number;
};

/** Room at the end. */
const EDGE = 16;
const LINE = 2;

/** Phones show some two and a half hours, whichever way they are held; a short day fills its window. */
export function useGridSize(hours: number): GridSize {
  const { width, height } = useTheme().dimensions;
  return useMemo(() => {
    const side = Math.min(width, height);
    const [least, rowHeight] = device.isTablet ? [150, 71] : [0.4 * side, 0.19 * side];
    const hourWidth = Math.max(least, (width - EDGE) / hours - LINE);
    return { hourWidth, rowHeight, width: (hourWidth + LINE) * hours + EDGE, inSight: width };
  }, [width, height, hours]);
}
