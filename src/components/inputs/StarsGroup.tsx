/*
 * Draws a row of stars that acts as a radio group. The filled stars and the checked one are worked
 * out from the rate at each render, and a press only reports the star's number, counted from 1.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';
import { radioGroup } from '../buttons/radioGroup';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { getReadableColor } from '../theme/colors';
import { TOUCH_TARGET } from '../theme/layout';
import { useTheme } from '../theme/ThemeProvider';

type StarsGroupProps = ViewProps & {
  numberOfStars: number;
  /**
   * May be a fraction, which counts up to the next star: 3.5 fills four stars and marks the fourth
   * as checked. At 0 no star is filled or checked.
   */
  rate: number;
  onChange: (rate: number) => void;
  iconTintColor?: string;
};

/** A rating; the caller keeps it. */
export function StarsGroup(props: StarsGroupProps) {
  const { numberOfStars, rate, onChange, iconTintColor, style, ...viewProps } = props;
  const { primary } = useTheme().colors;
  const color = iconTintColor || getReadableColor(primary);
  return (
    <View {...radioGroup} {...viewProps} style={[styles.row, style]}>
      {Array.from({ length: numberOfStars }, (_, i) => (
        <Touchable
          key={i}
          role="radio"
          aria-checked={Math.ceil(rate) === i + 1}
          aria-label={`${i + 1} / ${numberOfStars}`}
          onPress={() => onChange(i + 1)}
          style={styles.star}
        >
          <Icon
            type="material-community"
            name={rate > i ? 'star' : 'star-outline'}
            color={color}
            size={STAR}
          />
        </Touchable>
      ))}
    </View>
  );
}

/**
 * Smaller than the touch square around it. The row's negative margin takes back half of that
 * difference at each side.
 */
const STAR = 32;

const styles = StyleSheet.create({
  // The first star stands where texts begin.
  row: { flexDirection: 'row', marginHorizontal: (STAR - TOUCH_TARGET) / 2 },
  star: {
    width: TOUCH_TARGET,
    height: TOUCH_TARGET,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
