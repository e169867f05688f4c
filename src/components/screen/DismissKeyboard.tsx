import type { ReactNode } from 'react';
import { Platform, useWindowDimensions, type StyleProp, type ViewStyle } from 'react-native';
import { KeyboardScrollView, type KeyboardScrollViewProps } from '../../platform/keyboard';

type DismissKeyboardProps = Omit<KeyboardScrollViewProps, 'follows' | 'style' | 'children'> & {
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  customExtraHeight?: number;
};

/** Scrolls a form: a tap beside its controls lets the keyboard go. */
export function DismissKeyboard({ customExtraHeight = 0, ...props }: DismissKeyboardProps) {
  const { height } = useWindowDimensions();
  return (
    <KeyboardScrollView
      keyboardShouldPersistTaps="handled"
      {...props}
      // Android moves the window by itself.
      follows={Platform.OS === 'ios' || customExtraHeight !== 0}
      bottomOffset={height / 9 + customExtraHeight}
    />
  );
}
