import { reloadAppAsync } from 'expo';
import * as Application from 'expo-application';
import * as Device from 'expo-device';
import * as ScreenOrientation from 'expo-screen-orientation';
import * as SplashScreen from 'expo-splash-screen';
import { Dimensions, PixelRatio, StatusBar } from 'react-native';

export type DeviceFacts = {
  isTablet: boolean;
  modelId: string;
  systemVersion: string;
  pixelRatio: number;
  /** The window's size at the start. */
  window: { width: number; height: number };
  /** 0 where the system keeps the app below its status bar. */
  statusBarHeight: number;
  appVersion: string;
  buildVersion: string;
};

const { width, height } = Dimensions.get('window');

export const device: DeviceFacts = {
  isTablet: Device.deviceType === Device.DeviceType.TABLET,
  modelId: Device.modelId ?? Device.modelName ?? '',
  systemVersion: Device.osVersion ?? '',
  pixelRatio: PixelRatio.get(),
  window: { width, height },
  statusBarHeight: StatusBar.currentHeight ?? 0,
  appVersion: Application.nativeApplicationVersion ?? '',
  buildVersion: Application.nativeBuildVersion ?? '',
};

// A device that refuses to turn or to show its splash screen is no reason to stop.
const quietly = (work: Promise<unknown>) =>
  work.then(
    () => undefined,
    () => undefined,
  );

const { OrientationLock } = ScreenOrientation;

export const lockPortrait = () => quietly(ScreenOrientation.lockAsync(OrientationLock.PORTRAIT_UP));
export const lockLandscape = () => quietly(ScreenOrientation.lockAsync(OrientationLock.LANDSCAPE));
export const unlockOrientation = () => quietly(ScreenOrientation.unlockAsync());

/** Call it before the first screen: else the splash screen goes by itself. */
export const keepSplash = () => quietly(SplashScreen.preventAutoHideAsync());
export const hideSplash = () => quietly(SplashScreen.hideAsync());

export const restartApp = () => quietly(reloadAppAsync());
