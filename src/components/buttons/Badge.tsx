import { StyleSheet, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { discScale, NumberInDisc } from '../text/NumberInDisc';
import { Palette } from '../theme/palette';

type BadgeProps = {
  /** Nothing makes a plain dot. */
  value?: string | number | null;
  size?: number;
  fontSize?: number;
  /** How many times its size it may grow to with the device's texts. */
  largest?: number;
  /** Replaces the red background. */
  style?: StyleProp<ViewStyle>;
  /** Replaces the white text colour. */
  textStyle?: StyleProp<TextStyle>;
};

export function Badge({ value, size = 24, fontSize = 15, largest, style, textStyle }: BadgeProps) {
  const hasValue = value != null && value !== '';
  const scale = hasValue ? discScale(largest) : 1;
  const width = size * scale;
  return (
    <View
      style={[styles.disc, { width, height: width, borderRadius: width / 2 }, style ?? styles.red]}
    >
      {hasValue && (
        <NumberInDisc
          value={value}
          fontSize={fontSize}
          scale={scale}
          style={textStyle ?? styles.white}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  disc: { alignItems: 'center', justifyContent: 'center' },
  red: { backgroundColor: Palette.RED },
  white: { color: Palette.WHITE },
});
