/*
 * Draws the rows that the meeting form is made of: an icon on the left and whatever belongs to it
 * on the right, above a thin line. The text field for such a row is here too, in one line or
 * several.
 */
import type { ReactNode } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { Icon } from '../../components/icons/Icon';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { textStyles } from '../../components/theme/textStyles';
import { MultilineInput } from '../../platform/screen/MultilineInput';

type IconRowProps = { icon: string; iconType?: string; children: ReactNode };

/**
 * The icon set has a default, so a row names one just when its icon comes from another.
 */
export const IconRow = ({ icon, iconType = 'material-community', children }: IconRowProps) => (
  <View style={styles.row}>
    <View style={styles.icon}>
      <Icon type={iconType} name={icon} color={Palette.BLACK_60} />
    </View>
    <View style={styles.content}>{children}</View>
  </View>
);

type TextRowProps = {
  /** The key of its text. */
  hint: string;
  value: string;
  onChangeText: (text: string) => void;
  multiline?: boolean;
};

/**
 * The hint serves twice: the placeholder goes once something is written, while the label still
 * names the field to a screen reader. The remaining props, such as the value, go to the input
 * unchanged.
 */
export function TextRow({ hint, multiline, ...field }: TextRowProps) {
  // The limit of 255 characters below holds for the single line; longer notes are not cut.
  const Input = multiline ? MultilineInput : TextInput;
  return (
    <Input
      {...field}
      placeholder={translate(hint)}
      aria-label={translate(hint)}
      placeholderTextColor={Palette.BLACK_54}
      maxLength={multiline ? undefined : 255}
      style={styles.input}
    />
  );
}

/**
 * The icon's box and the smallest input are both 56 high, so the icon stays beside the first line
 * when a note grows. Padding of 17 above and below leaves 22 for a line.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingLeft: spacing.l, gap: spacing.l },
  icon: { height: 56, justifyContent: 'center' },
  content: {
    flex: 1,
    minWidth: 0,
    paddingRight: spacing.l,
    borderBottomWidth: 1,
    borderBottomColor: Palette.LIGHTGRAY3,
  },
  input: { ...textStyles.mediumText, minHeight: 56, paddingVertical: 17 },
});
