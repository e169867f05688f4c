/*
 * Makes its children zoomable with the fingers, and through its ref also by call. Changes of scale
 * start on the UI thread and are handed over to `report`, which passes on real changes to
 * `onZoom`.
 */
import { useEffect, useImperativeHandle, useRef } from 'react';
import { scheduleOnRN } from 'react-native-worklets';
import { ResumableZoom, type ResumableZoomRefType } from 'react-native-zoom-toolkit';
import type { ZoomableViewProps } from './ZoomableView';

export function ZoomArea(props: ZoomableViewProps) {
  const { children, minZoom = 1, maxZoom = 6, initialZoom = 1, bindToBorders = true } = props;
  const area = useRef<ResumableZoomRefType>(null);
  // Holds the callback of the last render, so a report that arrives late still reaches the current
  // one.
  const latest = useRef(props.onZoom);
  useEffect(() => {
    latest.current = props.onZoom;
  });
  const known = useRef(initialZoom);
  const report = (zoomLevel: number) => {
    // Updates that leave the scale alone, such as a mere move, are dropped: 1, 1.5, 1.5 is told
    // once.
    if (zoomLevel === known.current) return;
    known.current = zoomLevel;
    latest.current?.({ zoomLevel });
  };
  useEffect(() => {
    if (initialZoom !== minZoom) area.current?.zoom(initialZoom);
  }, [initialZoom, minZoom]);
  useImperativeHandle(props.ref, () => ({
    zoomTo: (zoomLevel, point) => area.current?.zoom(zoomLevel, point),
  }));
  return (
    <ResumableZoom
      ref={area}
      minScale={minZoom}
      maxScale={maxZoom}
      panMode={bindToBorders ? 'clamp' : 'free'}
      extendGestures
      style={props.style}
      onUpdate={({ scale }) => {
        'worklet';
        // `report` uses refs and the caller's function, which live on the React Native thread.
        scheduleOnRN(report, scale);
      }}
    >
      {children}
    </ResumableZoom>
  );
}
