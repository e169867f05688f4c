import { useEffect, useRef, useState, type ReactElement } from 'react';
import { Animated, Platform, StyleSheet, useWindowDimensions } from 'react-native';
import { motion } from '../../platform/screen/reducedMotion';

type FloorPagerProps = { selectedIndex: number; children: ReactElement[] };

/**
 * One floor at a time; the next one slides in. Lazy: a floor is drawn once it was in view, and
 * kept.
 */
export function FloorPager({ selectedIndex, children }: FloorPagerProps) {
  const { width } = useWindowDimensions();
  const [position] = useState(() => new Animated.Value(selectedIndex));
  const [seen, setSeen] = useState<ReadonlySet<number>>(new Set());
  if (!seen.has(selectedIndex)) setSeen(new Set([...seen, selectedIndex]));
  const wasDrawn = useRef(false);
  useEffect(() => {
    const duration = wasDrawn.current ? motion(250) : 0;
    wasDrawn.current = children.length > 0;
    const useNativeDriver = Platform.OS !== 'web';
    Animated.timing(position, { toValue: selectedIndex, duration, useNativeDriver }).start();
  }, [position, selectedIndex, children.length]);
  return children.map((floor, index) => {
    const translateX = Animated.multiply(Animated.subtract(index, position), width);
    // Neither the keyboard nor a screen reader gets to the floors beside.
    const beside = { inert: index !== selectedIndex, 'aria-hidden': index !== selectedIndex };
    return (
      <Animated.View
        key={floor.key}
        {...beside}
        style={[StyleSheet.absoluteFill, { transform: [{ translateX }] }]}
      >
        {seen.has(index) && floor}
      </Animated.View>
    );
  });
}
