/*
 * Draws a row with a camera switch, an optional end button and a microphone switch, and gives each
 * press of a switch two effects: the parent is told the new state first, then the engine is asked
 * to mute or unmute. The component keeps no state of its own, so a switch looks different only
 * once the parent has passed the new value back in the props. If the engine refuses, the parent is
 * told that the device is muted and the user gets an alert.
 */
import { StyleSheet, View } from 'react-native';

import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import type { VideoEngine } from '../../platform/video/videoTypes';
import { showRefusal } from '../requestAndroidCameraAndAudioPermission';

type BottomBarControllerProps = {
  /** Else it lies over the video. */
  orientationIsPortrait: boolean;
  isAudioMuted: boolean;
  isVideoMuted: boolean;
  onToggleVideo: (isMuted: boolean) => void;
  onToggleMicrophone: (isMuted: boolean) => void;
  /** Without it there is no button that ends the call. */
  onEndCall?: () => void;
  /**
   * While it is undefined, a press still changes the parent's state, but no device is asked.
   */
  agoraEngine: VideoEngine | undefined;
};

/** Camera, microphone and the end of a call. */
export function BottomBarController(props: BottomBarControllerProps) {
  const { orientationIsPortrait: isPortrait, isAudioMuted, isVideoMuted, agoraEngine } = props;

  // `isMuted` is the state that is wanted, not the present one: with the camera off,
  // `isVideoMuted` is true, so a press hands false to both callbacks.
  const toggle = (
    isMuted: boolean,
    tell: (isMuted: boolean) => void,
    mute: (isMuted: boolean) => Promise<void> | undefined,
  ) => {
    // Told before the engine answers, so the switch moves at once and not when the promise
    // settles.
    tell(isMuted);
    // Without an engine `mute` returns undefined, and `?.` then skips the handler.
    mute(isMuted)?.catch(() => {
      // A camera that can't be turned on goes from true to false and back to true, so its switch
      // ends as off.
      tell(true);
      // Such as a camera that the member has refused since.
      showRefusal();
    });
  };
  return (
    <View style={[styles.bar, isPortrait ? styles.below : styles.over]}>
      <DeviceButton
        icon="video"
        name="Camera"
        isOff={isVideoMuted}
        onPress={() =>
          toggle(!isVideoMuted, props.onToggleVideo, (isMuted) =>
            agoraEngine?.muteLocalVideoStream(isMuted),
          )
        }
      />
      {props.onEndCall && (
        <Touchable aria-label="End call" onPress={props.onEndCall} style={styles.button}>
          <Icon name="call-end" size={22} color={Palette.RED} />
        </Touchable>
      )}
      <DeviceButton
        icon="microphone"
        name="Microphone"
        isOff={isAudioMuted}
        onPress={() =>
          toggle(!isAudioMuted, props.onToggleMicrophone, (isMuted) =>
            agoraEngine?.muteLocalAudioStream(isMuted),
          )
        }
      />
    </View>
  );
}

type DeviceButtonProps = { icon: string; name: string; isOff: boolean; onPress: () => void };

/**
 * The switch is checked while the device is on, the reverse of `isOff`. The icon's name is built
 * from the same flag: `microphone` becomes `microphone-off`.
 */
const DeviceButton = ({ icon, name, isOff, onPress }: DeviceButtonProps) => (
  <Touchable
    role="switch"
    aria-label={name}
    aria-checked={!isOff}
    onPress={onPress}
    style={[styles.button, isOff && styles.off]}
  >
    <Icon
      name={isOff ? `${icon}-off` : icon}
      type="material-community"
      size={22}
      color={isOff ? Palette.WHITE : Palette.BLACK_87}
    />
  </Touchable>
);

/**
 * `below` leaves the bar in the flow of the page, while `over` takes it out and floats it at the
 * bottom of its parent.
 */
const styles = StyleSheet.create({
  bar: {
    zIndex: 4,
    minHeight: 96,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s,
  },
  below: { backgroundColor: Palette.WHITE, borderTopWidth: 1, borderTopColor: Palette.GRAY1 },
  // Above the host's name.
  over: { position: 'absolute', bottom: spacing.l, alignSelf: 'center' },
  button: {
    width: 48,
    height: 48,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: Palette.GRAY1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Palette.WHITE,
  },
  off: { backgroundColor: Palette.RED_1, borderColor: Palette.RED_1 },
});
