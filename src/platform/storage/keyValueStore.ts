import AsyncStorage from '@react-native-async-storage/async-storage';

import { dataOwner } from './dataOwner';

export type KeyValueStore = {
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
  keys(): Promise<string[]>;
};

/**
 * Texts in the clear, on every platform. Calls take effect in the order in which they were made:
 * the phones' modules queue them, the browser's store does them at once.
 */
export const keyValueStore: KeyValueStore = {
  get: (key) => AsyncStorage.getItem(key),
  async set(key, value) {
    dataOwner.check();
    await AsyncStorage.setItem(key, value);
  },
  async remove(key) {
    dataOwner.check();
    await AsyncStorage.removeItem(key);
  },
  keys: async () => [...(await AsyncStorage.getAllKeys())],
};
