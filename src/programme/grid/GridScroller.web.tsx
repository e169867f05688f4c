/*
 * Leaves scrolling both ways to the browser. The element itself knows its offset, so neither a
 * copy of it nor an animated value is kept here.
 */
import { useImperativeHandle, useRef } from 'react';
import { ScrollView, StyleSheet, type ViewStyle } from 'react-native';
import type { GridScrollerProps } from './gridScrollerTypes';

/** Scrolls both ways at once, below its header. */
export function GridScroller({ ref, width, header, children, onScroll }: GridScrollerProps) {
  const box = useRef<HTMLElement>(null);
  useImperativeHandle(ref, () => ({
    getLeft: () => box.current?.scrollLeft ?? 0,
    scrollToLeft: (left) => {
      // Sets one axis only, so the rows stay at their height.
      if (box.current) box.current.scrollLeft = left;
    },
  }));
  return (
    <ScrollView
      ref={box as never}
      stickyHeaderIndices={[0]}
      onScroll={onScroll}
      scrollEventThrottle={16}
      style={styles.box}
      contentContainerStyle={{ width }}
    >
      {header}
      {children}
    </ScrollView>
  );
}

/**
 * A vertical scroll view does not scroll sideways without the overflow; `contain` keeps a scroll
 * that reaches the end from moving the page.
 */
const styles = StyleSheet.create({
  box: { overflowX: 'auto', overscrollBehavior: 'contain' } as object as ViewStyle,
});
