import { useEffect, useImperativeHandle, useRef } from 'react';
import { scheduleOnRN } from 'react-native-worklets';
import { ResumableZoom, type ResumableZoomRefType } from 'react-native-zoom-toolkit';
import type { ZoomableViewProps } from './ZoomableView';

export default function ZoomArea(props: ZoomableViewProps) {
  const { children, ref, minZoom = 1, maxZoom = 6, initialZoom = 1, bindToBorders = true } = props;
  const { onZoom, style } = props;
  const area = useRef<ResumableZoomRefType>(null);
  const report = (zoomLevel: number) => onZoom?.({ zoomLevel });

  useImperativeHandle(ref, () => ({
    zoomTo: (level, point) => area.current?.zoom(level, point),
  }));
  useEffect(() => {
    if (initialZoom !== 1) area.current?.zoom(initialZoom);
  }, [initialZoom]);

  return (
    <ResumableZoom
      ref={area}
      style={style}
      minScale={minZoom}
      maxScale={maxZoom}
      panMode={bindToBorders ? 'clamp' : 'free'}
      onUpdate={({ scale }) => {
        'worklet';
        scheduleOnRN(report, scale);
      }}
    >
      {children}
    </ResumableZoom>
  );
}
