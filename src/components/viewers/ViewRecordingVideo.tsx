/*
 * Plays a recorded video in a placed box, first under a play button of its own and then with the
 * player's controls. Orders go to the player through one ref, from the button, from the parent's
 * handle and when the screen loses focus. What the player reports comes back as status, which sets
 * the playing state and feeds the usage sample. Entering or leaving full screen may turn a phone.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState, type Ref } from 'react';
import {
  StyleSheet,
  useWindowDimensions,
  View,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import { ErrorService } from '../../app/ErrorService';
import { device, lockLandscape, lockPortrait } from '../../platform/device/device';
import {
  RecordedVideo,
  type PlaybackStatus,
  type VideoControl,
} from '../../platform/media/RecordedVideo';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { radii, TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useRecordingSample } from './useRecordingSample';

type ViewRecordingVideoProps = {
  uri: string;
  /** The session's. */
  id: string;
  /**
   * Together with the height this sizes the box and tells whether the video is wide enough to turn
   * for.
   */
  width: number;
  height: number;
  /** Which of several videos in one place is in front. */
  zIndex: number;
  setRef?: Ref<VideoControl>;
  onPlaybackStatusChanged?: (status: PlaybackStatus) => void;
  onLoad?: () => void;
  onError?: () => void;
  muted?: boolean;
  recordAnalyticsSample?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
};

/** Phones turn for a wide video in full screen, and stand upright again after it. */
function useTurning(isWide: boolean) {
  const window = useWindowDimensions();
  const standUp = () => void (device.isTablet || lockPortrait());
  // Returns standUp as the cleanup, so it runs when the video goes away, even in the middle of
  // full screen.
  useEffect(() => standUp, []);
  // Called on entering and on leaving alike; the window tells them apart. A 320 by 180 video in a
  // 390 by 844 window locks landscape. Once the window is 844 by 390, the next call stands the
  // phone up.
  return () => (isWide && window.height > window.width ? void lockLandscape() : standUp());
}

/** A recorded video file. It begins with a large play button, then has the system's controls. */
export function ViewRecordingVideo(props: ViewRecordingVideoProps) {
  const { uri, id, width, height, zIndex, setRef, muted = false, onPlaybackStatusChanged } = props;
  const [isPlaying, setIsPlaying] = useState(false);
  const [hasStarted, setHasStarted] = useState(false);
  const control = useRef<VideoControl>(null);
  const turn = useTurning(width > height);
  // The ref is read at the time of the order, so an order given before the player exists does
  // nothing.
  useImperativeHandle(setRef, () => ({
    setStatusAsync: async (order) => control.current?.setStatusAsync(order),
  }));
  useRecordingSample({
    playing: isPlaying,
    url: uri,
    timeslotId: id,
    sampleName: 'viewPosterPitchRecordingOnDemand',
    extraCondition: !!props.recordAnalyticsSample,
  });

  const isInFront = useIsFocused();
  // Reads the latest hasStarted without being a dependency, so the effect below runs on a change
  // of focus only. A video that never started gets no order.
  const stop = useEffectEvent(() => {
    if (hasStarted) void control.current?.setStatusAsync({ shouldPlay: false });
  });
  useEffect(() => {
    // Nobody hears it below another screen.
    if (!isInFront) stop();
  }, [isInFront]);

  const start = () => {
    // Set before any status arrives, so the button gives way to the controls at once.
    setHasStarted(true);
    void control.current?.setStatusAsync({ shouldPlay: true });
  };
  const follow = (status: PlaybackStatus) => {
    setIsPlaying(status.isPlaying);
    // The parent can start the video through its handle, without the button. A pause doesn't reset
    // this, so the controls stay.
    if (status.isPlaying) setHasStarted(true);
    onPlaybackStatusChanged?.(status);
  };
  const fail = (error: unknown) => {
    // Whoever has not asked for the video learns of it with the first press.
    if (hasStarted) ErrorService.showErrorAlert({ error, context: 'play recorded video' });
    // Brings the play button back for another try.
    setHasStarted(false);
    props.onError?.();
  };
  return (
    <View style={[styles.box, { width, height, zIndex, elevation: zIndex }, props.containerStyle]}>
      <RecordedVideo
        ref={control}
        uri={uri}
        muted={muted}
        hasControls={hasStarted}
        onStatus={follow}
        onLoad={props.onLoad}
        onError={fail}
        onFullScreenChange={turn}
      />
      {!hasStarted && (
        <Touchable aria-label="Play" style={styles.play} onPress={start}>
          <Icon name="play-arrow" size={24} color={Palette.WHITE} />
        </Touchable>
      )}
    </View>
  );
}

/**
 * With all four edges at 0 and a fixed size, the auto margin centres the button.
 */
const styles = StyleSheet.create({
  box: { position: 'absolute', backgroundColor: Palette.LIGHTGRAY4 },
  play: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    right: 0,
    margin: 'auto',
    width: TOUCH_TARGET,
    height: TOUCH_TARGET,
    borderRadius: radii.pill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Palette.BLACK_54,
  },
});
