import type { KeyboardEvent, ReactNode } from 'react';
import {
  Platform,
  Pressable,
  View,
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

/** The page's styles answer to the mouse: nothing is drawn anew for it. */
const hoverMark = (hover: string) => Platform.OS === 'web' && { dataSet: { hover } };

/** The browser layer lets the space bar press plain buttons only, and scrolls the page for these. */
const PRESSED_BY_SPACE = ['checkbox', 'radio', 'switch', 'tab'];

const spaceBar: object = {
  onKeyDown(event: KeyboardEvent) {
    if (event.key !== ' ' || event.target !== event.currentTarget) return;
    event.preventDefault();
    if (!event.repeat) (event.currentTarget as HTMLElement).click();
  },
};

const answersToSpace = (role = '') => Platform.OS === 'web' && PRESSED_BY_SPACE.includes(role);

/** What everything that can be pressed is made of: a button that fades while it is held. */
export function Touchable(all: TouchableProps) {
  const { children, style, pressedOpacity, hover = 'area', ...props } = all;
  return (
    <Pressable
      role="button"
      {...props}
      {...hoverMark(hover)}
      {...(answersToSpace(props.role) && spaceBar)}
      style={({ pressed }) => [
        style,
        pressed && !props.disabled && { opacity: pressedOpacity ?? PRESSED_OPACITY },
      ]}
    >
      {Platform.OS === 'web' && props.hitSlop && <HitArea reach={props.hitSlop} />}
      {children}
    </Pressable>
  );
}

// Browsers know no hitSlop: an empty box behind the content takes the clicks around it.
function HitArea({ reach }: { reach: Insets }) {
  const outside = (points = 0) => -points;
  return (
    <View
      style={{
        position: 'absolute',
        top: outside(reach.top),
        bottom: outside(reach.bottom),
        left: outside(reach.left),
        right: outside(reach.right),
      }}
    />
  );
}
