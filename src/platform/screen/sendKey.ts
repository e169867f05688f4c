import type { TextInputKeyPressEvent } from 'react-native';

/** Whether a key in a field of several lines sends its text. Phones begin a new line. */
export const isSendKey = (_event: TextInputKeyPressEvent) => false;
