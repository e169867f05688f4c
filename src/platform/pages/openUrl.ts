import * as WebBrowser from 'expo-web-browser';
import { Linking, Platform } from 'react-native';

export type InAppBrowserOptions = {
  toolbarColor?: string;
  secondaryToolbarColor?: string;
  controlsColor?: string;
};
export type BrowserResult = { type: string };

/**
 * Hands the address to the system; fails when nothing opens it. In browsers `closeInAppBrowser`
 * closes the page again, if the app `willClose` it.
 */
export const openUrl = async (url: string, _willClose = false): Promise<void> => {
  await Linking.openURL(url);
};

/** Some Android browsers don't show pages over other apps. */
export async function canOpenInAppBrowser(): Promise<boolean> {
  if (Platform.OS === 'ios') return true;
  return !!(await WebBrowser.getCustomTabsSupportingBrowsersAsync()).preferredBrowserPackage;
}

/** Android's browser is an app of its own: nothing closes it from here. */
export const closeInAppBrowser = async (): Promise<void> => {
  if (Platform.OS === 'ios') await WebBrowser.dismissBrowser().catch(() => undefined);
};

/** Answers when the user closes the page. */
export async function openInAppBrowser(
  url: string,
  options: InAppBrowserOptions = {},
): Promise<BrowserResult> {
  await closeInAppBrowser();
  return WebBrowser.openBrowserAsync(url, {
    ...options,
    dismissButtonStyle: 'done',
    readerMode: false,
    presentationStyle: WebBrowser.WebBrowserPresentationStyle.FULL_SCREEN,
    showTitle: true,
    enableBarCollapsing: true,
    enableDefaultShareMenuItem: true,
  });
}
