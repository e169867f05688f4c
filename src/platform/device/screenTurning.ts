import { addOrientationChangeListener, Orientation } from 'expo-screen-orientation';
import { Platform } from 'react-native';

import { device, lockLandscape, lockPortrait, unlockOrientation } from './device';

/** Lets a picture lie across the whole screen. */
export type ScreenTurning = {
  turn(isSideways: boolean): void;
  /** The phone stands upright again. */
  stop(): void;
};

const SIDEWAYS = [Orientation.LANDSCAPE_LEFT, Orientation.LANDSCAPE_RIGHT];

/** Calls `onTurn` when the user turns the phone, or `turn` is called. */
export function followTurning(onTurn: (isSideways: boolean) => void): ScreenTurning {
  // A tablet shows the picture large without being turned.
  if (device.isTablet) return { turn: onTurn, stop: () => undefined };
  void unlockOrientation();
  const subscription = addOrientationChangeListener(({ orientationInfo: { orientation } }) => {
    onTurn(SIDEWAYS.includes(orientation));
    // Android would fall back at once to the way in which the phone is held.
    if (Platform.OS === 'ios') void unlockOrientation();
  });
  return {
    turn(isSideways) {
      // Systems may refuse to turn; the picture still becomes large.
      onTurn(isSideways);
      void (isSideways ? lockLandscape() : lockPortrait());
    },
    stop() {
      subscription.remove();
      void lockPortrait();
    },
  };
}
