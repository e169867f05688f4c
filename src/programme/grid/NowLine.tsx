import { createContext, use } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Day } from '../../app/dates/eventClock';
import { useMinute } from '../../app/hooks/useMinute';
import { useTheme } from '../../components/theme/ThemeProvider';
import { calculateXOffset, type GridTimes } from './gridTimes';
import type { GridSize } from './useGridSize';

/** How far from the grid's left edge it is now; nothing on other days. */
export const NowLeft = createContext<number | undefined>(undefined);

export function useNowLeft(date: Day, times: GridTimes, size: GridSize): number | undefined {
  const now = useMinute() * 60_000;
  if (times.clock.programmeDayAt(now) !== date) return undefined;
  const left = calculateXOffset(now, times, size.hourWidth);
  return left < 0 || left > size.width ? undefined : left;
}

type NowLineProps = {
  /** Where the box begins that draws its piece of the line, below its own text. */
  from?: number;
  width?: number;
  testID?: string;
};

export function NowLine({ from = 0, width = Infinity, testID }: NowLineProps) {
  const { contrast } = useTheme().colors;
  const left = use(NowLeft);
  if (left === undefined || left < from || left > from + width) return null;
  return (
    <View testID={testID} style={[styles.now, { left: left - from, backgroundColor: contrast }]} />
  );
}

const styles = StyleSheet.create({
  now: { position: 'absolute', top: 0, bottom: 0, width: 4, opacity: 0.6, pointerEvents: 'none' },
});
