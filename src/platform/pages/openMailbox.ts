import { Platform } from 'react-native';

import { tryToOpenUrl } from './tryToOpenUrl';

/** Leads to the inbox. Browsers let an address open a new message only: they have none. */
export const openMailbox: (() => void) | undefined =
  Platform.OS === 'ios' ? () => tryToOpenUrl('message:') : undefined;
