import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import type { KeyboardScrollViewProps } from './keyboard';

// Browsers scroll to the focused input by themselves.
export const KeyboardProvider = ({ children }: { children: ReactNode }) => children;

export function KeyboardScrollView({ follows, bottomOffset, ...props }: KeyboardScrollViewProps) {
  return <ScrollView {...props} />;
}
