import { Platform } from 'react-native';
import { device } from './device';

export type ScreenClass = {
  ios: boolean;
  tablet: boolean;
  /** An iPhone with a notch or an island. */
  notch: boolean;
  width: number;
  height: number;
  pixelRatio: number;
};

/** The key under which an organiser's picture lists the file for this class of screen. */
export function deviceImageKey(screen: ScreenClass): string {
  if (!screen.ios) return androidKey(screen);
  if (screen.tablet) return screen.pixelRatio >= 2 ? 'ipad_retina' : 'ipad_low';
  return `iphone_${iphoneClass(screen)}`;
}

function iphoneClass({ width, height, pixelRatio, notch }: ScreenClass) {
  const sides = [width, height].sort((a, b) => a - b).join('x');
  if (pixelRatio < 2) return 'low';
  if (height === 568 || sides === '320x568') return '5';
  if (sides === '375x667' && pixelRatio !== 3) return '6';
  if (height === 736 || height === 414) return '6plus';
  if (notch) return 'x';
  return height === 375 || height === 667 ? '6' : 'retina';
}

const DENSITIES: [number, string][] = [
  [1, 'mdpi'],
  [1.5, 'hdpi'],
  [2, 'xhdpi'],
  [3, 'xxhdpi'],
];

function androidKey({ tablet, width, height, pixelRatio }: ScreenClass) {
  const density = DENSITIES.find(([limit]) => pixelRatio <= limit)?.[1] ?? 'xxxhdpi';
  const long = (Math.max(width, height) * 3) / 5 >= Math.min(width, height) - 1;
  return `${tablet ? 'android_tablet' : 'android'}_${density}${long ? '_long' : ''}`;
}

function thisDevice(): ScreenClass {
  const { isTablet: tablet, pixelRatio, window } = device;
  const ios = Platform.OS === 'ios';
  const notch = ios && !tablet && Math.max(window.width, window.height) >= 780;
  return { ios, tablet, notch, pixelRatio, ...window };
}

// Turning the phone must not ask for other files, so the key is made once.
const ownKey = deviceImageKey(thisDevice());

export const getDeviceImageKey = () => ownKey;
