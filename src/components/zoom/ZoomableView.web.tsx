/*
 * Lays out a frame with the content and an overlay for the marks, then leaves both to a
 * `ZoomGestures`, which writes their transforms straight to the elements. A ref holds that object
 * so that `reset` can reach it.
 */
import { useEffect, useImperativeHandle, useRef, type RefObject } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { ZoomableViewProps } from './zoomableViewTypes';
import { ZoomGestures } from './ZoomGestures.web';

/** Content to move and enlarge with fingers, mouse, wheel and keyboard. */
export function ZoomableView(props: ZoomableViewProps) {
  const { ref, children, marks, maxZoom = 6, covered = 0 } = props;
  const frame = useRef<HTMLElement>(null);
  const content = useRef<HTMLElement>(null);
  const overlay = useRef<HTMLElement>(null);
  const gestures = useRef<ZoomGestures>(undefined);
  useEffect(() => {
    const elements = {
      frame: frame.current!,
      content: content.current!,
      overlay: overlay.current!,
    };
    gestures.current = new ZoomGestures(elements, { maxZoom, covered });
    // What `listen` answers serves as the effect's cleanup. A new `maxZoom` or `covered` therefore
    // ends the old gestures and starts again at zoom 1.
    return gestures.current.listen();
  }, [maxZoom, covered]);
  useImperativeHandle(ref, () => ({ reset: () => gestures.current?.reset() }));
  return (
    <View ref={frame as RefObject<never>} style={styles.frame}>
      <View ref={content as RefObject<never>} style={styles.content}>
        {children}
      </View>
      <View ref={overlay as RefObject<never>} style={styles.content} pointerEvents="box-none">
        {marks}
      </View>
    </View>
  );
}

const css = (style: object) => style as ViewStyle;

/**
 * The origin in the upper left corner fits the offsets that `zoomTransform` reckons from there.
 */
const styles = StyleSheet.create({
  frame: { flex: 1, ...css({ touchAction: 'none', userSelect: 'none' }) },
  content: { position: 'absolute', top: 0, left: 0, transformOrigin: '0 0' },
});
