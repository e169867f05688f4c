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
