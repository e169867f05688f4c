import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { SmallText } from '../../components/text/texts';
import { Palette } from '../../components/theme/palette';

type LevelBadgeProps = { value: number | string; size?: '' | 'medium' | 'large' };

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
  const [right, low] = [width - LINE, HEIGHT + width / 5];
  const outline = `M${LINE} ${HEIGHT} V4 Q${LINE} ${LINE} 4 ${LINE} H${right - 3.5} Q${right} ${LINE} ${right} 4 V${HEIGHT} L${width / 2} ${low} Z`;
  return (
    <View style={{ width, height: low + 1 }}>
      <Svg width={width} height={low + 1} style={StyleSheet.absoluteFill}>
        <Path d={outline} fill="none" stroke={Palette.LIGHTGRAY} strokeLinejoin="round" />
      </Svg>
      <SmallText
        text={props.value}
        numberOfLines={1}
        allowFontScaling={false}
        style={styles.text}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  text: { height: HEIGHT, lineHeight: HEIGHT, textAlign: 'center', color: Palette.BLACK_54 },
});
