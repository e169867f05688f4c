import { useCallback, useEffect, useRef, useState, type ReactNode } from 'react';
import { Animated, StyleSheet, View, type ViewProps } from 'react-native';
import { motion } from '../platform/screen/reducedMotion';
import type { ScrollHandler } from './grid/gridScrollerTypes';

/** A finger that rests moves a little. */
const INTENDED = 12;

/** Whether the user scrolls down, beyond the first `height` points. */
function useScrolledDown(height: number) {
  const [isDown, setIsDown] = useState(false);
  /** Where the user turned back last. Lists also open somewhere by themselves. */
  const turn = useRef(0);
  const isUsers = useRef(false);
  const show = useCallback(() => {
    isUsers.current = false;
    setIsDown(false);
  }, []);
  const touch = useCallback(() => {
    isUsers.current = true;
  }, []);
  const onScroll: ScrollHandler = ({ nativeEvent }) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    const top = Math.min(contentOffset.y, contentSize.height - layoutMeasurement.height);
    if (!isUsers.current || (isDown ? top > turn.current : top < turn.current)) turn.current = top;
    const moved = top - turn.current;
    if (top < height || moved < -INTENDED) setIsDown(false);
    else if (moved > height) setIsDown(true);
  };
  return { isDown, show, touch, onScroll };
}

/** Slides up by `height`; the room below is there before, and as long as it is needed. */
function useSlide(isUp: boolean, height: number) {
  const [place] = useState(() => new Animated.Value(0));
  const [isTall, setIsTall] = useState(false);
  if (isUp && !isTall) setIsTall(true);
  useEffect(() => {
    if (!isTall) return undefined;
    const slide = Animated.timing(place, {
      toValue: isUp ? -height : 0,
      duration: motion(200),
      useNativeDriver: false,
    });
    slide.start(({ finished }) => finished && !isUp && setIsTall(false));
    return () => slide.stop();
  }, [place, isUp, isTall, height]);
  return { transform: [{ translateY: place }], bottom: isTall ? -height : 0 };
}

export type TopControl = {
  onScroll: ScrollHandler;
  /** Other content begins with the top. */
  showTop: () => void;
};

type CollapsingTopProps = { top: ReactNode; children: (control: TopControl) => ReactNode };

/** Gives its room to the content while the user scrolls down there. */
export function CollapsingTop({ top, children }: CollapsingTopProps) {
  const [height, setHeight] = useState(0);
  const { isDown, show, touch, onScroll } = useScrolledDown(height);
  const slide = useSlide(isDown, height);
  // The keyboard gets to what is hidden, too.
  const onFocus = { onFocus: show } as ViewProps;
  const onWheel = { onWheel: touch } as ViewProps;
  return (
    <View style={styles.window}>
      <Animated.View {...onWheel} onTouchStart={touch} style={[styles.block, slide]}>
        <View {...onFocus} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
          {top}
        </View>
        {children({ onScroll, showTop: show })}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, overflow: 'hidden' },
  block: { position: 'absolute', top: 0, left: 0, right: 0 },
});
