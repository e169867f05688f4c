/*
 * Works out the height left for the editor and hands it on when the keyboard opens. Keyboard
 * events lead to two handlers that share the last keyboard height in a ref. The subscriptions are
 * made once, on mount, yet the handlers read the props of the latest render because they are
 * effect events.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { Keyboard, Platform, StatusBar, type KeyboardEvent } from 'react-native';

type Edges = { top?: number; bottom?: number };

export type HeightProps = {
  deviceHeight?: number | null;
  contentInset?: Edges;
  style?: { marginTop?: number; marginBottom?: number };
  onKeyboardShow?: () => void;
  onKeyboardHide?: () => void;
};

/** What the keyboard and the distances leave of the screen. */
export function availableHeight(props: HeightProps, keyboardHeight: number): number {
  const { deviceHeight, contentInset = {}, style = {} } = props;
  const { marginTop = 0, marginBottom = 0 } = style;
  const { top = 0, bottom = 0 } = contentInset;
  // A missing or null device height counts as 0, so the result can be negative: 0 - 300 gives
  // -300.
  return (deviceHeight ?? 0) - keyboardHeight - (marginTop + marginBottom + top + bottom);
}

/**
 * iOS tells of the keyboard before it moves; Android reports it afterwards.
 */
const [SHOWN, HIDDEN] =
  Platform.OS === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

/** Keeps the line that is written above the keyboard. */
export function useEditorHeight(props: HeightProps, setEditorHeight: (height: number) => void) {
  const keyboardHeight = useRef(0);
  const show = useEffectEvent(({ endCoordinates: { height } }: KeyboardEvent) => {
    if (Platform.OS !== 'web') StatusBar.setBarStyle('dark-content');
    props.onKeyboardShow?.();
    // An event that repeats the last height, or has none, leaves the editor as it is.
    if (height && height !== keyboardHeight.current)
      setEditorHeight(availableHeight(props, height));
    keyboardHeight.current = height;
  });
  const hide = useEffectEvent(() => {
    props.onKeyboardHide?.();
    // Hiding sets no editor height. It forgets the keyboard's, so that the next opening counts as
    // a change even at the same height.
    keyboardHeight.current = 0;
  });
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener(SHOWN, (event) => show(event)),
      Keyboard.addListener(HIDDEN, () => hide()),
    ];
    return () => subscriptions.forEach((subscription) => subscription.remove());
  }, []);
}
