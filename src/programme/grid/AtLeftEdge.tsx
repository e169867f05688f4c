import { createContext, useContext } from 'react';
import { Animated } from 'react-native';
import type { AtLeftEdgeProps } from './gridScrollerTypes';

/** How far the grid has moved sideways. */
export const ScrolledLeft = createContext(new Animated.Value(0));

/** Stays in sight while the grid moves sideways, as long as what holds it is in sight. */
export function AtLeftEdge({ left = 0, room, style, children }: AtLeftEdgeProps) {
  const translateX = useContext(ScrolledLeft).interpolate({
    inputRange: [left, left + room],
    outputRange: [0, room],
    extrapolate: 'clamp',
  });
  return <Animated.View style={[style, { transform: [{ translateX }] }]}>{children}</Animated.View>;
}
