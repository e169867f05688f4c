import { useState } from 'react';
import { Platform } from 'react-native';

type ElementEvent = { target: unknown };

/**
 * For a box whose content moves by itself: nothing may slip away from the keyboard. Phones have
 * screen readers of their own, which follow what moves.
 */
export function useKeyboardInside() {
  const [isInside, setIsInside] = useState(false);
  if (Platform.OS !== 'web') return { isInside, box: {} };
  const box = {
    // A finger or the mouse leaves a focus behind, too.
    onFocus: ({ target }: ElementEvent) =>
      setIsInside((target as HTMLElement).matches(':focus-visible')),
    onBlur: () => setIsInside(false),
  };
  return { isInside, box };
}
