import { createContext, useContext } from 'react';
import type { ViewProps } from 'react-native';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';
import { markPlace, type MarkPlace } from './markPlace';

/** How much the `ZoomableView` around a component enlarges it. */
export const ZoomLevel = createContext<SharedValue<number> | undefined>(undefined);

/** A mark of a `ZoomableView`: its middle keeps to a point of the content, at any zoom in its own size. */
export function UnzoomedView({ place, style, ...props }: ViewProps & { place: MarkPlace }) {
  const level = useContext(ZoomLevel);
  const unzoomed = useAnimatedStyle(() => ({ transform: [{ scale: 1 / (level?.value ?? 1) }] }));
  return <Animated.View {...props} style={[style, markPlace(place), unzoomed]} />;
}
