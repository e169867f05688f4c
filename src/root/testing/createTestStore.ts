import { createUnrestoredStore } from '../createStore';

/** The app's store with its initial state, reachable for services. It keeps nothing on the device. */
export const createTestStore = createUnrestoredStore;
