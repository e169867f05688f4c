/*
 * Wraps the library's keyboard-aware scroll view; `follows` becomes its `enabled`, set after the
 * spread so that no other prop overrides it.
 */
import {
  KeyboardAwareScrollView,
  type KeyboardAwareScrollViewProps,
} from 'react-native-keyboard-controller';

export type KeyboardScrollViewProps = Omit<KeyboardAwareScrollViewProps, 'enabled'> & {
  /** Scrolls the focused input above the keyboard. */
  follows: boolean;
};

export function KeyboardScrollView({ follows, ...props }: KeyboardScrollViewProps) {
  return <KeyboardAwareScrollView {...props} enabled={follows} />;
}
