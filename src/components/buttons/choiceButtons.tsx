/*
 * Draws radio buttons and checkboxes as a mark with an optional title. Each of the two works out
 * the colours of its mark and passes its props on to `Choice`, which supplies the pressable row,
 * the role and the title. Nothing here remembers a selection: a press calls `onPress`, and the
 * mark changes when the caller passes a new `selected`.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Icon } from '../icons/Icon';
import { MediumText } from '../text/texts';
import { getBlackOrWhiteCalculated, getReadableColor } from '../theme/colors';
import { spacing, TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';
import { Touchable } from './Touchable';

type ChoiceProps = {
  selected?: boolean;
  disabled?: boolean;
  /**
   * Side of the mark alone, 20 by default; the row around it keeps at least TOUCH_TARGET in both
   * directions.
   */
  size?: number;
  onPress?: () => void;
  title?: string;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
};

/** A ring with a dot; the caller keeps the selection. */
export function RadioButton(props: ChoiceProps) {
  const { selected = false, disabled = false, size = 20 } = props;
  // The theme's colour is adapted for legibility first, as ring and dot are thin shapes.
  const chosen = getReadableColor(useTheme().colors.contrast);
  // Disabled wins over selected: a chosen but disabled radio button keeps its dot, with both ring
  // and dot in grey.
  const ring = disabled ? Palette.GRAY2_1 : selected ? chosen : Palette.BLACK;
  const dot = { backgroundColor: disabled ? Palette.GRAY3 : chosen };
  return (
    <Choice {...props} role="radio">
      <View style={[styles.mark, square(size, size / 2), { borderColor: ring }]}>
        {selected && <View style={[square(size * 0.65, size), dot]} />}
      </View>
    </Choice>
  );
}

/** A box with a tick; the caller keeps the selection. */
export function CheckboxButton(props: ChoiceProps) {
  const { selected = false, size = 20 } = props;
  const { contrast = Palette.BLACK } = useTheme().colors;
  // A selected box is filled with the theme's contrast colour, so the tick gets black or white
  // computed from that same colour. At size 20 the tick is 16.
  const box = selected
    ? { backgroundColor: contrast, borderColor: contrast }
    : { backgroundColor: Palette.WHITE, borderColor: Palette.BLACK };
  return (
    <Choice {...props} role="checkbox">
      <View style={[styles.mark, square(size, 3), box]}>
        {selected && (
          <Icon name="check" size={size * 0.8} color={getBlackOrWhiteCalculated(contrast)} />
        )}
      </View>
    </Choice>
  );
}

/**
 * The shared row. Mark and title lie in one `Touchable`, so pressing the text chooses as well.
 * Screen readers hear `accessibilityLabel`, or the title without one; a choice with neither has no
 * name for them.
 */
function Choice(props: ChoiceProps & { role: 'radio' | 'checkbox'; children: React.ReactNode }) {
  const { title, selected = false, disabled = false, onPress } = props;
  return (
    <Touchable
      role={props.role}
      aria-checked={selected}
      aria-label={props.accessibilityLabel ?? title}
      disabled={disabled}
      onPress={onPress}
      style={[styles.row, props.style]}
    >
      {props.children}
      {!!title && (
        <MediumText
          text={title}
          style={[styles.title, { color: disabled ? Palette.GRAY3 : Palette.BLACK }]}
        />
      )}
    </Touchable>
  );
}

/**
 * Half the size as radius gives a circle, 3 a box with soft corners. The radio dot passes the full
 * size, which is also round: at size 20 it is 13 wide inside the ring.
 */
const square = (size: number, borderRadius: number) => ({
  width: size,
  height: size,
  borderRadius,
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    minHeight: TOUCH_TARGET,
    minWidth: TOUCH_TARGET,
  },
  mark: { borderWidth: 1, alignItems: 'center', justifyContent: 'center' },
  // Breaks a word that is longer than the line.
  title: { flexShrink: 1, minWidth: 0 },
});
