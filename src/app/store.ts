import type { Store, ThunkDispatch, UnknownAction } from '@reduxjs/toolkit';

/** The state tree. The root, which alone knows the reducers, declares its members. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface AppState {}

export type Dispatch = ThunkDispatch<AppState, undefined, UnknownAction>;
export type GetState = () => AppState;
export type AppThunk<Result = void> = (dispatch: Dispatch, getState: GetState) => Result;
export type AppStore = Omit<Store<AppState>, 'dispatch'> & { dispatch: Dispatch };

let connected: AppStore | undefined;
let storeState: () => Promise<unknown> = async () => undefined;

export function connectStore(realStore: AppStore): void {
  connected = realStore;
}

export function connectStateStorage(given: () => Promise<unknown>): void {
  storeState = given;
}

/** Ends once the state is on the device as it is now: the next step may be the app's last. */
export const stateStored = async (): Promise<void> => void (await storeState());

function realStore(): AppStore {
  if (!connected) throw new Error('The store is not connected yet.');
  return connected;
}

/** Ends as soon as the state is such, now or later. */
export const stateIs = (isSuch: (state: AppState) => boolean) =>
  new Promise<void>((resolve) => {
    const { getState, subscribe } = realStore();
    if (isSuch(getState())) return resolve();
    const stop = subscribe(() => {
      if (!isSuch(getState())) return;
      stop();
      resolve();
    });
  });

/** For services that live outside the component tree. */
export const store: { getState: GetState; dispatch: Dispatch } = {
  getState: () => realStore().getState(),
  dispatch: ((action: UnknownAction) => realStore().dispatch(action)) as Dispatch,
};
