import type { KeyboardEvent, ReactNode } from 'react';
import {
  Platform,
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
  pressedOpacity?: number;
  /** How it answers to a mouse: its whole area, a disc around an icon, or a line below a text. */
  hover?: 'area' | 'disc' | 'line';
};

/** The page's styles answer to the mouse, and to taps around: nothing is drawn for either. */
const marksOf = (hover: string, hitSlop?: Insets) =>
  Platform.OS === 'web' && { dataSet: { hover, reach: hitSlop && '' } };

/** Browsers know no hitSlop. */
const reachOf = ({ top = 0, right = 0, bottom = 0, left = 0 }: Insets): object | false =>
  Platform.OS === 'web' && {
    '--reach': [top, right, bottom, left].map((n) => `${-n}px`).join(' '),
  };

/** What the browser layer leaves to the browser, which presses only elements of its own. */
const KEYS: Record<string, string> = {
  checkbox: ' ',
  radio: ' ',
  switch: ' ',
  tab: ' ',
  link: 'Enter',
};

const pressedBy = (key: string): object => ({
  onKeyDown(event: KeyboardEvent) {
    if (event.key !== key || event.target !== event.currentTarget) return;
    event.preventDefault();
    if (!event.repeat) (event.currentTarget as HTMLElement).click();
  },
});

const BY_KEY = new Map(Object.entries(KEYS).map(([role, key]) => [role, pressedBy(key)]));

/** What everything that can be pressed is made of: a button that fades while it is held. */
export function Touchable(all: TouchableProps) {
  const { children, style, pressedOpacity, hover = 'area', ...props } = all;
  return (
    <Pressable
      role="button"
      {...props}
      {...marksOf(hover, props.hitSlop)}
      {...(Platform.OS === 'web' && BY_KEY.get(props.role ?? ''))}
      style={({ pressed }) => [
        style,
        props.hitSlop && reachOf(props.hitSlop),
        pressed && !props.disabled && { opacity: pressedOpacity ?? PRESSED_OPACITY },
      ]}
    >
      {children}
    </Pressable>
  );
}
