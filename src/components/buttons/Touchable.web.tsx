import type { KeyboardEvent, MouseEvent } from 'react';
import {
  Pressable,
  StyleSheet,
  View,
  type GestureResponderEvent,
  type Insets,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import type { TouchableProps } from './Touchable';

/** Whoever marks the text of a button with the mouse doesn't press it. */
function marksText(button: Node): boolean {
  const selection = getSelection();
  return !!selection && !selection.isCollapsed && selection.containsNode(button, true);
}

const pressOf = ({ onPress, disabled }: TouchableProps): object => ({
  onClick(event: MouseEvent) {
    // What is pressed inside a row is not the row.
    event.stopPropagation();
    if (!disabled && !event.altKey && !marksText(event.currentTarget))
      onPress?.(event as unknown as GestureResponderEvent);
  },
});

/** The browser presses only buttons by itself. */
const keysOf = ({ role = 'button' }: TouchableProps): object | false =>
  role !== 'button' && {
    onKeyDown(event: KeyboardEvent) {
      const isPress = event.key === 'Enter' || (event.key === ' ' && role !== 'link');
      if (!isPress || event.target !== event.currentTarget) return;
      event.preventDefault();
      if (!event.repeat) (event.currentTarget as HTMLElement).click();
    },
  };

/** Browsers know no hitSlop: the page's styles lay an empty box around the control. */
const reachOf = ({ top = 0, right = 0, bottom = 0, left = 0 }: Insets): object => ({
  '--reach': [top, right, bottom, left].map((n) => `${-n}px`).join(' '),
});

/**
 * A press is the browser's own click, and the page's styles answer to finger and mouse: nothing is
 * drawn for either. The library's own button costs several times as much.
 */
export function Touchable(all: TouchableProps) {
  const { children, style, pressedOpacity, hover = 'area', hitSlop, ...props } = all;
  const { onPress, onLongPress, unstable_pressDelay, disabled, ...rest } = props;
  const marks = { dataSet: { hover, press: '', reach: hitSlop && '' } };
  const look = [
    style,
    hitSlop && reachOf(hitSlop),
    pressedOpacity !== undefined && ({ '--pressed': pressedOpacity } as object),
  ];
  if (onLongPress)
    return (
      <Pressable role="button" {...props} {...marks} style={look}>
        {children}
      </Pressable>
    );
  return (
    <View
      role="button"
      {...(rest as ViewProps)}
      {...marks}
      {...pressOf(all)}
      {...keysOf(all)}
      aria-disabled={disabled ?? undefined}
      tabIndex={rest.tabIndex ?? (disabled ? -1 : 0)}
      style={[disabled ? styles.disabled : styles.active, look]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  active: { cursor: 'pointer', touchAction: 'manipulation' } as ViewStyle,
  disabled: { pointerEvents: 'box-none' },
});
