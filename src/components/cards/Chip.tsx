/*
 * Draws a rounded label with a picture or an icon before the title and a close icon after it, both
 * optional. The title is one touch area and the icons are others, so choosing and removing stay
 * apart. chipColors works out fill, border and text colour from the selected state and the
 * caller's overrides, and the icons take the text colour.
 */
import { StyleSheet, View } from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { ImageWithId } from '../images/ImageWithId';
import { MediumText } from '../text/texts';
import { getBlackOrWhiteCalculated } from '../theme/colors';
import { COLUMN_WIDTH, radii, spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';

type ChipProps = {
  title: string;
  onPress?: () => void;
  /**
   * Picks the colours, and is announced as the pressed state when there is an `onPress`.
   */
  isSelected?: boolean;
  selectedColor?: string;
  unselectedColor?: string;
  selectedTextColor?: string;
  unselectedTextColor?: string;
  /** In both states, as is `borderColor`. */
  textColor?: string;
  borderColor?: string;
  /**
   * True when left out, so a chip without a close icon has to say so.
   */
  closable?: boolean;
  /** Runs for the close icon and for the left icon. */
  onClose?: () => void;
  /** Id of a picture; wins over `leftIcon`. */
  leftImage?: string;
  leftIcon?: string;
  /**
   * Icon family of `leftIcon` only; the close icon has a fixed one.
   */
  iconType?: string;
};

/** A pill for a filter, a choice or a classifier. */
export function Chip(props: ChipProps) {
  const { title, isSelected = false, closable = true, leftImage, leftIcon, onClose } = props;
  const { colors, dimensions } = useTheme();
  const { fill, border, text } = chipColors(props, colors.contrast);
  const hasLeftIcon = !leftImage && !!leftIcon;
  // Keeps a long title on one line within the chip. In a window 360 wide, if that is less than
  // COLUMN_WIDTH, the title gets at most 276.
  const maxWidth = Math.min(dimensions.width, COLUMN_WIDTH) - 84;
  // Shared by the left and the close icon, which therefore do the same thing. Without `onClose`
  // both are still drawn, with `false` for a handler and no label.
  const close = {
    size: 14,
    color: text,
    onPress: onClose ?? false,
    hitSlopDefault: true,
    style: styles.icon,
  } as const;
  return (
    <View style={[styles.chip, { backgroundColor: fill, borderColor: border }]}>
      {hasLeftIcon && (
        <Icon
          {...close}
          name={leftIcon}
          type={props.iconType ?? 'material-community'}
          accessibilityLabel={onClose && `Remove ${title}`}
        />
      )}
      <Touchable
        onPress={props.onPress}
        disabled={!props.onPress}
        role={props.onPress ? 'button' : undefined}
        aria-pressed={props.onPress ? isSelected : undefined}
        pressedOpacity={1}
        // All of the chip that no icon has for itself.
        hitSlop={{ ...HIT_SLOP, left: hasLeftIcon ? 0 : EDGE, right: closable ? 0 : EDGE }}
        style={styles.title}
      >
        {!!leftImage && <ImageWithId id={leftImage} style={styles.image} />}
        <MediumText
          text={title}
          numberOfLines={1}
          style={[styles.text, { color: text, maxWidth }]}
        />
      </Touchable>
      {closable && (
        <Icon
          {...close}
          name="window-close"
          type="material-community"
          accessibilityLabel={onClose && `Remove ${title}`}
        />
      )}
    </View>
  );
}

function chipColors(props: ChipProps, contrast: string = Palette.BLACK1) {
  const { isSelected, textColor, borderColor } = props;
  // An empty `selectedColor` falls back to the contrast colour, but an empty `unselectedColor` is
  // kept: only null or undefined gives white there.
  const fill = isSelected
    ? props.selectedColor || contrast
    : (props.unselectedColor ?? Palette.WHITE);
  // The text of a selected chip is computed from the fill just chosen, so a new `selectedColor`
  // needs no text colour with it.
  const text = isSelected
    ? (props.selectedTextColor ?? getBlackOrWhiteCalculated(fill))
    : (props.unselectedTextColor ?? Palette.BLACK);
  // `textColor` and `borderColor` win in both states. With no overrides a selected chip has a
  // border of its own fill, and an unselected one is white with a GRAY2 border.
  return {
    fill,
    border: borderColor || (isSelected ? fill : Palette.GRAY2),
    text: textColor || text,
  };
}

/**
 * Both the padding at the ends of the chip and the reach of the title's touch area: they must be
 * equal for touches to count right up to the border.
 */
const EDGE = spacing.m;
const HIT_SLOP = { top: 10, bottom: 10 };

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: spacing.s,
    minHeight: 32,
    paddingHorizontal: EDGE,
    borderWidth: 1,
    borderRadius: radii.pill,
  },
  // With what an icon reaches beyond itself, as large as a finger.
  icon: { padding: 5, margin: -5 },
  image: { width: 14, height: 14 },
  title: { flexDirection: 'row', alignItems: 'center', gap: spacing.s, flexShrink: 1 },
  text: { flexShrink: 1, fontSize: 15, fontWeight: '500' },
});
