import { later } from '../later';

export type ImageViewerProps = {
  images: { url: string }[];
  visible: boolean;
  onClose: () => void;
  /** 0: as large as the screen. */
  width?: number;
  height?: number;
};

const ZoomGallery = later<ImageViewerProps>(async () => (await import('./ZoomGallery')).default, {
  meanwhile: () => null,
  isOptional: true,
});

/** Pictures on the whole screen, to zoom and swipe. Nothing of it loads before it is opened. */
export function ImageViewer(props: ImageViewerProps) {
  return props.visible && <ZoomGallery {...props} />;
}
