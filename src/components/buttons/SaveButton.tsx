/*
 * Draws a bookmark that is filled or outlined according to `isChecked`, with an optional text
 * beside it. It holds no state: a press only calls `onPress`, and the look changes once the caller
 * passes a new `isChecked`. The label is given to screen readers even when `showLabel` is off.
 */
import { StyleSheet, type Insets, type StyleProp, type ViewStyle } from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { Icon } from '../icons/Icon';
import { MediumText } from '../text/texts';
import { getReadableColor } from '../theme/colors';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';
import { Touchable } from './Touchable';

type SaveButtonProps = {
  onPress: () => void;
  isChecked?: boolean;
  /** What it says, and what screen readers hear. */
  label?: string;
  /**
   * Names from the material-community set, since the icon type is fixed below.
   */
  iconSaved?: string;
  iconNotSaved?: string;
  showLabel?: boolean;
  buttonStyle?: StyleProp<ViewStyle>;
  hitSlop?: Insets;
};

/** The bookmark of a row or card; the caller keeps whether it is set. */
export function SaveButton(props: SaveButtonProps) {
  const { isChecked = false, iconSaved = 'bookmark', iconNotSaved = 'bookmark-outline' } = props;
  const { colors } = useTheme();
  // Without a label from the caller the text follows the state, so it changes together with the
  // icon. A label that is passed stays the same in both states unless the caller changes it.
  const { label = translate(isChecked ? 'savedButton' : 'saveButton') } = props;
  return (
    <Touchable
      onPress={props.onPress}
      hitSlop={props.hitSlop ?? HIT_SLOP}
      aria-label={label}
      aria-pressed={isChecked}
      style={[styles.button, props.buttonStyle]}
    >
      <Icon
        type="material-community"
        name={isChecked ? iconSaved : iconNotSaved}
        color={isChecked ? getReadableColor(colors.primary) : Palette.BLACK_SECONDARY}
      />
      {props.showLabel && (
        <MediumText text={label} style={{ color: getReadableColor(colors.contrast) }} />
      )}
    </Touchable>
  );
}

/**
 * Used when the caller gives no `hitSlop`. A given one replaces it whole: `{ top: 5 }` leaves the
 * other three sides without extra reach.
 */
const HIT_SLOP = { top: 15, bottom: 15, left: 15, right: 15 };

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
});
