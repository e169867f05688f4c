/*
 * Wraps `SlidesPicture` in a `VideoLayer`, passing the session's picture to the one and the
 * visibility to the other.
 */
import { SlidesPicture } from './SlidesPicture';
import { VideoLayer } from './VideoLayer';

type NoSlidesPlaceholderProps = { placeholderUrl?: string | null; visible?: boolean };

/** The slides' layer while nobody shows any. */
export const NoSlidesPlaceholder = ({ placeholderUrl, visible }: NoSlidesPlaceholderProps) => (
  <VideoLayer visible={visible} isPicture>
    <SlidesPicture placeholderUrl={placeholderUrl} />
  </VideoLayer>
);
