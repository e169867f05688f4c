import { ScrollView, View } from 'react-native';
import type { KeyboardAwareScrollViewProps } from 'react-native-keyboard-controller';

// Browsers scroll to the focused input by themselves.
export function KeyboardScrollView({ bottomOffset, ...props }: KeyboardAwareScrollViewProps) {
  return <ScrollView {...props} />;
}

export const KeyboardAvoider = View;
