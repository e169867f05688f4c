/*
 * Puts a vertical list inside a horizontal one. The header lies in the outer list only, so it
 * moves sideways with the content but stays when the rows go down. The sideways offset is kept
 * twice: as an animated value for what stays at the left edge, and as a number for callers of the
 * ref. `onScroll` is given to the inner list alone.
 */
import { useImperativeHandle, useRef, useState, type ComponentRef } from 'react';
import { Animated, ScrollView, View, type NativeScrollEvent } from 'react-native';
import { ScrolledLeft } from './AtLeftEdge';
import type { GridScrollerProps } from './gridScrollerTypes';

/** Lists on Android scroll one way: one that goes sideways holds another that goes down. */
export function GridScroller({ ref, width, header, children, onScroll }: GridScrollerProps) {
  const box = useRef<ComponentRef<typeof ScrollView>>(null);
  const offset = useRef(0);
  // Made once, so that the event mapping and the context keep the same value through all renders.
  const [left] = useState(() => new Animated.Value(0));
  useImperativeHandle(ref, () => ({
    getLeft: () => offset.current,
    scrollToLeft: (x) => box.current?.scrollTo({ x, animated: false }),
  }));
  const follow = Animated.event<NativeScrollEvent>(
    [{ nativeEvent: { contentOffset: { x: left } } }],
    {
      useNativeDriver: true,
      // The native driver moves `left` without JavaScript, so the number for `getLeft` is copied
      // here.
      listener: ({ nativeEvent }) => {
        offset.current = nativeEvent.contentOffset.x;
      },
    },
  );
  return (
    <ScrolledLeft value={left}>
      <Animated.ScrollView
        ref={box}
        horizontal
        bounces={false}
        onScroll={follow}
        scrollEventThrottle={16}
      >
        <View style={{ width }}>
          {header}
          <ScrollView bounces={false} onScroll={onScroll} scrollEventThrottle={16}>
            {children}
          </ScrollView>
        </View>
      </Animated.ScrollView>
    </ScrolledLeft>
  );
}
