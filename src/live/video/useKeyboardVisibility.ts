import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

/** Only iOS tells of a keyboard before it moves. */
type KeyboardTiming = { useWillShow?: boolean; useWillHide?: boolean };

/** Whether a phone's keyboard takes part of the screen, and how much. */
export function useKeyboardVisibility(timing: KeyboardTiming = {}) {
  const { useWillShow = false, useWillHide = false } = timing;
  const [height, setHeight] = useState<number>();
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener(useWillShow ? 'keyboardWillShow' : 'keyboardDidShow', (event) =>
        setHeight(event.endCoordinates.height),
      ),
      Keyboard.addListener(useWillHide ? 'keyboardWillHide' : 'keyboardDidHide', () =>
        setHeight(undefined),
      ),
    ];
    return () => subscriptions.forEach((subscription) => subscription.remove());
  }, [useWillShow, useWillHide]);
  const dismiss = () => {
    Keyboard.dismiss();
    setHeight(undefined);
  };
  return { visible: height !== undefined, height: height ?? 0, dismiss };
}
