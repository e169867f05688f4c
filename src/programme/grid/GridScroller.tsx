/*
 * Uses one scroll view whose content is as wide as the grid, with the header stuck to its top.
 * Each scroll event drives the animated value for what stays at the left edge, and its listener
 * stores the offset before it calls `onScroll`. A caller can therefore ask for the new left offset
 * from within its own handler.
 */
import { useImperativeHandle, useRef, useState, type ComponentRef } from 'react';
import { Animated, type NativeScrollEvent, type ScrollView } from 'react-native';
import { ScrolledLeft } from './AtLeftEdge';
import type { GridScrollerProps } from './gridScrollerTypes';

/** Scrolls both ways at once, below its header. */
export function GridScroller({ ref, width, header, children, onScroll }: GridScrollerProps) {
  const box = useRef<ComponentRef<typeof ScrollView>>(null);
  const offset = useRef({ x: 0, y: 0 });
  const [left] = useState(() => new Animated.Value(0));
  useImperativeHandle(ref, () => ({
    getLeft: () => offset.current.x,
    // The stored y goes along, or the grid would jump to its top: from x 100 and y 400, a call
    // with 250 goes to 250 and 400.
    scrollToLeft: (x) => box.current?.scrollTo({ ...offset.current, x, animated: false }),
  }));
  const follow = Animated.event<NativeScrollEvent>(
    [{ nativeEvent: { contentOffset: { x: left } } }],
    {
      useNativeDriver: true,
      listener: (event) => {
        offset.current = event.nativeEvent.contentOffset;
        onScroll(event);
      },
    },
  );
  return (
    <ScrolledLeft value={left}>
      <Animated.ScrollView
        ref={box}
        stickyHeaderIndices={[0]}
        bounces={false}
        onScroll={follow}
        scrollEventThrottle={16}
        contentContainerStyle={{ width }}
      >
        {header}
        {children}
      </Animated.ScrollView>
    </ScrolledLeft>
  );
}
