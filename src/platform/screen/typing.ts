import { Keyboard, TextInput } from 'react-native';

/** Whether somebody is in the middle of writing, also in a page that the app shows. */
export const isTyping = (): boolean =>
  !!TextInput.State.currentlyFocusedInput() || Keyboard.isVisible();
