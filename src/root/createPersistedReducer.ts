import type { Reducer } from '@reduxjs/toolkit';
import {
  createMigrate,
  persistReducer,
  type MigrationManifest,
  type PersistConfig,
  type Storage,
} from 'redux-persist';

import { keyValueStore } from '../platform/storage/keyValueStore';
import { migrations, STATE_VERSION } from './migrations';

export type PersistedStorage = Storage & {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, text: string): Promise<void>;
};

const plainStorage: PersistedStorage = {
  getItem: keyValueStore.get,
  setItem: keyValueStore.set,
  removeItem: keyValueStore.remove,
};

/** Giving up earlier would write the initial state over what a slow device still reads. */
const RESTORE_LIMIT = 30000;

const migrate = createMigrate(migrations as unknown as MigrationManifest, { debug: false });

type Options<State> = Pick<PersistConfig<State>, 'transforms'> & { storage?: PersistedStorage };

/** Keeps the fields named in `whitelist`, or every field, on the device under `key`. */
export function createPersistedReducer<State>(
  key: string,
  whitelist: (keyof State & string)[],
  reducer: Reducer<State>,
  { storage = plainStorage, transforms }: Options<State> = {},
): Reducer<State> {
  const config = {
    key,
    storage,
    transforms,
    version: STATE_VERSION,
    migrate,
    timeout: RESTORE_LIMIT,
    ...(whitelist.length > 0 && { whitelist }),
  };
  return persistReducer(config, reducer) as unknown as Reducer<State>;
}
