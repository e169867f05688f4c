import type { ReactNode } from 'react';
import {
  Pressable,
  type Insets,
  type PressableProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { PRESSED_OPACITY } from '../theme/layout';

export type TouchableProps = Omit<PressableProps, 'style' | 'children' | 'hitSlop'> & {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  hitSlop?: Insets;
  /** Of a button that stays on. */
  'aria-pressed'?: boolean;
  pressedOpacity?: number;
  /** How it answers to a mouse: its whole area, a disc around an icon, or a line below a text. */
  hover?: 'area' | 'disc' | 'line';
};

/** What everything that can be pressed is made of: a button that fades while it is held. */
export function Touchable(all: TouchableProps) {
  const { children, style, pressedOpacity = PRESSED_OPACITY, hover: _, ...rest } = all;
  const { 'aria-pressed': isOn, ...props } = rest;
  return (
    <Pressable
      role="button"
      // Phones know no buttons that stay pressed.
      aria-selected={isOn}
      {...props}
      style={({ pressed }) => [style, pressed && !props.disabled && { opacity: pressedOpacity }]}
    >
      {children}
    </Pressable>
  );
}
