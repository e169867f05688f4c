/*
 * Draws one row of the timeline: a strip that holds the row's title or is a mere gap, and below it
 * the session boxes. boxPlaces turns the row's sessions, the hours and the sizes into places, and
 * each place is spread into a ProgramBox. Since the component is memoised, a row, times and size
 * that stay the same objects spare it a new drawing while the table scrolls.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Palette } from '../../components/theme/palette';
import { FONT_FAMILY_CABIN_BOLD } from '../../components/theme/textStyles';
import { boxPlaces } from './boxPlaces';
import type { GridRow } from './gridRows';
import { AtLeftEdge } from './AtLeftEdge';
import type { GridTimes } from './gridTimes';
import { NowLine } from './NowLine';
import { ProgramBox } from './ProgramBox';
import type { GridSize } from './useGridSize';

type ProgramRowProps = { row: GridRow; times: GridTimes; size: GridSize };

/** The sessions of one place or classifier. */
export const ProgramRow = memo(function ProgramRow({ row, times, size }: ProgramRowProps) {
  // The table adds `space` and the row height to know where each row lies, so what is drawn here
  // must be exactly that high. A row without a title goes on with the one above, and its strip is
  // an empty gap.
  const { title, space, sessions } = row;
  return (
    <View>
      <View style={[{ height: space }, !!title && styles.title]}>
        <NowLine />
        {!!title && (
          <AtLeftEdge room={size.width}>
            <Text
              role="heading"
              aria-level={2}
              numberOfLines={1}
              // A longer one could not stay at the edge.
              style={[styles.name, { maxWidth: size.inSight }]}
            >
              {title}
            </Text>
          </AtLeftEdge>
        )}
      </View>
      <View style={{ height: size.rowHeight }}>
        {boxPlaces(sessions, times, size).map((box, index) => (
          <ProgramBox key={`${box.session.id} ${index}`} {...box} />
        ))}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  title: { flexDirection: 'row', alignItems: 'center', backgroundColor: Palette.GRAY1 },
  name: {
    paddingHorizontal: 16,
    fontFamily: FONT_FAMILY_CABIN_BOLD,
    fontSize: 14,
    letterSpacing: 0.5,
    textTransform: 'uppercase',
    color: Palette.BLACK_54,
  },
});
