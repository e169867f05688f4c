import { Text, type StyleProp, type TextStyle } from 'react-native';
import { fixedSize, getTextScale } from '../../platform/screen/textSize';
import { textStyles } from '../theme/textStyles';

/** How far a disc grows that lies over something else, or takes the room of words. */
export const SLIGHTLY = 1.3;

/** Discs grow with the device's texts. */
export const discScale = (largest = 2): number => Math.min(getTextScale(), largest);

type NumberInDiscProps = {
  value: string | number;
  fontSize: number;
  /** Of the disc around it. */
  scale: number;
  style?: StyleProp<TextStyle>;
};

export function NumberInDisc({ value, fontSize, scale, style }: NumberInDiscProps) {
  const size = fontSize * scale;
  return (
    <Text
      numberOfLines={1}
      allowFontScaling={false}
      style={[
        textStyles.mediumText,
        style,
        { fontSize: fixedSize(size), lineHeight: fixedSize(Math.ceil(size * 1.3)) },
      ]}
    >
      {value}
    </Text>
  );
}
