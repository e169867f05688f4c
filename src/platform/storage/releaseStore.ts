import { keyValueStore, type KeyValueStore } from './keyValueStore';

/** Entries that are as safe on the device as the databases whose state they tell. */
export const releaseStore: KeyValueStore = keyValueStore;
