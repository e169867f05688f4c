import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { getReadableColor } from '../theme/colors';
import { spacing, TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';
import { LargeText } from './texts';

type LabelWithIconProps = {
  text: string;
  icon: string;
  iconColor?: string;
  iconSize?: number | false;
  disabled?: boolean;
  onPress?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  /** For a label that is an icon alone. */
  accessibilityLabel?: string;
};

export function LabelWithIcon(props: LabelWithIconProps) {
  const { text, icon, iconColor, iconSize = false, disabled = true, onPress } = props;
  const { colors } = useTheme();
  const content = (
    <>
      {icon === 'twitter' ? (
        <Icon
          customIcon
          name="twitter-x"
          color={Palette.BLACK_87}
          size={iconSize || 16}
          style={styles.brand}
        />
      ) : (
        <Icon
          type="material-community"
          name={icon}
          color={iconColor || getReadableColor(colors.contrast)}
          size={iconSize || undefined}
        />
      )}
      {text !== '' && <LargeText text={text} style={styles.text} />}
    </>
  );
  if (disabled) return <View style={[styles.row, props.containerStyle]}>{content}</View>;
  return (
    <Touchable
      onPress={onPress}
      hitSlop={HIT_SLOP}
      style={[styles.row, props.containerStyle]}
      aria-label={props.accessibilityLabel ?? (text || icon)}
    >
      {content}
    </Touchable>
  );
}

// Icons stand alone too, in a row.
const HIT_SLOP = { left: 6, right: 6 };

const styles = StyleSheet.create({
  // Plain labels are as high as the pressable ones that stand between them.
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s, minHeight: TOUCH_TARGET },
  // As wide as the other icons, so that labels below each other line up.
  brand: { minWidth: 24, alignItems: 'center' },
  text: { flexShrink: 1, minWidth: 0 },
});
