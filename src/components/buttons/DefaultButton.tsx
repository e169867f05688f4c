/*
 * Sorts its props into three groups: those that `defaultButtonLook` turns into colours and box
 * styles, those that style the parts, and the rest, which goes on to `Touchable`. The computed
 * look lies between the base styles and the caller's styles, so a caller can override it. Only the
 * cancel styles come after the caller's.
 */
import {
  Platform,
  StyleSheet,
  Text,
  View,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { Icon, type IconProps } from '../icons/Icon';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { FONT_FAMILY_SYSTEM } from '../theme/textStyles';
import { defaultButtonLook, type ButtonLook } from './defaultButtonLook';
import { Touchable, type TouchableProps } from './Touchable';

/**
 * `style` is left out because there are two boxes to style: `containerStyle` is for the outer
 * view, `buttonStyle` for the touchable inside it.
 */
export type DefaultButtonProps = Omit<TouchableProps, 'style' | 'children'> &
  ButtonLook & {
    title: string;
    onPress: () => void;
    icon?: string;
    iconType?: string;
    customIcon?: boolean;
    /**
     * Spread last onto the icon, so a `size` or `color` given here beats the 22 and the look's
     * colour.
     */
    iconProps?: Partial<IconProps>;
    containerStyle?: StyleProp<ViewStyle>;
    buttonStyle?: StyleProp<ViewStyle>;
    titleStyle?: StyleProp<TextStyle>;
    /** Drops the container style that makes the button as wide as its content. */
    disableContainerDefaultStyle?: boolean;
  };

/** The text button of nearly every action, in the current brand colour unless told otherwise. */
export function DefaultButton(props: DefaultButtonProps) {
  const { title, icon, iconType = 'material-community', customIcon, iconProps } = props;
  // Taking the look props out by name keeps them from being passed to `Touchable`. A new prop of
  // `ButtonLook` has to be added here as well.
  const { tintColor, filled, rounded, isCancel, borderColor, noBorder, ...others } = props;
  const { disabledBgColor, iconTintColor, type, disableContainerDefaultStyle, ...rest } = others;
  const { containerStyle, buttonStyle, titleStyle, ...touchable } = rest;
  // Gets the whole `props`, not what is left after the splitting above.
  const look = defaultButtonLook(props);
  // `hitSlop` stands before the spread, so a caller's own value replaces it.
  return (
    <View style={[!disableContainerDefaultStyle && styles.container, containerStyle]}>
      <Touchable
        hitSlop={HIT_SLOP}
        {...touchable}
        style={[styles.button, look.box, buttonStyle, look.cancelBox]}
      >
        {!!icon && (
          <Icon
            name={icon}
            type={iconType}
            customIcon={customIcon}
            size={22}
            color={look.iconColor}
            {...iconProps}
          />
        )}
        <Text
          style={[styles.title, { color: look.titleColor }, titleStyle, look.cancelTitle]}
          numberOfLines={2}
        >
          {title}
        </Text>
      </Touchable>
    </View>
  );
}

// Counted from inside the border.
const HIT_SLOP = { top: 3, bottom: 3 };

/**
 * The title may shrink and wrap to two lines; the height is only a minimum, so the button grows
 * with it.
 */
const styles = StyleSheet.create({
  container: { justifyContent: 'center', alignSelf: 'flex-start' },
  button: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s,
    paddingHorizontal: spacing.l,
    paddingVertical: spacing.xs,
    backgroundColor: Palette.WHITE,
  },
  title: {
    fontFamily: FONT_FAMILY_SYSTEM,
    fontWeight: '500',
    fontSize: Platform.OS === 'ios' ? 15 : 13,
    textAlign: 'center',
    flexShrink: 1,
  },
});
