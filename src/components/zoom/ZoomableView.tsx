/*
 * Lets `ResumableZoom` handle the gestures and shares its scale with the marks through
 * `ZoomLevel`. The marks lie inside the enlarged view, so they move with the content and undo only
 * the scale.
 */
import { useImperativeHandle, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { useSharedValue } from 'react-native-reanimated';
import { ResumableZoom, type ResumableZoomRefType } from 'react-native-zoom-toolkit';
import { ZoomLevel } from './UnzoomedView';
import type { ZoomableViewProps } from './zoomableViewTypes';

/** Content to move and enlarge with the fingers. */
export function ZoomableView({
  ref,
  children,
  marks,
  maxZoom = 6,
  covered = 0,
}: ZoomableViewProps) {
  const area = useRef<ResumableZoomRefType>(null);
  const level = useSharedValue(1);
  // `area` is looked up at each call, so a reset without a mounted zoom view does nothing.
  useImperativeHandle(ref, () => ({ reset: () => area.current?.reset() }));
  return (
    <GestureHandlerRootView style={styles.area}>
      <ResumableZoom
        ref={area}
        maxScale={maxZoom}
        extendGestures
        style={{ flex: 1, marginBottom: covered }}
        onUpdate={({ scale }) => {
          'worklet';
          // As a worklet this runs on the UI thread, so the marks follow without a React render.
          level.value = scale;
        }}
      >
        <View>
          {children}
          <View style={StyleSheet.absoluteFill} pointerEvents="box-none">
            <ZoomLevel value={level}>{marks}</ZoomLevel>
          </View>
        </View>
      </ResumableZoom>
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({ area: { flex: 1 } });
