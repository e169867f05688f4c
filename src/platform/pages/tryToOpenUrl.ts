import { openUrl } from './openUrl';

/** For a tap: a device that has no phone, mail program or browser does nothing. */
export const tryToOpenUrl = (url: string) => void openUrl(url).catch(() => undefined);
