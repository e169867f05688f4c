import { useEventListener } from 'expo';
import { useVideoPlayer, VideoView, type VideoPlayer } from 'expo-video';
import { useEffect, useImperativeHandle } from 'react';
import { Platform, StyleSheet } from 'react-native';

import { encrypted } from '../pages/encrypted';
import { REPORT_EVERY, type PlaybackOrder, type RecordedVideoProps } from './recordedVideoTypes';

export type * from './recordedVideoTypes';

async function follow(player: VideoPlayer, uri: string, order: PlaybackOrder) {
  const { shouldPlay, positionMillis, seekMillisToleranceBefore = 0 } = order;
  if (player.status === 'error') await player.replaceAsync(uri);
  player.seekTolerance = {
    toleranceBefore: seekMillisToleranceBefore / 1000,
    toleranceAfter: (order.seekMillisToleranceAfter ?? 0) / 1000,
  };
  if (positionMillis !== undefined) player.currentTime = positionMillis / 1000;
  if (shouldPlay) player.play();
  else player.pause();
}

function mute(player: VideoPlayer, muted: boolean) {
  player.muted = muted;
}

/** On iOS a video that has ended stays at its end, whatever is pressed. */
function rewind(player: VideoPlayer) {
  player.currentTime = 0;
}

/** A video file with the system's controls; it fills the box around it. */
export function RecordedVideo(props: RecordedVideoProps) {
  const { muted, hasControls, onStatus, onLoad, onError, onFullScreenChange, ref } = props;
  const uri = encrypted(props.uri);
  const player = useVideoPlayer(uri, (created) => {
    created.timeUpdateEventInterval = REPORT_EVERY / 1000;
  });
  useImperativeHandle(ref, () => ({ setStatusAsync: (order) => follow(player, uri, order) }));
  useEffect(() => mute(player, muted), [player, muted]);

  const report = (changes = {}) =>
    onStatus({
      isPlaying: player.playing,
      positionMillis: player.currentTime * 1000,
      didJustFinish: false,
      ...changes,
    });
  useEventListener(player, 'timeUpdate', () => report());
  useEventListener(player, 'playingChange', ({ isPlaying }) => report({ isPlaying }));
  useEventListener(player, 'playToEnd', () => {
    report({ isPlaying: false, didJustFinish: true });
    if (Platform.OS === 'ios') rewind(player);
  });
  useEventListener(player, 'sourceLoad', () => onLoad?.());
  useEventListener(player, 'statusChange', ({ status, error }) => {
    if (status === 'error') onError?.(error);
  });
  return (
    <VideoView
      player={player}
      contentFit="contain"
      nativeControls={hasControls}
      // Android's other kind lies in front of whatever covers it, such as another video.
      surfaceType="textureView"
      onFullscreenEnter={onFullScreenChange}
      onFullscreenExit={onFullScreenChange}
      style={StyleSheet.absoluteFill}
    />
  );
}
