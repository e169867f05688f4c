import { configureStore } from '@reduxjs/toolkit';
import { persistStore } from 'redux-persist';

import { connectStore, type AppStore } from '../app/store';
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
  return store;
}

/** Starts to read the stored state at once. */
export function createStore() {
  const store = createUnrestoredStore();
  return { store, persistor: persistStore(store) };
}
