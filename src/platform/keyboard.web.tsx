import { ScrollView } from 'react-native';
import type { KeyboardScrollViewProps } from './keyboard';

// Browsers scroll to the focused input by themselves.
export function KeyboardScrollView({ follows, bottomOffset, ...props }: KeyboardScrollViewProps) {
  return <ScrollView {...props} />;
}
