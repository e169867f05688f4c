/*
 * Draws the controls of a picture carousel: an arrow for either side and a row of dots. Neither
 * part keeps state. The caller says which picture is current and hears of a press, from an arrow
 * as a bare call and from a dot with its zero-based index. The arrows are laid absolutely over
 * their parent, while the dots take their place in the normal flow and wrap when they are too many
 * for one row.
 */
import { StyleSheet, View } from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { HIT_SLOP, spacing } from '../theme/layout';
import { getReadableColor } from '../theme/colors';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';

/**
 * `top` places the upper edge of the arrow, not its middle: the box is 40 high, so an arrow
 * centred at 100 needs a `top` of 80.
 */
type ArrowProps = { side: 'left' | 'right'; top: number; onPress: () => void };

export function CarouselArrow({ side, top, onPress }: ArrowProps) {
  return (
    <Touchable
      onPress={onPress}
      hitSlop={HIT_SLOP}
      aria-label={side === 'left' ? 'Previous picture' : 'Next picture'}
      style={[styles.arrow, styles[side], { top }]}
    >
      <Icon name={side === 'left' ? 'chevron-left' : 'chevron-right'} color={Palette.WHITE} />
    </Touchable>
  );
}

type DotsProps = {
  count: number;
  /**
   * Counted from 0, while the labels count from 1: index 0 of 5 reads "1 / 5".
   */
  index: number;
  size: number;
  color: string;
  onPress: (index: number) => void;
};

export function CarouselDots({ count, index, size, color, onPress }: DotsProps) {
  const { contrast } = useTheme().colors;
  // Half the size as radius makes a circle. The current dot replaces the width and keeps the rest:
  // a size of 8 gives 20 by 8, still with round ends.
  const dot = { width: size, height: size, borderRadius: size / 2 };
  // Its length tells it from the others as well as its colour.
  const current = { width: size * 2.5, backgroundColor: getReadableColor(contrast) };
  return (
    <View style={styles.dots}>
      {Array.from({ length: count }, (_, i) => (
        <Touchable
          key={i}
          onPress={() => onPress(i)}
          aria-label={`${i + 1} / ${count}`}
          aria-current={i === index}
          style={styles.dotArea}
        >
          <View style={[dot, { backgroundColor: color }, i === index && current]} />
        </Touchable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  arrow: {
    position: 'absolute',
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Palette.BLACK_38,
  },
  left: { left: spacing.l, borderTopRightRadius: 6, borderBottomRightRadius: 6 },
  right: { right: spacing.l, borderTopLeftRadius: 6, borderBottomLeftRadius: 6 },
  dots: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  dotArea: { minWidth: 24, minHeight: 32, alignItems: 'center', justifyContent: 'center' },
});
