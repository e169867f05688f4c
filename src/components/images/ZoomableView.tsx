import type { ReactNode, Ref } from 'react';
import { View, type ViewStyle } from 'react-native';
import { later } from '../later';

export type ZoomableViewProps = {
  ref?: Ref<ZoomableViewRef>;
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

/** Content to pan and zoom with the fingers or a double tap. */
export const ZoomableView = later<ZoomableViewProps>(
  async () => (await import('./ZoomArea')).ZoomArea,
  { meanwhile: ({ style, children }) => <View style={style}>{children}</View>, isOptional: true },
);
