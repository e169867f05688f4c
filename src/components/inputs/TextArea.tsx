/*
 * Draws a multiline box with a counter above it. The caller keeps the text, and the counter is
 * derived from it at each render.
 */
import { StyleSheet, View } from 'react-native';
import { MultilineInput } from '../../platform/screen/MultilineInput';
import { translate } from '../../app/texts/TranslationService';
import { SmallText } from '../text/texts';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';

type TextAreaProps = {
  onChangeText: (text: string) => void;
  value?: string;
  maxLength?: number;
  placeholder?: string;
};

/** A box for a longer text that counts its characters. */
export function TextArea(props: TextAreaProps) {
  // The same limit feeds the counter and the input. A missing value counts as empty and shows
  // 0/255 by default. The counter uses string length, so many emoji count as two.
  const { onChangeText, value = '', maxLength = 255 } = props;
  // Also serves as the name for screen readers. An empty string from the caller is kept; only a
  // missing placeholder is replaced by the translated one.
  const placeholder = props.placeholder ?? translate('textareaPlaceholder');
  return (
    <View style={styles.column}>
      <SmallText text={`${value.length}/${maxLength}`} style={styles.counter} />
      <MultilineInput
        value={value}
        maxLength={maxLength}
        onChangeText={onChangeText}
        aria-label={placeholder}
        placeholder={placeholder}
        placeholderTextColor={Palette.BLACK_54}
        style={styles.box}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: spacing.xs },
  counter: { alignSelf: 'flex-end', color: Palette.BLACK_54 },
  box: {
    minHeight: 120,
    padding: spacing.m,
    borderWidth: 1,
    borderRadius: 5,
    borderColor: Palette.BLACK_38,
    fontSize: 15,
    lineHeight: 22,
    textAlignVertical: 'top',
    color: Palette.BLACK_89,
  },
});
