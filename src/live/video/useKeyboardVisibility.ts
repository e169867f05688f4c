import { useEffect, useState } from 'react';
import { Keyboard, Platform } from 'react-native';

const [SHOWN, HIDDEN] =
  Platform.OS === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

/** Whether a phone's keyboard takes part of the screen, from its first move on. */
export function useKeyboardVisibility(): boolean {
  const [isVisible, setIsVisible] = useState(false);
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener(SHOWN, () => setIsVisible(true)),
      Keyboard.addListener(HIDDEN, () => setIsVisible(false)),
    ];
    return () => subscriptions.forEach((subscription) => subscription.remove());
  }, []);
  return isVisible;
}
