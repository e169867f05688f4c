import { ErrorService } from '../app/ErrorService';
import { parseCommonUrl } from '../app/requests/linkAddress';
import { parseColor } from '../components/theme/colorMath';
import { getBarColor, getHeaderTintColor } from '../components/theme/colors';
import { device, lockPortrait, unlockOrientation } from '../platform/device/device';
import {
  canOpenInAppBrowser,
  openInAppBrowser,
  openUrl,
  type BrowserResult,
} from '../platform/pages/openUrl';

type PageToOpen = {
  url: string;
  /** Colours the browser's bars. */
  primaryColor?: string;
  callback?: (result: BrowserResult) => void;
  /** The app closes the page, with `closeInAppBrowser`. */
  willClose?: boolean;
};

/** The Android toolbar takes no see-through colours. */
const toHexText = (color: string) =>
  `#${(parseColor(color) ?? [0, 0, 0])
    .slice(0, 3)
    .map((part) => part.toString(16).padStart(2, '0'))
    .join('')}`;

/** Addresses may carry the user's token, and system errors quote the address. */
export function showLinkError(error: unknown, url: string, context: string): void {
  const text = error instanceof Error ? error.message : String(error);
  const message = text.replaceAll(url, url.split(/[?#]/)[0]!);
  ErrorService.showErrorAlert({ error: new Error(message), context });
}

async function openInside({ url, primaryColor, callback }: PageToOpen) {
  const controlsColor = getHeaderTintColor();
  const result = await openInAppBrowser(url, {
    toolbarColor: primaryColor || getBarColor(),
    controlsColor,
    secondaryToolbarColor: toHexText(controlsColor),
  });
  if (!device.isTablet) await lockPortrait();
  callback?.(result);
}

/** Shows a web page over the app, or in the browser where the app has none of its own. */
export async function openLinkInNativeBrowser(page: PageToOpen): Promise<void> {
  const url = parseCommonUrl(page.url);
  try {
    await unlockOrientation();
    if (await canOpenInAppBrowser()) await openInside({ ...page, url });
    else await openUrl(url, page.willClose);
  } catch (error) {
    showLinkError(error, url, 'Open link in native browser');
  }
}
