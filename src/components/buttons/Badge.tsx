import { StyleSheet, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { fixedSize } from '../../platform/screen/textSize';
import { MediumText } from '../text/texts';
import { Palette } from '../theme/palette';

type BadgeProps = {
  /** Nothing makes a plain dot. */
  value?: string | number | null;
  size?: number;
  /** Replaces the red background. */
  style?: StyleProp<ViewStyle>;
  /** Replaces the white text colour. */
  textStyle?: StyleProp<TextStyle>;
};

export function Badge({ value, size = 24, style, textStyle }: BadgeProps) {
  return (
    <View
      style={[
        styles.disc,
        { width: size, height: size, borderRadius: size / 2 },
        style ?? styles.red,
      ]}
    >
      {value != null && value !== '' && (
        <MediumText
          text={value}
          numberOfLines={1}
          allowFontScaling={false}
          style={[styles.text, textStyle ?? styles.white]}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  disc: { alignItems: 'center', justifyContent: 'center' },
  red: { backgroundColor: Palette.RED },
  // The disc does not grow with the device's text size.
  text: { fontSize: fixedSize(15), lineHeight: fixedSize(24) },
  white: { color: Palette.WHITE },
});
