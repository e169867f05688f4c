/*
 * Draws check box and radio groups from a list of option records. Each group keeps the list in
 * state; a press changes the checked flags on the records themselves, sets a fresh array to cause
 * a render and then tells the caller. Both kinds share the hook that marks records and the
 * component that draws one option. They differ in the rule for marking and in what onChange
 * receives.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { radioGroup } from '../buttons/radioGroup';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { MediumText } from '../text/texts';
import { getReadableColor } from '../theme/colors';
import { spacing, TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';

/**
 * The value identifies an option: it is the React key and what a press is matched by, so it must
 * be unique within a group.
 */
export type GroupOption = { value: string; label: string; checked: boolean };

type GroupProps = {
  /** Read once, when the group is made; a press marks the records themselves. */
  items: GroupOption[];
  iconTintColor?: string;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
};
type CheckBoxProps = GroupProps & { onChange: (value: string, checkedCount: number) => void };
type RadioProps = GroupProps & { onChange: (value: string) => void };

type Check = (option: GroupOption) => boolean;

/**
 * The flags change in place, so the caller's records show them too. The copy is needed because
 * React skips the render when state is set to the same array.
 */
function markAll(items: GroupOption[], isChecked: Check) {
  for (const option of items) option.checked = isChecked(option);
  return [...items];
}

function useOptions(given: GroupOption[]) {
  const [items, setItems] = useState(given);
  // The marking runs at once, as the argument of setItems; only the render comes later. Code after
  // mark() can therefore already read the new flags.
  return { items, mark: (isChecked: Check) => setItems(markAll(items, isChecked)) };
}

const toggle = (
  items: GroupOption[],
  mark: ReturnType<typeof useOptions>['mark'],
  value: string,
) => {
  // Turns over the pressed option and leaves the others as they are. The count below includes this
  // press: with one of three checked, pressing another gives 2, and pressing that one again gives
  // 1.
  mark((option) => (option.value === value ? !option.checked : option.checked));
  return items.filter(({ checked }) => checked).length;
};

export function CheckBoxGroup({ onChange, ...props }: CheckBoxProps) {
  const { items, mark } = useOptions(props.items);
  return (
    <View style={props.style}>
      {items.map((option) => (
        <Option
          {...props}
          key={option.value}
          option={option}
          role="checkbox"
          onPress={() => onChange(option.value, toggle(items, mark, option.value))}
        />
      ))}
    </View>
  );
}

/**
 * Returns the bare options without a view around them, so that they become direct children of the
 * caller's container. The horizontal group relies on this to spread them between its two labels.
 */
function RadioOptions({ onChange, below, ...props }: RadioProps & { below?: boolean }) {
  const { items, mark } = useOptions(props.items);
  return items.map((option) => (
    <Option
      {...props}
      key={option.value}
      option={option}
      role="radio"
      below={below}
      onPress={() => {
        // One option is on and the rest go off in a single pass. Pressing the option that is
        // already on keeps it on and still reports it.
        mark(({ value }) => value === option.value);
        onChange(option.value);
      }}
    />
  ));
}

export function RadioGroup(props: RadioProps) {
  return (
    <View {...radioGroup} style={props.style}>
      <RadioOptions {...props} />
    </View>
  );
}

type HorizontalProps = RadioProps & { leftLabel?: string; rightLabel?: string };

/**
 * Puts the options in a row between two texts, each with its label under the icon.
 */
export function RadioGroupHorizontal({
  leftLabel = '',
  rightLabel = '',
  ...props
}: HorizontalProps) {
  return (
    <View {...radioGroup} style={[styles.across, props.style]}>
      <MediumText text={leftLabel} />
      <RadioOptions {...props} below />
      <MediumText text={rightLabel} />
    </View>
  );
}

/**
 * Keyed by role, so the role told to screen readers also picks the pair of icons.
 */
const ICONS = {
  checkbox: { on: 'checkbox-marked', off: 'checkbox-blank-outline' },
  radio: { on: 'radiobox-marked', off: 'radiobox-blank' },
};

type OptionProps = Omit<GroupProps, 'items'> & {
  option: GroupOption;
  role: keyof typeof ICONS;
  below?: boolean;
  onPress: () => void;
};

function Option({ option, role, below, disabled, iconTintColor, onPress }: OptionProps): ReactNode {
  const { checked, label } = option;
  const { contrast } = useTheme().colors;
  // Disabled grey wins over the caller's tint, and an empty tint falls back to the theme's colour.
  const color = disabled ? Palette.GRAY : iconTintColor || getReadableColor(contrast);
  return (
    <Touchable
      role={role}
      aria-checked={checked}
      aria-label={label}
      disabled={disabled}
      onPress={onPress}
      style={below ? styles.column : styles.row}
    >
      <Icon type="material-community" name={ICONS[role][checked ? 'on' : 'off']} color={color} />
      <MediumText text={label} style={styles.label} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  across: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.m, minHeight: TOUCH_TARGET },
  column: { alignItems: 'center', minWidth: TOUCH_TARGET, minHeight: TOUCH_TARGET },
  label: { flexShrink: 1, minWidth: 0 },
});
