import { lazy, Suspense, type ReactNode, type Ref } from 'react';
import type { ViewStyle } from 'react-native';

export type ZoomableViewRef = {
  /** Brings `point` of the content to the middle; without one the zoom only changes. */
  zoomTo(level: number, point?: { x: number; y: number }): void;
};

export type ZoomableViewProps = {
  children: ReactNode;
  ref?: Ref<ZoomableViewRef>;
  minZoom?: number;
  maxZoom?: number;
  initialZoom?: number;
  /** Keeps the content's edges at the borders. */
  bindToBorders?: boolean;
  onZoom?: (event: { zoomLevel: number }) => void;
  style?: ViewStyle;
};

const ZoomArea = lazy(() => import('./ZoomArea'));

/** Content to move and zoom with the fingers. Its machinery loads when first used. */
export function ZoomableView(props: ZoomableViewProps) {
  return (
    <Suspense fallback={props.children}>
      <ZoomArea {...props} />
    </Suspense>
  );
}
