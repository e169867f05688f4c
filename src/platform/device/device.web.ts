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

export const restartApp = async () => window.location.reload();
