import { lazy, Suspense } from 'react';

export type ImageViewerProps = {
  images: { url: string }[];
  visible: boolean;
  onClose: () => void;
  /** 0: as large as the screen. */
  width?: number;
  height?: number;
};

const ZoomGallery = lazy(() => import('./ZoomGallery'));

/** Pictures on the whole screen, to zoom and swipe. Nothing of it loads before it is opened. */
export function ImageViewer(props: ImageViewerProps) {
  if (!props.visible) return null;
  return (
    <Suspense fallback={null}>
      <ZoomGallery {...props} />
    </Suspense>
  );
}
