import type { ReactNode, Ref } from 'react';

export type ZoomableViewProps = {
  ref?: Ref<ZoomableViewRef>;
  /** One view with a size of its own; it stands in the middle while it is smaller than its place. */
  children: ReactNode;
  /** `UnzoomedView`s that lie on the content. */
  marks?: ReactNode;
  /** 1 shows the content at its own size, and is the least. */
  maxZoom?: number;
  /** Points at the lower edge that something may cover: content can always be moved above them. */
  covered?: number;
};

export type ZoomableViewRef = {
  /** Back to zoom 1. */
  reset: () => void;
};
