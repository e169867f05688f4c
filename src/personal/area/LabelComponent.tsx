/*
 * Draws one pressable row: a picture or icon, a title with an optional description, and on the
 * right either an element of the caller's or a number. The row keeps no state, so what it shows
 * follows from its props and the theme. Picture gets all the props and takes what it needs, while
 * Count gets only the number and whether it is waiting.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';

import { Badge } from '../../components/buttons/Badge';
import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import { Image } from '../../components/images/Image';
import type { PictureSource } from '../../components/images/imageSource';
import { rowStyles } from '../../components/rows/rowStyles';
import { LargeText, MediumText, SmallText } from '../../components/text/texts';
import { getBlackOrWhiteCalculated } from '../../components/theme/colors';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';

export type LabelProps = {
  title: string;
  onPress: () => void;
  icon?: string;
  iconType?: string;
  iconSize?: number;
  iconColor?: string;
  iconContainerStyle?: StyleProp<ViewStyle>;
  customIcon?: boolean;
  /** In place of an icon. */
  imageSource?: PictureSource;
  /** Its width and height. */
  imageSize?: number;
  /** Without it a picture keeps its own colours. */
  imageTintColor?: string;
  smallText?: boolean;
  description?: string;
  /** 0 shows, too. */
  rightNumber?: number | null;
  /** The number counts what waits for the member, such as unread messages. */
  isWaiting?: boolean;
  /** In place of the number. */
  customRightIcon?: ReactNode;
  style?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
};

/** A row of the personal area. */
export function LabelComponent(props: LabelProps) {
  // A missing number becomes null here, so one strict comparison below decides: 0 is drawn as a
  // count, null and undefined draw nothing.
  const { title, description, rightNumber = null, customRightIcon, labelStyle } = props;
  const Title = props.smallText ? SmallText : LargeText;
  // On the right, `??` falls back to the number only for null and undefined. A customRightIcon of
  // false therefore leaves that side empty even when there is a number.
  return (
    <Touchable onPress={props.onPress} style={[rowStyles.whole, props.style]}>
      <Picture {...props} />
      <View style={styles.texts}>
        <Title text={title} style={labelStyle} />
        {!!description && <MediumText text={description} style={styles.description} />}
      </View>
      {customRightIcon ??
        (rightNumber !== null && <Count value={rightNumber} isWaiting={props.isWaiting} />)}
    </Touchable>
  );
}

function Picture(props: LabelProps) {
  const { icon, imageSource, imageSize = 63 } = props;
  // A picture wins when both it and an icon are given. With neither, the row begins with its
  // texts.
  if (imageSource) {
    return (
      <Image
        source={imageSource}
        tintColor={props.imageTintColor}
        style={{ width: imageSize, height: imageSize }}
      />
    );
  }
  if (!icon) return null;
  return (
    <Icon
      type={props.iconType ?? 'material-community'}
      name={icon}
      size={props.iconSize}
      customIcon={props.customIcon}
      color={props.iconColor ?? Palette.BLACK_87}
      style={props.iconContainerStyle}
    />
  );
}

function Count({ value, isWaiting }: { value: number; isWaiting?: boolean }) {
  // The fallback applies when the theme leaves the contrast colour undefined. The badge's
  // background and the choice of black or white text use the same value, so they have to change
  // together.
  const { contrast = Palette.BLACK1 } = useTheme().colors;
  if (!isWaiting) return <LargeText text={value} style={styles.count} />;
  return (
    <Badge
      value={value}
      style={{ backgroundColor: contrast }}
      textStyle={{ color: getBlackOrWhiteCalculated(contrast) }}
    />
  );
}

const styles = StyleSheet.create({
  texts: { flex: 1 },
  description: { color: Palette.BLACK_54 },
  // In line with the discs of other rows.
  count: { minWidth: 24, textAlign: 'center', color: Palette.BLACK_54 },
});
