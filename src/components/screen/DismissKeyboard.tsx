/*
 * Wraps a form in a scroll view that keeps the focused field clear of the keyboard. Callers may
 * override the tap handling, but not bottomOffset, which is set after their props.
 */
import type { ReactNode } from 'react';
import { useWindowDimensions, type StyleProp, type ViewStyle } from 'react-native';
import type { KeyboardAwareScrollViewProps } from 'react-native-keyboard-controller';
import { KeyboardScrollView } from '../../platform/screen/keyboard';

type DismissKeyboardProps = Omit<KeyboardAwareScrollViewProps, 'style' | 'children'> & {
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  customExtraHeight?: number;
};

/** Scrolls a form: a tap beside its controls lets the keyboard go. */
export function DismissKeyboard({ customExtraHeight = 0, ...props }: DismissKeyboardProps) {
  // A window 900 high with 20 extra gives 100 + 20 = 120.
  const { height } = useWindowDimensions();
  return (
    <KeyboardScrollView
      keyboardShouldPersistTaps="handled"
      {...props}
      bottomOffset={height / 9 + customExtraHeight}
    />
  );
}
