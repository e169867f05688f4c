import { configureStore } from '@reduxjs/toolkit';
import { persistStore, type PersistorOptions } from 'redux-persist';

import { keepTyped } from '../app/keepTyped';
import { connectStateStorage, connectStore, type AppStore } from '../app/store';
import { connectUnsentKinds } from '../app/unsent';
import { dataOwner } from '../platform/storage/dataOwner';
import { createRootReducer } from './rootReducer';

/** The store of the app, not yet restored. */
export function createUnrestoredStore(): AppStore {
  const store = configureStore({
    reducer: createRootReducer(),
    // Routes and prompts put functions into actions, and the checks cost time on every one.
    middleware: (getDefault) =>
      getDefault({ immutableCheck: false, serializableCheck: false, actionCreatorCheck: false }),
    devTools: __DEV__,
  }) as AppStore;
  connectStore(store);
  connectUnsentKinds(async () => (await import('./unsentKinds')).unsentKinds);
  return store;
}

/** Reads the stored state as soon as this page has the device's data. */
export function createStore() {
  const store = createUnrestoredStore();
  // Its types lack the option.
  const persistor = persistStore(store, { manualPersist: true } as PersistorOptions);
  void dataOwner.here.then(() => persistor.persist());
  dataOwner.beforeLeaving(async () => {
    await keepTyped();
    await persistor.flush();
  });
  connectStateStorage(() => persistor.flush());
  return { store, persistor };
}
