import { useEffect, useRef } from 'react';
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
  return (deviceHeight ?? 0) - keyboardHeight - (marginTop + marginBottom + top + bottom);
}

const [SHOWN, HIDDEN] =
  Platform.OS === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

/** Keeps the line that is written above the keyboard. */
export function useEditorHeight(props: HeightProps, setEditorHeight: (height: number) => void) {
  const latest = useRef({ props, setEditorHeight });
  useEffect(() => {
    latest.current = { props, setEditorHeight };
  });
  useEffect(() => {
    let keyboardHeight = 0;
    const show = ({ endCoordinates }: KeyboardEvent) => {
      const { props: now, setEditorHeight: send } = latest.current;
      if (Platform.OS !== 'web') StatusBar.setBarStyle('dark-content');
      now.onKeyboardShow?.();
      const { height } = endCoordinates;
      if (height && height !== keyboardHeight) send(availableHeight(now, height));
      keyboardHeight = height;
    };
    const hide = () => {
      latest.current.props.onKeyboardHide?.();
      keyboardHeight = 0;
    };
    const subscriptions = [Keyboard.addListener(SHOWN, show), Keyboard.addListener(HIDDEN, hide)];
    return () => subscriptions.forEach((subscription) => subscription.remove());
  }, []);
}
