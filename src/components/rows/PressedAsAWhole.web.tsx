import { View } from 'react-native';
import { Touchable } from '../buttons/Touchable';
import type { PressedAsAWholeProps } from './PressedAsAWhole';

// Buttons inside could still be reached with the keyboard.
const makeInert = (view: unknown) => (view as HTMLElement | null)?.setAttribute('inert', '');

export function PressedAsAWhole({ onPress, label, style, children }: PressedAsAWholeProps) {
  return (
    <Touchable onPress={onPress} aria-label={label} style={style}>
      <View ref={makeInert}>{children}</View>
    </Touchable>
  );
}
