import type { BrowserResult, InAppBrowserOptions } from './openUrl';

export type { BrowserResult, InAppBrowserOptions };

/** Such an address would run in the app's own page. */
const RUNS_SCRIPT = ['javascript:', 'vbscript:', 'data:', 'blob:'];

export async function openUrl(url: string): Promise<void> {
  const { protocol } = new URL(url, window.location.href);
  if (RUNS_SCRIPT.includes(protocol)) throw new Error(`Refused to open a ${protocol} address.`);
  if (['mailto:', 'tel:', 'sms:'].includes(protocol)) window.location.assign(url);
  else window.open(url, '_blank', 'noopener');
}

/** A tab of the browser serves better than a window inside it. */
export const canOpenInAppBrowser = async (): Promise<boolean> => false;

/** The page has a tab of its own, which stays the user's. */
export const closeInAppBrowser = async (): Promise<void> => undefined;

export async function openInAppBrowser(
  url: string,
  _options: InAppBrowserOptions = {},
): Promise<BrowserResult> {
  await openUrl(url);
  return { type: 'opened' };
}
