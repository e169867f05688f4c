import { StyleSheet, View } from 'react-native';
import { Touchable } from '../buttons/Touchable';
import type { PressedAsAWholeProps } from './PressedAsAWhole';

// The keyboard could still reach the buttons inside.
const makeInert = (view: unknown) => (view as HTMLElement | null)?.setAttribute('inert', '');

// No button can stand in another one: this one lies over the content.
export function PressedAsAWhole({ onPress, label, style, children }: PressedAsAWholeProps) {
  return (
    <View style={style}>
      <View ref={makeInert}>{children}</View>
      <Touchable onPress={onPress} aria-label={label} style={StyleSheet.absoluteFill} />
    </View>
  );
}
