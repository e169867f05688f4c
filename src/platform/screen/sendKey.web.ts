import type { TextInputKeyPressEvent } from 'react-native';

/** A real keyboard has Shift for a new line; a touch screen's has not. */
export function isSendKey({ nativeEvent }: TextInputKeyPressEvent): boolean {
  const { key, shiftKey, isComposing } = nativeEvent as unknown as KeyboardEvent;
  return (
    key === 'Enter' && !shiftKey && !isComposing && window.matchMedia('(pointer: fine)').matches
  );
}
