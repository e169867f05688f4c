/*
 * Draws an icon from a font or from a bundled picture and decides how much to wrap around it. The
 * name is first reduced to one string, then drawn, and the drawing is returned bare, in a plain
 * box or in a `Touchable`, depending on `onPress` and the other props. Size and colour fall back
 * to 24 and a translucent black in both kinds of drawing.
 */
import { useState } from 'react';
import {
  Image,
  View,
  type ImageSourcePropType,
  type Insets,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { Palette } from '../theme/palette';
import { IconAssets } from './IconAssets';
import { IconGlyph } from './IconGlyph';
import { translateIconName, type IconSet } from './iconNames';

export type IconProps = {
  /**
   * In a list the first non-empty name counts, so a caller can put fallbacks last.
   */
  name: string | (string | null | undefined)[];
  type?: string;
  size?: number;
  color?: string;
  /**
   * `false` is accepted so that `condition && handler` can be passed directly.
   */
  onPress?: (() => void) | false;
  disabled?: boolean;
  customIcon?: boolean;
  hitSlopDefault?: boolean;
  hitSlopLeft?: boolean;
  hitSlopRight?: boolean;
  style?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  iconStyle?: StyleProp<TextStyle>;
  /** What a screen reader says; a pressable icon without it is called by its icon name. */
  accessibilityLabel?: string;
  testID?: string;
};

const CUSTOM_ICONS: Record<string, ImageSourcePropType> = {
  zuvo: IconAssets.zuvo,
  'check-in-outline': IconAssets.checkInOutline,
  'check-in': IconAssets.checkIn,
  'id-badge-outline': IconAssets.idBadgeOutline,
  'delete-forever': IconAssets.deleteForever,
  'play-arrow': IconAssets.playArrow,
  'twitter-x': IconAssets.twitterX,
};

const HIDDEN = { 'aria-hidden': true, importantForAccessibility: 'no-hide-descendants' } as const;

/** A glyph of an icon font or one of the app's own icons, pressable when it has `onPress`. */
export function Icon(props: IconProps) {
  const { onPress = false, disabled, style, accessibilityLabel: label } = props;
  // Computed on the first render only: later changes of the hit slop flags have no effect while
  // the icon stays mounted.
  const [hitSlop] = useState(() => hitSlopOf(props));
  const name = nameOf(props.name);
  const drawing = props.customIcon ? (
    <Picture {...props} name={name} />
  ) : (
    glyphOf({ ...props, name })
  );

  if (!onPress) {
    // A screen has dozens: most need no box of their own.
    if (!label && !style && !props.testID && !props.customIcon) return drawing;
    // With a label the box is announced as an image; without one it is hidden from screen readers
    // along with its content.
    const reading = label ? ({ role: 'img', 'aria-label': label } as const) : HIDDEN;
    return (
      <View style={style} testID={props.testID} {...reading}>
        {drawing}
      </View>
    );
  }
  return (
    <Touchable
      hover="disc"
      onPress={onPress}
      disabled={disabled}
      hitSlop={hitSlop}
      style={style}
      aria-label={label ?? name.replace(/[-_]/g, ' ')}
      testID={props.testID}
    >
      {drawing}
    </Touchable>
  );
}

type Drawing = Omit<IconProps, 'name'> & { name: string };

function Picture({ name, size = 24, color = Palette.BLACK_54 }: Drawing) {
  return (
    <Image
      source={CUSTOM_ICONS[name]}
      tintColor={color}
      style={{ width: size, height: size }}
      accessible={false}
    />
  );
}

function glyphOf(props: Drawing) {
  const { name, type = 'material', size = 24, color = Palette.BLACK_54, disabled } = props;
  const { containerStyle } = props;
  const glyph = (
    <IconGlyph
      set={type as IconSet}
      name={translateIconName(name, type)}
      size={size}
      color={color}
      style={props.iconStyle}
    />
  );
  // The extra box exists only to carry the half opacity or the container style.
  if (!disabled && !containerStyle) return glyph;
  return <View style={[disabled && { opacity: 0.5 }, containerStyle]}>{glyph}</View>;
}

/**
 * `[null, '', 'star']` gives `star`; a list without any usable name gives the empty string.
 */
function nameOf(name: IconProps['name']): string {
  return (Array.isArray(name) ? name.find(Boolean) : name) ?? '';
}

export type HitSlopFlags = Pick<IconProps, 'hitSlopDefault' | 'hitSlopLeft' | 'hitSlopRight'>;

/**
 * Top and bottom always get 10. Left wins over right: with both side flags and no default, the
 * result is left 10 and right 0, while the default flag gives 10 on both sides.
 */
export function hitSlopOf({ hitSlopDefault, hitSlopLeft, hitSlopRight }: HitSlopFlags): Insets {
  const left = hitSlopDefault || hitSlopLeft ? 10 : 0;
  const right = hitSlopDefault || (hitSlopRight && !hitSlopLeft) ? 10 : 0;
  return { top: 10, bottom: 10, left, right };
}
