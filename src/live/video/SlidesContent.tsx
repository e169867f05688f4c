/*
 * Shows a speaker's shared slides as a remote video stream, or a picture when there are none to
 * show. The user's role decides whether slides count as shared, and the stream's id is derived
 * from the same user. Because of `memo` it renders again only when a prop changes by identity, so
 * a `user` object built anew each time defeats that.
 */
import { memo } from 'react';
import { Platform, StyleSheet, type DimensionValue } from 'react-native';

import { RemoteVideo } from '../../platform/video/VideoViews';
import type { VideoEngine } from '../../platform/video/videoTypes';
import { createSlidesAgoraRemoteUid } from '../videoStreamIds';
import type { VirtualEventUser } from '../virtualTypes';
import { SlidesPicture, type SlidesPictureProps } from './SlidesPicture';
import { useMutedStream } from './useMutedStream';
import { VideoLayer } from './VideoLayer';

type SlidesContentProps = SlidesPictureProps & {
  /** Whose slides; without one a picture stands there. */
  user?: VirtualEventUser;
  /** Without a size it fills the video area. */
  height?: DimensionValue;
  width?: DimensionValue;
  visible?: boolean;
  agoraEngine?: VideoEngine;
  channelId?: string;
  forceShowPlaceholder?: boolean;
  forceMute?: boolean;
};

/**
 * Slides of a user with any other role are not shown; the picture stands there instead.
 */
const SPEAKERS = ['presenter', 'roundTableHost', 'moderator'];

/** The slides that a speaker shares. */
export const SlidesContent = memo(function SlidesContent(props: SlidesContentProps) {
  const { user, visible, height, width, channelId } = props;
  const { forceMute = true, forceShowPlaceholder = false } = props;
  // Without a `UserId` there is no stream id, and no remote video is mounted.
  const uid = user?.UserId ? createSlidesAgoraRemoteUid(user) : undefined;
  // A hook can't be called conditionally, so `forceMute={false}` withholds the engine instead.
  useMutedStream(forceMute ? props.agoraEngine : undefined, uid);
  const isShared = !!user && SPEAKERS.includes(user.role) && !forceShowPlaceholder;
  // On Android the picture is left out while slides are shared; elsewhere it stays behind the
  // video.
  return (
    <VideoLayer visible={visible} style={{ height, width }}>
      {(!isShared || Platform.OS !== 'android') && <SlidesPicture {...props} />}
      {isShared && uid !== undefined && (
        <RemoteVideo
          uid={uid}
          channelId={channelId}
          renderMode="fit"
          zOrderMediaOverlay
          style={StyleSheet.absoluteFill}
        />
      )}
    </VideoLayer>
  );
});
