/*
 * Draws a button that shows either its icon, or picture, and title, or a spinner while `loading`.
 * The background colour also decides whether title and spinner are black or white, so the caller
 * passes no text colour unless `fontStyle` is to override it. While loading, presses are swallowed
 * but the button stays enabled, and its `aria-label` still names it although the title is gone.
 */
import {
  ActivityIndicator,
  StyleSheet,
  View,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { Icon } from '../icons/Icon';
import { Image } from '../images/Image';
import { LargeText } from '../text/texts';
import { getBlackOrWhiteCalculated } from '../theme/colors';
import { radii, spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { Touchable } from './Touchable';

export type ButtonWithLeftIconProps = {
  title: string;
  onPress: () => void;
  bgColor?: string;
  iconName?: string;
  iconType?: string;
  iconSize?: number;
  iconColor?: string;
  /** Address of a picture, drawn when there is no `iconName`. */
  imgSource?: string;
  /**
   * Fills the circle with the button's own colour instead of white.
   */
  iconContainerSameBackgroundColor?: boolean;
  loading?: boolean;
  disabled?: boolean;
  fontStyle?: StyleProp<TextStyle>;
  containerStyle?: StyleProp<ViewStyle>;
};

/** A full-width button with a round icon or picture before its title. */
export function ButtonWithLeftIcon(props: ButtonWithLeftIconProps) {
  // The default replaces only an undefined `bgColor`. An empty string passes through, and the box
  // then falls back to white with a `GRAY0` border.
  const { title, bgColor = Palette.GRAY0, loading = false, disabled = false } = props;
  return (
    <Touchable
      // A disabled button would lose the focus of who has just pressed it.
      onPress={() => !loading && props.onPress()}
      disabled={disabled}
      hitSlop={HIT_SLOP}
      aria-label={title}
      aria-busy={loading}
      style={[
        styles.button,
        { backgroundColor: bgColor || Palette.WHITE, borderColor: bgColor || Palette.GRAY0 },
        disabled && styles.disabled,
        props.containerStyle,
      ]}
    >
      {loading ? (
        <ActivityIndicator
          color={getBlackOrWhiteCalculated(bgColor)}
          accessibilityLabel="Loading"
        />
      ) : (
        <>
          <Circle {...props} bgColor={bgColor} />
          <LargeText
            text={title}
            numberOfLines={2}
            style={[styles.title, { color: getBlackOrWhiteCalculated(bgColor) }, props.fontStyle]}
          />
        </>
      )}
    </Touchable>
  );
}

/**
 * Gets the props with `bgColor` set again after the spread, so that the default colour reaches it
 * too when the caller gave none.
 */
function Circle(props: ButtonWithLeftIconProps) {
  const { iconName, iconType, iconSize = 20, iconColor = Palette.GRAY1, imgSource } = props;
  // Without this an empty white circle would stand before the title and shift it from the centre.
  if (!iconName && !imgSource) return null;
  const background = props.iconContainerSameBackgroundColor ? props.bgColor : Palette.WHITE;
  // The picture is a square of 28; the circle's radius of 14 and its hidden overflow cut it round.
  return (
    <View style={[styles.circle, { backgroundColor: background }]}>
      {iconName ? (
        <Icon name={iconName} type={iconType || undefined} size={iconSize} color={iconColor} />
      ) : (
        <Image source={{ uri: imgSource }} style={styles.picture} />
      )}
    </View>
  );
}

// Counted from inside the border.
const HIT_SLOP = { top: 3, bottom: 3 };

/**
 * The minimum height of 40 includes a border of 1 on both sides. That leaves 38 inside, and the
 * hit slop of 3 above and below makes 44 to touch.
 */
const styles = StyleSheet.create({
  button: {
    width: '100%',
    minHeight: 40,
    borderRadius: radii.m,
    borderWidth: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s,
    paddingHorizontal: spacing.m,
    paddingVertical: spacing.xs,
  },
  disabled: { opacity: 0.5 },
  circle: {
    width: 28,
    height: 28,
    borderRadius: 14,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  picture: { width: 28, height: 28 },
  title: { fontWeight: '500', textAlign: 'center', flexShrink: 1 },
});
