import { forwardRef, lazy, Suspense, type ReactNode } from 'react';
import { View, type ViewStyle } from 'react-native';

export type ZoomableViewProps = {
  children: ReactNode;
  minZoom?: number;
  maxZoom?: number;
  initialZoom?: number;
  /** Keeps the content's edges at the view's edges. */
  bindToBorders?: boolean;
  onZoom?: (event: { zoomLevel: number }) => void;
  style?: ViewStyle;
};

export type ZoomableViewRef = {
  /** `point` lies in the content as it is at zoom 1. */
  zoomTo: (zoomLevel: number, point?: { x: number; y: number }) => void;
};

const ZoomArea = lazy(() => import('./ZoomArea'));

/** Content to pan and zoom with the fingers or a double tap. */
export const ZoomableView = forwardRef<ZoomableViewRef, ZoomableViewProps>(
  function ZoomableView(props, ref) {
    return (
      <Suspense fallback={<View style={props.style}>{props.children}</View>}>
        <ZoomArea {...props} ref={ref} />
      </Suspense>
    );
  },
);
