import { store } from '../app/store';
import { getCurrentUser, getIsAuthenticated } from './authState';

let clearings = 0;

/** Whatever was asked before comes too late: the device has forgotten the member's data. */
export function dropAwaitedAnswers(): void {
  clearings += 1;
}

/** Answers a test whether the member who is signed in now still is. */
export function rememberMember(): () => boolean {
  const before = clearings;
  const { id } = getCurrentUser(store.getState());
  return () => {
    const state = store.getState();
    return clearings === before && getIsAuthenticated(state) && getCurrentUser(state).id === id;
  };
}
