/*
 * Draws a short value on a rounded patch in the theme's contrast colour, with black or white text
 * worked out from that colour. The caller's `style` comes last and so wins over size and
 * background.
 */
import {
  StyleSheet,
  View,
  type StyleProp,
  type TextStyle,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { SmallText } from '../text/texts';
import { getBlackOrWhiteCalculated } from '../theme/colors';
import { radii, spacing } from '../theme/layout';
import { useTheme } from '../theme/ThemeProvider';

type NowBadgeProps = Omit<ViewProps, 'style'> & {
  value: string | number;
  /**
   * A least height, not a fixed one: larger text makes the badge grow.
   */
  size?: number;
  style?: StyleProp<ViewStyle>;
  /** Replaces the text colour. */
  textStyle?: StyleProp<TextStyle>;
};

/**
 * A given `textStyle` takes the calculated colour away, so it must bring its own.
 */
export function NowBadge({ value, size = 24, style, textStyle, ...props }: NowBadgeProps) {
  const { contrast } = useTheme().colors;
  return (
    <View {...props} style={[styles.badge, { minHeight: size, backgroundColor: contrast }, style]}>
      <SmallText
        text={value}
        style={[styles.text, textStyle ?? { color: getBlackOrWhiteCalculated(contrast) }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    alignSelf: 'flex-start',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.s,
    paddingHorizontal: spacing.s,
  },
  text: { fontWeight: '500' },
});
