/*
 * Turns a button's options into colours and borders, without rendering anything. The tint decides
 * the fill, and the fill or the tint decides the colour of text and icon. A refusal gets a second
 * pair of styles from `cancelLook`, kept apart from `box` so that the caller can apply them last.
 */
import type { TextStyle, ViewStyle } from 'react-native';
import { paleShade } from '../theme/colorMath';
import {
  getBlackOrWhiteCalculated,
  getColors,
  getReadableColor,
  getVisibleColor,
  withVisibleAccents,
} from '../theme/colors';
import { radii } from '../theme/layout';
import { Palette } from '../theme/palette';

export type ButtonLook = {
  /** The current brand colour when empty. */
  tintColor?: string;
  filled?: boolean;
  rounded?: boolean;
  /** The pale look of a refusal; wins over the caller's styles. */
  isCancel?: boolean;
  borderColor?: string;
  noBorder?: boolean;
  disabled?: boolean | null;
  disabledBgColor?: string;
  iconTintColor?: string;
  type?: 'outline' | 'clear';
};

type Look = {
  box: ViewStyle;
  titleColor: string;
  iconColor: string;
  cancelBox?: ViewStyle;
  cancelTitle?: TextStyle;
};

export function defaultButtonLook(look: ButtonLook): Look {
  const { filled, disabled, disabledBgColor = Palette.LIGHTGRAY1, noBorder } = look;
  // Not a hook: the brand colour is read at each call, so a button picks up a new one only when it
  // calls this again.
  const tint = look.tintColor || withVisibleAccents(getColors.getColors()).primary;
  // Disabled is asked first, so a disabled button loses its tint even when filled.
  const fill = disabled ? disabledBgColor : filled ? tint : Palette.WHITE;
  // Text on a filled button is black or white, computed from the actual fill, which includes the
  // disabled grey. Otherwise it is the tint itself, made readable.
  const onFill = filled ? getBlackOrWhiteCalculated(fill) : getReadableColor(tint);
  const clear = look.type === 'clear';
  return {
    box: {
      borderRadius: look.rounded ? 50 : radii.m,
      borderWidth: noBorder || clear ? 0 : 1,
      borderColor: look.borderColor || getVisibleColor(tint),
      backgroundColor: clear ? Palette.TRANSPARENT : fill,
    },
    titleColor: disabled && !filled ? Palette.GRAY : onFill,
    iconColor: look.iconTintColor || onFill,
    ...(look.isCancel && cancelLook(tint)),
  };
}

/**
 * The text is fitted to the pale shade and not to white, because a colour that just passes on
 * white may be too weak here.
 */
function cancelLook(tint: string): Pick<Look, 'cancelBox' | 'cancelTitle'> {
  const backgroundColor = paleShade(tint, 0.7);
  return {
    cancelBox: { backgroundColor, borderWidth: 0 },
    cancelTitle: { color: getReadableColor(tint, backgroundColor) },
  };
}
