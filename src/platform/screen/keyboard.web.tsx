import { ScrollView, View } from 'react-native';
import type { KeyboardAwareScrollViewProps } from 'react-native-keyboard-controller';

// Browsers scroll to the focused input by themselves.
export function KeyboardScrollView({ bottomOffset, ...props }: KeyboardAwareScrollViewProps) {
  return <ScrollView {...props} />;
}

export const KeyboardAvoider = View;

// Here the list also scrolls when it gets shorter, so the field would lose its focus while typing.
export const scrollingClosesKeyboard = {};
