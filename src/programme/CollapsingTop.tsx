import { useEffect, useState, type ReactNode } from 'react';
import { Animated, StyleSheet, View, type LayoutChangeEvent, type ViewProps } from 'react-native';
import { motion } from '../platform/screen/reducedMotion';
import type { ScrollHandler } from './grid/gridScrollerTypes';

/** A finger that rests moves a little. */
const INTENDED = 12;
/** A scroll that comes later after the last one, or a touch, is the list's own: its rows have changed. */
const LONGEST_PAUSE = 3000;

/**
 * How many points of the top are hidden: all of them while the user scrolls down. Measuring it draws
 * nothing, and the content below keeps the same control.
 */
function useHiddenTop() {
  const [hidden, setHidden] = useState(0);
  const [control] = useState(() => {
    let height = 0;
    let isDown = false;
    /** Where the user turned back last. Lists also open somewhere by themselves. */
    let turn = 0;
    let isUsers = false;
    let lastUse = 0;
    const hide = (isHidden: boolean) => {
      isDown = isHidden;
      setHidden(isHidden ? height : 0);
    };
    const onScroll: ScrollHandler = ({ nativeEvent }) => {
      const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
      const top = Math.min(contentOffset.y, contentSize.height - layoutMeasurement.height);
      const now = Date.now();
      if (now - lastUse > LONGEST_PAUSE) isUsers = false;
      lastUse = now;
      if (!isUsers || (isDown ? top > turn : top < turn)) turn = top;
      const moved = top - turn;
      if (top < height || moved < -INTENDED) hide(false);
      else if (moved > height) hide(true);
    };
    const showTop = () => {
      isUsers = false;
      hide(false);
    };
    return {
      top: { onScroll, showTop },
      touch() {
        isUsers = true;
        lastUse = Date.now();
      },
      measure({ nativeEvent }: LayoutChangeEvent) {
        height = nativeEvent.layout.height;
        if (isDown) hide(true);
      },
    };
  });
  return { hidden, ...control };
}

/** Slides up by `hidden`; the room below is there before, and as long as it is needed. */
function useSlide(hidden: number) {
  const [place] = useState(() => new Animated.Value(0));
  const [room, setRoom] = useState(0);
  if (hidden && room !== hidden) setRoom(hidden);
  useEffect(() => {
    if (!room) return undefined;
    const slide = Animated.timing(place, {
      toValue: -hidden,
      duration: motion(200),
      useNativeDriver: false,
    });
    slide.start(({ finished }) => finished && !hidden && setRoom(0));
    return () => slide.stop();
  }, [place, hidden, room]);
  return { transform: [{ translateY: place }], bottom: -room };
}

export type TopControl = {
  onScroll: ScrollHandler;
  /** Other content begins with the top. */
  showTop: () => void;
};

type CollapsingTopProps = {
  top: ReactNode;
  children: (control: TopControl) => ReactNode;
  /** Hears of each touch, and of what a mouse or the keyboard does. */
  onUse?: () => void;
};

/** Gives its room to the content while the user scrolls down there. */
export function CollapsingTop({ top, children, onUse }: CollapsingTopProps) {
  const { hidden, top: control, touch, measure } = useHiddenTop();
  const slide = useSlide(hidden);
  // The keyboard gets to what is hidden, too.
  const onFocus = { onFocus: control.showTop } as ViewProps;
  const use = () => {
    touch();
    onUse?.();
  };
  const withMouse = { onWheel: use, onFocus: onUse } as ViewProps;
  return (
    <View style={styles.window}>
      <Animated.View {...withMouse} onTouchStart={use} style={[styles.block, slide]}>
        <View {...onFocus} onLayout={measure}>
          {top}
        </View>
        {children(control)}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, overflow: 'hidden' },
  block: { position: 'absolute', top: 0, left: 0, right: 0 },
});
