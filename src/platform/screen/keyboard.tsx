import {
  KeyboardAvoidingView,
  KeyboardAwareScrollView,
  type KeyboardAwareScrollViewProps,
} from 'react-native-keyboard-controller';
import type { ViewProps } from 'react-native';

// No phone makes the window smaller for the keyboard: Android stopped when apps got to draw behind
// the system's bars.

/** Scrolls the focused input above the keyboard. */
export const KeyboardScrollView = (props: KeyboardAwareScrollViewProps) => (
  <KeyboardAwareScrollView {...props} />
);

/** Keeps its content above the keyboard, also in windows over the screen. */
export const KeyboardAvoider = (props: ViewProps) => (
  <KeyboardAvoidingView behavior="padding" automaticOffset {...props} />
);

/** For lists under a search field: scrolling closes the keyboard, which covers their last rows. */
export const scrollingClosesKeyboard = { keyboardDismissMode: 'on-drag' } as const;
