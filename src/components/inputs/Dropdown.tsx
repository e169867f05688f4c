/*
 * Fields that show a choice and open their options in a sheet at the bottom. `SheetPicker` draws
 * both and keeps only whether the sheet is open; the choice comes in as `chosen` and a tap goes
 * out through `onPick`. The two dropdowns around it hold the choice in their own state, so a
 * parent can't set it from outside.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { Overlay } from '../../platform/dialogs/Overlay';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { MediumText } from '../text/texts';
import { getReadableColor } from '../theme/colors';
import { radii, spacing, TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';

export type DropdownOption = { value: string; label?: string };

/**
 * Both the start and a cleared choice.
 */
const NONE: DropdownOption = { value: '', label: '' };
const LONGEST_LABEL = 40;

/**
 * Only a missing label falls back to the value; an empty one is shown as it is.
 */
const labelOf = ({ label, value }: DropdownOption) => label ?? value;
/**
 * Used for the field alone, the sheet shows labels in full. The dots come on top of the limit: 41
 * characters turn into 40 plus 3.
 */
const shorten = (text: string) =>
  text.length > LONGEST_LABEL ? `${text.slice(0, LONGEST_LABEL)}...` : text;

type PickerProps = {
  data: DropdownOption[];
  placeholder: string;
  chosen: DropdownOption;
  onPick: (option: DropdownOption) => void;
  /** Framed, rather than with a line below. */
  isBoxed?: boolean;
};

/** A field that opens its options in a sheet. */
export function SheetPicker({ data, placeholder, chosen, onPick, isBoxed }: PickerProps) {
  const [open, setOpen] = useState(false);
  const { colors, dimensions } = useTheme();
  const text = chosen.value ? shorten(labelOf(chosen)) : placeholder;
  // Closes the sheet on every pick, also on one that clears the choice. What `chosen` becomes is
  // up to the caller.
  const pick = (option: DropdownOption) => {
    setOpen(false);
    onPick(option);
  };
  return (
    <>
      <Touchable
        onPress={() => setOpen(!open)}
        aria-expanded={open}
        style={[styles.field, isBoxed && styles.box]}
      >
        <MediumText
          text={text}
          style={[styles.text, { color: chosen.value ? Palette.BLACK_87 : Palette.BLACK_54 }]}
        />
        <Icon type="material-community" name="chevron-down" />
      </Touchable>
      <Overlay
        visible={open}
        placement="bottom"
        label={placeholder}
        onRequestClose={() => setOpen(false)}
      >
        <ScrollView style={[styles.sheet, { maxHeight: dimensions.height / 1.2 }]}>
          {data.map((option) => {
            // Options are told apart by value alone, which is also their key, so values must be
            // unique within `data`.
            const selected = option.value === chosen.value;
            const color = selected ? getReadableColor(colors.contrast) : Palette.BLACK_87;
            return (
              <Touchable
                key={option.value}
                onPress={() => pick(option)}
                aria-pressed={selected}
                style={styles.option}
              >
                <MediumText text={labelOf(option)} style={{ color }} />
              </Touchable>
            );
          })}
        </ScrollView>
      </Overlay>
    </>
  );
}

type DropdownProps = { data: DropdownOption[]; label?: string };

/** Shows the choice and reports it to nobody. */
export function Dropdown({ data, label }: DropdownProps) {
  const [chosen, setChosen] = useState(NONE);
  const placeholder = label ?? translate('dropdownLabel');
  // The setter takes the option as it is, so a second tap on the chosen one leaves it chosen.
  return <SheetPicker data={data} placeholder={placeholder} chosen={chosen} onPick={setChosen} />;
}

type DropdownWithModalProps = {
  data: DropdownOption[];
  /** Whether the option became the choice or was cleared, and its value. */
  onChangeOption: (isChosen: boolean, value: string) => void;
};

/** A second tap on the chosen option clears the choice. */
export function DropdownWithModal({ data, onChangeOption }: DropdownWithModalProps) {
  const [chosen, setChosen] = useState(NONE);
  const placeholder = translate('dropdownWithModalLabel');
  const pick = (option: DropdownOption) => {
    // Compared with the choice before this tap. With b chosen, a tap on b stores `NONE` and
    // reports false with b, the value that was cleared. A change from a to b reports only true
    // with b; the parent hears nothing about a.
    const isNew = option.value !== chosen.value;
    setChosen(isNew ? option : NONE);
    onChangeOption(isNew, option.value);
  };
  return <SheetPicker data={data} placeholder={placeholder} chosen={chosen} onPick={pick} />;
}

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: TOUCH_TARGET,
    borderBottomWidth: 1,
    borderBottomColor: Palette.BLACK_38,
  },
  box: {
    paddingHorizontal: spacing.m,
    borderWidth: 1,
    borderColor: Palette.BLACK_38,
    borderRadius: radii.s,
  },
  text: { flex: 1, minWidth: 0 },
  sheet: {
    backgroundColor: Palette.WHITE,
    borderTopLeftRadius: radii.l,
    borderTopRightRadius: radii.l,
    paddingTop: spacing.s,
    paddingBottom: spacing.xl,
  },
  option: { minHeight: 52, justifyContent: 'center', paddingHorizontal: spacing.xl },
});
