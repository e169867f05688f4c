/*
 * Lays a day out as a grid that scrolls both ways and draws only the rows near the screen. The
 * sessions, the clock and the day give the hours; these give the sizes, and both place the boxes
 * and the line for now. The sessions are also split into rows, whose heights decide which of them
 * are drawn as the user scrolls. Hours, sizes and rows are memoised, because the layout effect and
 * the memoised children compare them by identity.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { dayText, type Day } from '../../app/dates/eventClock';
import { useEventClock } from '../../app/dates/getEventClock';
import { useRowSettings } from '../../components/rows/rowSettings';
import { getReadableColor } from '../../components/theme/colors';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import type { ProgrammeTimeslot } from '../../content/queries/programmeQueries';
import { getData } from './gridRows';
import { GridScroller } from './GridScroller';
import type { ScrollHandler } from './gridScrollerTypes';
import { getTimes, type GridTimes } from './gridTimes';
import { NowLeft, NowLine, useNowLeft } from './NowLine';
import { ProgramRow } from './ProgramRow';
import { useGridOpening } from './useGridOpening';
import { useGridSize, type GridSize } from './useGridSize';
import { useNearRows } from './useNearRows';

type ProgramTableProps = {
  /**
   * A new array counts as a new day's data: hours and rows are worked out again, even if the
   * sessions are the same.
   */
  dailyProgramData: readonly ProgrammeTimeslot[];
  /** The day that is shown. */
  date: Day;
  /** "byPlace", "byClassifier" or "noGrouping". */
  groupingOption?: string | null;
  /** Type of the classifiers that name the rows of "byClassifier". */
  groupingValue?: string | null;
  onScroll?: ScrollHandler;
};

/** A day as a timeline: rooms or topics below each other, hours from left to right. */
export const ProgramTable = memo(function ProgramTable(props: ProgramTableProps) {
  const { dailyProgramData, date } = props;
  const clock = useEventClock();
  const times = useMemo(
    () => getTimes(dailyProgramData, clock, date),
    [dailyProgramData, clock, date],
  );
  // Without sessions getTimes gives undefined and nothing is drawn. The hooks of Grid need times,
  // and hooks cannot be called conditionally, so they live in a component of their own.
  return times && <Grid {...props} times={times} />;
});

function Grid(props: ProgramTableProps & { times: GridTimes }) {
  const { dailyProgramData, date, groupingOption, groupingValue, times, onScroll } = props;
  const size = useGridSize(times.labels.length);
  const rows = useMemo(
    () => getData(dailyProgramData, groupingOption, groupingValue),
    [dailyProgramData, groupingOption, groupingValue],
  );
  // These must match what ProgramRow draws. With a row height of 71, a titled row is 24 + 71 = 95
  // high and one that goes on is 4 + 71 = 75, so a third row begins at 170.
  const heights = useMemo(
    () => rows.map(({ space }) => space + size.rowHeight),
    [rows, size.rowHeight],
  );
  // The window's height is the first guess; each scroll event then brings the real height of the
  // visible part.
  const near = useNearRows(heights, useTheme().dimensions.height);
  const nowLeft = useNowLeft(date, times, size);
  const scroller = useGridOpening(date, times, size.hourWidth);
  // The inner View is as high as all rows together, and the spacer of near.before stands in for
  // the rows above the first drawn one. So a row keeps its place whichever others are drawn. The
  // hour lines come first and lie behind the rows.
  return (
    <GridScroller
      ref={scroller}
      width={size.width}
      header={<HourLabels labels={times.labels} size={size} />}
      onScroll={(event) => {
        // The rows must hear of each scroll, whether or not the caller listens, or the user would
        // run into blank space.
        near.onScroll(event);
        onScroll?.(event);
      }}
    >
      <View style={{ height: near.height }}>
        <HourLines count={times.labels.length} hourWidth={size.hourWidth} />
        <NowLeft value={nowLeft}>
          <NowLine testID="now" />
          <View style={{ height: near.before }} />
          {rows.slice(near.first, near.last).map((row) => (
            <ProgramRow key={row.key} row={row} times={times} size={size} />
          ))}
        </NowLeft>
      </View>
    </GridScroller>
  );
}

const HourLabels = memo(function HourLabels(props: Pick<GridTimes, 'labels'> & { size: GridSize }) {
  // Labels are keyed by index, as an hour can occur twice: after 24:00 the count starts again at
  // 1:00.
  const { labels, size } = props;
  const { contrast } = useTheme().colors;
  const { startDateFormat } = useRowSettings();
  // Each label is one hour wide with its text centred, which is why calculateXOffset adds half an
  // hour. At a width of 150 the third label spans 300 to 450, and its hour lies at 375.
  const style = { width: size.hourWidth, color: getReadableColor(contrast) };
  return (
    <View style={[styles.labels, { width: size.width }]}>
      {labels.map(({ hour, day }, index) => (
        <View key={index}>
          {!!day && <Text style={[styles.day, style]}>{dayText(day, startDateFormat)}</Text>}
          <Text style={[styles.label, style]}>{hour}</Text>
        </View>
      ))}
    </View>
  );
});

/** One box draws two lines: half past, and the full hour below its label. */
const HourLines = memo(function HourLines(props: { count: number; hourWidth: number }) {
  // With an hour width of 60 the second box spans 60 to 92. Its left border at 60 is half past the
  // first hour, and its right border, from 90 to 92, is the second full hour. The added 2 is the
  // width of that right border, so the two must change together.
  const { count, hourWidth } = props;
  return Array.from({ length: count }, (_, index) => (
    <View
      key={index}
      style={[styles.hour, { left: index * hourWidth, width: hourWidth / 2 + 2 }]}
    />
  ));
});

/**
 * A day above an hour takes 14 + 24 = 38 of the header's 44 points.
 */
const styles = StyleSheet.create({
  labels: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 44,
    backgroundColor: Palette.WHITE,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: Palette.GRAY1,
  },
  label: { fontSize: 20, lineHeight: 24, textAlign: 'center' },
  day: { fontSize: 12, lineHeight: 14, textAlign: 'center' },
  hour: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    borderLeftWidth: 1,
    borderLeftColor: Palette.LIGHTGRAY3,
    borderRightWidth: 2,
    borderRightColor: Palette.GRAY1,
  },
});
