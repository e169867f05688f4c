import type { StoreVersion } from './storeVersion';

export type { StoreVersion };

/** A page is as new as its last load. */
export const checkStoreVersion = async (_version: string): Promise<StoreVersion> => ({
  needsUpdate: false,
  storeUrl: '',
});
