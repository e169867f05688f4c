/*
 * Shows a picture large by giving the page the whole screen, and on phones also asks for
 * landscape. `onTurn` hears of it from three sides: a call of `turn`, a rotation of the phone, and
 * the end of full screen.
 */
import { device } from './device';
import type { ScreenTurning } from './screenTurning';

export type { ScreenTurning };

/** Only some phones' browsers can be turned, and only while the page has the whole screen. */
type Turnable = ScreenOrientation & { lock?: (orientation: 'landscape') => Promise<void> };

async function fillScreen() {
  await document.documentElement.requestFullscreen?.();
  if (!device.isTablet) await (screen.orientation as Turnable | undefined)?.lock?.('landscape');
}

const leaveFullScreen = async () => {
  if (document.fullscreenElement) await document.exitFullscreen();
};

export function followTurning(onTurn: (isSideways: boolean) => void): ScreenTurning {
  const onRotation = () => {
    if (!device.isTablet) onTurn(screen.orientation.type.startsWith('landscape'));
  };
  const onFullScreen = () => {
    // Escape ends full screen without a call of `turn`, so the picture has to be told here.
    if (!document.fullscreenElement) onTurn(false);
  };
  const quietly = (work: Promise<void>) => void work.catch(() => undefined);
  screen.orientation?.addEventListener('change', onRotation);
  document.addEventListener('fullscreenchange', onFullScreen);
  return {
    turn(isSideways) {
      // Told before the browser answers, so a refusal still leaves the picture large.
      onTurn(isSideways);
      quietly(isSideways ? fillScreen() : leaveFullScreen());
    },
    stop() {
      screen.orientation?.removeEventListener('change', onRotation);
      // Removed before full screen ends, or that end would call `onTurn` after the stop.
      document.removeEventListener('fullscreenchange', onFullScreen);
      quietly(leaveFullScreen());
    },
  };
}
