import type { DeviceFacts } from './device';

export type { DeviceFacts };

const { innerWidth, innerHeight, devicePixelRatio } = window;
const browserVersion = /(?:Firefox|Edg|Chrome|Version)\/(\d+)/.exec(navigator.userAgent)?.[1];

export const device: DeviceFacts = {
  // A browser does not tell tablets from phones.
  isTablet: Math.min(innerWidth, innerHeight) >= 600,
  modelId: 'browser',
  systemVersion: browserVersion ?? '0',
  pixelRatio: devicePixelRatio,
  window: { width: innerWidth, height: innerHeight },
  statusBarHeight: 0,
  appVersion: '',
  buildVersion: '',
};

// A page neither turns the screen nor has a splash screen.
const nothing = async () => undefined;

export const lockPortrait = nothing;
export const lockLandscape = nothing;
export const unlockOrientation = nothing;
export const keepSplash = nothing;
export const hideSplash = nothing;

/** A dialog that has just closed takes a step back in the history, which cancels a reload. */
export async function restartApp() {
  const reload = () => window.location.reload();
  // During the step Chrome may ignore it, too.
  window.addEventListener('popstate', () => setTimeout(reload, 100));
  reload();
}
