/*
 * Stacks the caller's video layers, a tap layer and the controls, and moves the area between its
 * place in the room and the whole screen. The orientation belongs to the parent: turning is
 * reported through `onSetOrientationIsPortrait`, and the new layout comes with the changed prop.
 * Whether the controls are shown is kept here, and taps, a mouse and keyboard focus all change it
 * through the same `show`.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useEffectEvent, useRef, useState, type ReactNode } from 'react';
import { Animated, Keyboard, Pressable, StyleSheet } from 'react-native';

import { DefaultButton } from '../../components/buttons/DefaultButton';
import { Icon } from '../../components/icons/Icon';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { followTurning, type ScreenTurning } from '../../platform/device/screenTurning';
import { onBackKeyInside } from '../../platform/screen/backKey';
import { motion } from '../../platform/screen/reducedMotion';
import { film, useIsSideBySide, useVideoHeight } from './RoomLayout';

type PresenterContainerProps = {
  /** Layers, one in front of the other. */
  children?: ReactNode;
  isBroadcasting: boolean;
  streamerExists?: boolean;
  /** Else the video lies across the whole screen. */
  orientationIsPortrait: boolean;
  onSetOrientationIsPortrait: (isPortrait: boolean) => void;
  /** Brings the other one of slides and presenter to the front. */
  onSwitchMainScreen: () => void;
  switchMainScreenButtonTitle: string;
  switchMainScreenButtonAllowed?: boolean;
};

/** The screen may turn while there is a video to see; answers how to turn it. */
function useTurning(isAllowed: boolean, isPortrait: boolean, report: (upright: boolean) => void) {
  const turning = useRef<ScreenTurning>(undefined);
  // Calls the latest `report` without being a dependency, so a new callback from the parent does
  // not restart the following of turns.
  const tell = useEffectEvent(report);
  useEffect(() => {
    // When the video ends, upright is reported at once; otherwise the area would stay on the whole
    // screen with no button to leave it.
    if (!isAllowed) return tell(true);
    const followed = followTurning((isSideways) => tell(!isSideways));
    turning.current = followed;
    return () => followed.stop();
  }, [isAllowed]);
  useEffect(() => {
    // While the video has the whole screen, the back key turns the screen upright; the returned
    // function is the effect's cleanup.
    if (!isPortrait) return onBackKeyInside(() => turning.current?.turn(false));
  }, [isPortrait]);
  // `turn` takes whether the screen should lie sideways. Upright, `isPortrait` is true and
  // `turn(true)` lays it on its side; on the whole screen `turn(false)` brings it back.
  return () => turning.current?.turn(isPortrait);
}

/** What lies over the video until it is tapped again. */
function useControls() {
  const [areShown, setAreShown] = useState(false);
  // The initialiser function runs for the first render only, so one animated value lasts as long
  // as the component.
  const [opacity] = useState(() => new Animated.Value(0));
  const show = (isWanted: boolean) => {
    // Changes at once while the opacity still glides: a strip that is fading out already lets
    // touches through.
    setAreShown(isWanted);
    const toValue = isWanted ? 1 : 0;
    Animated.timing(opacity, { toValue, duration: motion(300), useNativeDriver: false }).start();
  };
  return { areShown, opacity, show };
}

function useGlidingHeight() {
  // In a window 400 wide and 800 high this is 800 / 3.5, about 229, and 160 while the keyboard is
  // open; the animation bridges the two.
  const wanted = useVideoHeight();
  // Starts at the wanted height, so nothing glides when the room opens.
  const [height] = useState(() => new Animated.Value(wanted));
  useEffect(() => {
    // The native driver can't animate a height, hence `useNativeDriver: false` below.
    const duration = motion(250);
    Animated.timing(height, { toValue: wanted, duration, useNativeDriver: false }).start();
  }, [height, wanted]);
  return height;
}

/**
 * A finger also causes pointer events. Without this check its touch would show the controls, and
 * the press that follows could hide them again.
 */
const isMouse = ({ pointerType }: { pointerType: string }) => pointerType === 'mouse';

/** The video area of a room, with its controls. */
export function PresenterContainer(props: PresenterContainerProps) {
  const { orientationIsPortrait: isPortrait, switchMainScreenButtonAllowed = true } = props;
  // Turning and the strip with its button both need a running broadcast and somebody who streams.
  const hasVideo = props.isBroadcasting && !!props.streamerExists;
  const turn = useTurning(hasVideo, isPortrait, props.onSetOrientationIsPortrait);
  const { areShown, opacity, show } = useControls();
  const height = useGlidingHeight();
  const isSideBySide = useIsSideBySide();
  // Beside the panel the width and the film's 16:9 shape give the height; above it the gliding
  // height does. Neither applies on the whole screen.
  const column = isSideBySide ? film : { height };
  return (
    <Animated.View
      style={[styles.area, isPortrait ? column : styles.wholeScreen]}
      onPointerEnter={({ nativeEvent }) => isMouse(nativeEvent) && show(true)}
      onPointerLeave={({ nativeEvent }) => isMouse(nativeEvent) && show(false)}
    >
      {props.children}
      <Pressable
        style={styles.touched}
        aria-hidden
        tabIndex={-1}
        onPress={() => {
          // Closing the keyboard also gives the video back the height that writing had taken.
          Keyboard.dismiss();
          show(!areShown);
        }}
      />
      {!isPortrait && areShown && switchMainScreenButtonAllowed && (
        <DefaultButton
          title={props.switchMainScreenButtonTitle}
          onPress={props.onSwitchMainScreen}
          containerStyle={styles.switch}
        />
      )}
      {hasVideo && (
        <Animated.View
          style={[styles.strip, { opacity, pointerEvents: areShown ? 'auto' : 'none' }]}
          // Who comes with the keyboard must see where.
          onFocus={() => show(true)}
        >
          <LinearGradient colors={SHADE} style={styles.shade} />
          <Icon
            name={isPortrait ? 'fullscreen' : 'fullscreen-exit'}
            type="material-community"
            color={Palette.WHITE}
            hitSlopDefault
            accessibilityLabel={isPortrait ? 'Full screen' : 'Leave full screen'}
            onPress={() => {
              turn();
              // The controls would otherwise still lie over the video after the turn.
              show(false);
            }}
          />
        </Animated.View>
      )}
    </Animated.View>
  );
}

/**
 * Standing below the component is fine, as it is read only on rendering, after the module has run.
 */
const SHADE = [Palette.TRANSPARENT, 'rgba(0, 0, 0, 0.5)'] as const;

/**
 * The order in depth matters: the tap layer at 2 lies over the video layers and catches their
 * taps, and the buttons at 3 must lie above it to be pressed.
 */
const styles = StyleSheet.create({
  area: { width: '100%', overflow: 'hidden', backgroundColor: Palette.BLACK },
  wholeScreen: { ...StyleSheet.absoluteFill, zIndex: 1 },
  touched: { ...StyleSheet.absoluteFill, zIndex: 2 },
  switch: { position: 'absolute', zIndex: 3, top: spacing.xxl, left: spacing.xxl },
  strip: {
    position: 'absolute',
    zIndex: 3,
    left: 0,
    right: 0,
    bottom: 0,
    height: 65,
    paddingRight: spacing.l,
    paddingBottom: 17,
    alignItems: 'flex-end',
    justifyContent: 'flex-end',
  },
  shade: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
