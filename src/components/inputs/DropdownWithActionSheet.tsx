/*
 * Draws a bordered box that shows a label and opens an action sheet of choices when pressed. The
 * box keeps no selection of its own: the index picked in the sheet goes straight to the caller's
 * onChange, and the text shown is whatever label the caller passes.
 */
import { StyleSheet, type StyleProp, type TextProps, type TextStyle } from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { showActionSheet } from '../../platform/dialogs/dialog';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { MediumText } from '../text/texts';
import { spacing, TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';

type Props = Omit<TextProps, 'children' | 'style'> & {
  options: string[];
  /** Gets the index of the entry; `options.length` is the cancel entry. */
  onChange: (index: number) => void;
  label?: string;
  actionTitle?: string;
  labelStyle?: StyleProp<TextStyle>;
  /** Only tells. */
  disabled?: boolean;
};

export function DropdownWithActionSheet(props: Props) {
  // Props that are not named here go to the label's text, not to the box around it.
  const {
    options,
    onChange,
    label = '',
    actionTitle = '',
    labelStyle,
    disabled,
    ...textProps
  } = props;
  const open = () => {
    // Cancel is put last, so the index of each option stays as the caller knows it. With three
    // options the sheet gets four entries and cancel has index 3, which is options.length.
    const entries = [...options, translate('cancelBtnText')];
    showActionSheet(
      { title: actionTitle, options: entries, cancelButtonIndex: options.length },
      onChange,
    );
  };
  return (
    <Touchable disabled={disabled} onPress={open} style={styles.box}>
      <MediumText {...textProps} text={label} style={[styles.label, labelStyle]} />
      {!disabled && <Icon type="material-community" name="menu-down" />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: TOUCH_TARGET,
    paddingHorizontal: spacing.m,
    borderWidth: 1,
    borderRadius: 3,
    borderColor: Palette.GRAY1,
    backgroundColor: Palette.LIGHTGRAY1,
  },
  label: { flex: 1, minWidth: 0, fontSize: 15, color: Palette.BLACK_60 },
});
