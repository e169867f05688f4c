/*
 * Shows a video that plays for the whole room, or a still of the slides when there is no stream to
 * show. `uidOf` turns the session's number and the frame flags into the number of a video stream.
 * That one result decides between `RemoteVideo` and `SlidesPicture`, and also names the stream
 * that `useMutedStream` silences.
 */
import { StyleSheet, type DimensionValue } from 'react-native';

import { RemoteVideo } from '../../platform/video/VideoViews';
import type { VideoEngine } from '../../platform/video/videoTypes';
import { VIRTUAL_AGORA_PREFIXES } from '../videoStreamIds';
import { SlidesPicture, type SlidesPictureProps } from './SlidesPicture';
import { useMutedStream } from './useMutedStream';
import { VideoLayer } from './VideoLayer';

type Frames = {
  /** The session's own number at the backend. */
  virtualSessionId: number | null | undefined;
  slidesFrame?: boolean;
  speakerFrame?: boolean;
  /** Of a stream that comes from elsewhere. */
  forceRemoteUid?: number;
};

type UploadedVideoContentProps = Frames &
  SlidesPictureProps & {
    /** Without a size it fills the video area. */
    height?: DimensionValue;
    width?: DimensionValue;
    visible?: boolean;
    muted?: boolean;
    agoraEngine?: VideoEngine;
    channelId?: string;
  };

const { LIVE_STREAM_CAMERA, UPLOADED_VIDEO_CAMERA, UPLOADED_VIDEO_SLIDES } = VIRTUAL_AGORA_PREFIXES;

function uidOf({ virtualSessionId, slidesFrame, speakerFrame, forceRemoteUid }: Frames) {
  // A given number wins over the session and both frame flags; 0 counts as not given.
  if (forceRemoteUid) return forceRemoteUid;
  if (!virtualSessionId) return undefined;
  const camera = speakerFrame ? UPLOADED_VIDEO_CAMERA : LIVE_STREAM_CAMERA;
  // Slides win when both frame flags are set, as `camera` is then left unused.
  return virtualSessionId + (slidesFrame ? UPLOADED_VIDEO_SLIDES : camera);
}

/** A video that plays for the whole room: its slides, or its speaker. */
export function UploadedVideoContent(props: UploadedVideoContentProps) {
  const { visible, height, width } = props;
  const uid = uidOf(props);
  // Without `muted` the hook gets no engine and does nothing. When `muted` is switched off again,
  // the hook's cleanup turns the sound back on.
  useMutedStream(props.muted ? props.agoraEngine : undefined, uid);
  return (
    <VideoLayer visible={visible} style={{ height, width }}>
      {uid ? (
        <RemoteVideo
          uid={uid}
          channelId={props.channelId}
          renderMode="fit"
          zOrderMediaOverlay
          style={StyleSheet.absoluteFill}
        />
      ) : (
        <SlidesPicture {...props} />
      )}
    </VideoLayer>
  );
}
