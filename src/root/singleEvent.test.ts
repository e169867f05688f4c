/*
 * Starts the app's store as a single event's build would and checks that the stored event survives
 * the slow start. The setting, the delayed storage and the stored state all have to be in place
 * before `createStore` runs.
 */
import { waitFor } from '@testing-library/react-native';

import { buildConfig } from '../app/build/buildConfig';
import { keyValueStore } from '../platform/storage/keyValueStore';

test('the app of a single event starts with that event', async () => {
  buildConfig.properties.app.isSingleConference = true;
  // Phones answer one key after the other, this one last.
  const { get } = keyValueStore;
  keyValueStore.get = async (key) => {
    if (key.includes('installation')) await new Promise((resolve) => setTimeout(resolve, 20));
    return get(key);
  };
  // Loaded only now, so that its modules meet the changed setting as they are first evaluated.
  const { createStore } = await import('./createStore');
  const stored = {
    currentEvent: { id: 'a', name: 'Congress' },
    ready: true,
    _persist: { version: 1, rehydrated: true },
  };
  // Redux Persist turns each field into JSON by itself and then the whole, hence the two rounds.
  const fields = Object.entries(stored).map(([name, value]) => [name, JSON.stringify(value)]);
  await keyValueStore.set(
    'persist:installationReducer',
    JSON.stringify(Object.fromEntries(fields)),
  );

  const { store, persistor } = createStore();
  await waitFor(() => expect(persistor.getState().bootstrapped).toBe(true));
  const { currentEvent, ready } = store.getState().eventConfiguration;
  expect({ currentEvent, ready }).toEqual({ currentEvent: stored.currentEvent, ready: true });
});
