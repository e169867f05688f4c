/* global jest */
jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);
jest.mock('react-native-keyboard-controller', () =>
  require('react-native-keyboard-controller/jest'),
);
jest.mock('expo-audio', () => ({
  useAudioPlayer: jest.fn(() => ({})),
  createAudioPlayer: jest.fn(() => ({})),
}));
jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);
// The database's phone file is native; Node keeps its own, with the same statements.
jest.mock('../../src/platform/objectDatabase/storage', () =>
  require('../../src/platform/objectDatabase/storage.node'),
);
jest.mock('../../src/platform/storage/files', () =>
  require('../../src/platform/storage/files.node'),
);
// The system's encrypted store is native; here it lives as long as the test file.
jest.mock('expo-secure-store', () => {
  const entries = new Map();
  return {
    getItemAsync: async (key) => entries.get(key) ?? null,
    setItemAsync: async (key, value) => void entries.set(key, value),
    deleteItemAsync: async (key) => void entries.delete(key),
  };
});
// The device's network; a test can take it away with `setNetworkState`.
jest.mock('expo-network', () => {
  const listeners = new Set();
  let state = { type: 'WIFI', isConnected: true, isInternetReachable: true };
  return {
    NetworkStateType: { CELLULAR: 'CELLULAR' },
    getNetworkStateAsync: async () => state,
    addNetworkStateListener(listener) {
      listeners.add(listener);
      return { remove: () => listeners.delete(listener) };
    },
    setNetworkState(next) {
      state = next;
      listeners.forEach((listener) => listener(next));
    },
  };
});
