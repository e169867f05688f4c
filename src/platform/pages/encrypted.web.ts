import type { encrypted as Phone } from './encrypted';

/** Browsers do so by themselves. */
export const encrypted: typeof Phone = (url) => url;
