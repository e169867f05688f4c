import type { BrowserResult, InAppBrowserOptions } from './openUrl';

export type { BrowserResult, InAppBrowserOptions };

/** Such an address would run in the app's own page. */
const RUNS_SCRIPT = ['javascript:', 'vbscript:', 'data:', 'blob:'];

let ownTab: Window | null = null;

/** What opens a tab may close it. The page itself must not reach the app's. */
function openOwnTab(url: string) {
  ownTab = window.open('about:blank', '_blank');
  if (!ownTab) throw new Error('The browser has blocked the page.');
  ownTab.opener = null;
  ownTab.location.href = url;
}

export async function openUrl(url: string, willClose = false): Promise<void> {
  const { protocol } = new URL(url, window.location.href);
  if (RUNS_SCRIPT.includes(protocol)) throw new Error(`Refused to open a ${protocol} address.`);
  if (['mailto:', 'tel:', 'sms:'].includes(protocol)) window.location.assign(url);
  else if (willClose) openOwnTab(url);
  else window.open(url, '_blank', 'noopener');
}

/** A tab of the browser serves better than a window inside it. */
export const canOpenInAppBrowser = async (): Promise<boolean> => false;

/** Other pages have a tab that stays the user's. */
export async function closeInAppBrowser(): Promise<void> {
  ownTab?.close();
  ownTab = null;
}

export async function openInAppBrowser(
  url: string,
  _options: InAppBrowserOptions = {},
): Promise<BrowserResult> {
  await openUrl(url);
  return { type: 'opened' };
}
