import { useRef, useState } from 'react';
import { StyleSheet, Text, TextInput, View } from 'react-native';

import { useTimeout } from '../../app/hooks/useTimeout';
import { radii, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { textStyles } from '../../components/theme/textStyles';
import { useTheme } from '../../components/theme/ThemeProvider';

type CodeInputProps = {
  label: string;
  value: string;
  isWrong: boolean;
  onChange: (code: string) => void;
  onSubmit: () => void;
};

export const CODE_LENGTH = 6;

/** The keyboard would push the screen that is still sliding in. */
const FOCUS_DELAY = 1000;

/** One box for each digit. The field itself lies over them, unseen, and takes taps and pasted codes. */
export function CodeInput({ label, value, isWrong, onChange, onSubmit }: CodeInputProps) {
  const { primary } = useTheme().colors;
  const input = useRef<React.ComponentRef<typeof TextInput>>(null);
  const [isFocused, setIsFocused] = useState(false);
  // A wrong code is cleared with the focus: whoever has typed by then would not read that it was wrong.
  useTimeout(() => value || input.current?.focus(), FOCUS_DELAY);
  const activeBox = Math.min(value.length, CODE_LENGTH - 1);
  const colorOf = (index: number) => {
    if (isWrong) return Palette.RED_8;
    return isFocused && index === activeBox ? primary : Palette.LIGHTGRAY7;
  };
  return (
    <View>
      <View style={styles.row} aria-hidden>
        {Array.from({ length: CODE_LENGTH }, (_, index) => (
          <View key={index} style={[styles.box, { borderColor: colorOf(index) }]}>
            <Text style={[textStyles.extraLargeText, styles.digit]}>{value[index] ?? ' '}</Text>
          </View>
        ))}
      </View>
      <TextInput
        ref={input}
        aria-label={label}
        value={value}
        onChangeText={(text) => onChange(text.replace(/\D/g, '').slice(0, CODE_LENGTH))}
        onFocus={() => {
          setIsFocused(true);
          if (isWrong) onChange('');
        }}
        onBlur={() => setIsFocused(false)}
        onSubmitEditing={onSubmit}
        inputMode="numeric"
        returnKeyType="done"
        autoComplete="one-time-code"
        textContentType="oneTimeCode"
        caretHidden
        style={styles.input}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: spacing.s },
  box: {
    width: 44,
    height: 52,
    borderWidth: 2,
    borderRadius: radii.m,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Palette.WHITE,
  },
  digit: { color: Palette.BLACK_87 },
  // iPhones give no touches to what is not seen at all.
  input: { ...StyleSheet.absoluteFill, opacity: 0.02, fontSize: 16, color: 'transparent' },
});
