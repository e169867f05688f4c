/* global jest */
// Screens wait for real servers: a second is too short on a busy machine. Read by itself, since the
// whole library wants to clean up after tests, which are not there yet.
require('@testing-library/react-native/dist/config').configure({ asyncUtilTimeout: 20_000 });
// Both on purpose: parameters carry live objects, and a tab bears the name of the page in it.
const { warn } = console;
const MEANT =
  /^(Non-serializable values were found in the nav|Found screens with the same name nested)/;
console.warn = (...words) => MEANT.test(words[0]) || warn(...words);
jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);
jest.mock('react-native-keyboard-controller', () =>
  require('react-native-keyboard-controller/jest'),
);
jest.mock('@gorhom/bottom-sheet', () => ({
  __esModule: true,
  ...require('@gorhom/bottom-sheet/mock'),
}));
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
// The device's scheduler. A test looks at what waits there, taps it with `tap`, and may refuse access
// with `setAccess`.
jest.mock('expo-notifications', () => {
  let access = { granted: true, canAskAgain: true };
  let alarms = { granted: true };
  const scheduled = new Map();
  const listeners = new Set();
  let last = null;
  return {
    AndroidImportance: { HIGH: 6 },
    SchedulableTriggerInputTypes: { DATE: 'date' },
    setNotificationChannelAsync: async () => null,
    setNotificationHandler: () => undefined,
    getPermissionsAsync: async () => access,
    requestPermissionsAsync: async () => access,
    getExactAlarmPermissionsAsync: async () => alarms,
    requestExactAlarmPermissionsAsync: async () => (alarms = { granted: true }),
    getAllScheduledNotificationsAsync: async () => [...scheduled.values()],
    async scheduleNotificationAsync(request) {
      scheduled.set(request.identifier, JSON.parse(JSON.stringify(request)));
      return request.identifier;
    },
    cancelScheduledNotificationAsync: async (id) => void scheduled.delete(id),
    cancelAllScheduledNotificationsAsync: async () => scheduled.clear(),
    getLastNotificationResponse: () => last,
    clearLastNotificationResponse: () => (last = null),
    addNotificationResponseReceivedListener(listener) {
      listeners.add(listener);
      return { remove: () => listeners.delete(listener) };
    },
    scheduled,
    setAccess({ mayShow, mayAlarm }) {
      access = { granted: mayShow, canAskAgain: false };
      alarms = { granted: mayAlarm };
    },
    tap(id) {
      last = { notification: { request: scheduled.get(id) } };
      scheduled.delete(id);
      listeners.forEach((listener) => listener(last));
    },
  };
});
// The device's calendars. A test reads their entries, and may refuse access with `setAccess`.
jest.mock('expo-calendar', () => {
  const entries = new Map();
  let status = 'granted';
  const entryOf = (id) => ({
    id,
    update: async (details) => void entries.set(id, details),
    delete: async () => void entries.delete(id),
  });
  const personal = {
    allowsModifications: true,
    async createEvent(details) {
      const id = `entry ${entries.size + 1}`;
      entries.set(id, details);
      return entryOf(id);
    },
  };
  return {
    EntityTypes: { EVENT: 'event' },
    getCalendarPermissions: async () => ({ status }),
    requestCalendarPermissions: async () => ({ status }),
    getDefaultCalendarSync: () => personal,
    getCalendars: async () => [{ ...personal, isPrimary: true }],
    ExpoCalendarEvent: {
      async get(id) {
        if (!entries.has(id)) throw new Error('No such entry');
        return entryOf(id);
      },
    },
    entries,
    setAccess: (next) => (status = next),
  };
});
