/*
 * Draws a pennant outline as an SVG and lays the value over its rectangular upper part. The
 * outline is computed in unscaled units; one scale then enlarges the box, the number's area and
 * the number together.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { discScale, NumberInDisc, SLIGHTLY } from '../../components/text/NumberInDisc';
import { Palette } from '../../components/theme/palette';

type LevelBadgeProps = { value: number | string; size?: '' | 'medium' | 'large' };

/**
 * A text ignores `size`: "1 / 3" has 5 characters and gets 35, shorter ones get 34. For numbers
 * the middle width is tested first, so 50 with 'large' still gives 28.
 */
function widthOf({ value, size }: LevelBadgeProps): number {
  if (typeof value === 'string') return Math.max(34, 7 * value.length);
  const level = value;
  if ((level >= 10 && level <= 99) || size === 'medium') return 28;
  return level >= 100 || size === 'large' ? 34 : 24;
}

const HEIGHT = 18;
const LINE = 0.5;

/** A pennant with the number of a level. */
export function LevelBadge(props: LevelBadgeProps) {
  const width = widthOf(props);
  const scale = discScale(SLIGHTLY);
  // Half a unit of inset keeps the 1 unit stroke inside the view box. A width of 34 puts the tip
  // at 18 + 6.8 = 24.8.
  const [right, low] = [width - LINE, HEIGHT + width / 5];
  const outline = `M${LINE} ${HEIGHT} V4 Q${LINE} ${LINE} 4 ${LINE} H${right - 3.5} Q${right} ${LINE} ${right} 4 V${HEIGHT} L${width / 2} ${low} Z`;
  const size = { width: width * scale, height: (low + 1) * scale };
  return (
    <View style={size}>
      <Svg {...size} viewBox={`0 0 ${width} ${low + 1}`} style={StyleSheet.absoluteFill}>
        <Path d={outline} fill="none" stroke={Palette.LIGHTGRAY} strokeLinejoin="round" />
      </Svg>
      <View style={[styles.number, { height: HEIGHT * scale }]}>
        <NumberInDisc value={props.value} fontSize={12} scale={scale} style={styles.text} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  number: { alignItems: 'center', justifyContent: 'center' },
  text: { color: Palette.BLACK_54 },
});
