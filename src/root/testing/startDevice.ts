import { waitFor } from '@testing-library/react-native';

import { buildConfig } from '../../app/build/buildConfig';
import type { AppStore } from '../../app/store';
import { demo } from '../../app/testing/demoServer';

type Apart = <Module>(name: string) => Module;

const load = (from: Apart) => ({
  ...from<typeof import('../../app/storage/storage')>('../../app/storage/storage'),
  ...from<typeof import('../../app/uiState')>('../../app/uiState'),
  ...from<typeof import('../../app/unsent')>('../../app/unsent'),
  ...from<typeof import('../../auth/accountChecks')>('../../auth/accountChecks'),
  ...from<typeof import('../../auth/authState')>('../../auth/authState'),
  ...from<typeof import('../../auth/keptThings')>('../../auth/keptThings'),
  ...from<typeof import('../../auth/sessionActions')>('../../auth/sessionActions'),
  ...from<typeof import('../../auth/signIn/signInActions')>('../../auth/signIn/signInActions'),
  ...from<typeof import('../../chat/connection/connectionActions')>(
    '../../chat/connection/connectionActions',
  ),
  ...from<typeof import('../../chat/connection/TalkManager')>('../../chat/connection/TalkManager'),
  ...from<typeof import('../../chat/sending/sendPrivateMessage')>(
    '../../chat/sending/sendPrivateMessage',
  ),
  ...from<typeof import('../../content/DatabaseManager')>('../../content/DatabaseManager'),
  ...from<typeof import('../../content/eventConfigurationState')>(
    '../../content/eventConfigurationState',
  ),
  ...from<typeof import('../../personal/favoriteActions')>('../../personal/favoriteActions'),
  ...from<typeof import('../../personal/notes')>('../../personal/notes'),
  ...from<typeof import('../../personal/personalState')>('../../personal/personalState'),
  ...from<typeof import('../../personal/ratings')>('../../personal/ratings'),
  ...from<typeof import('../../personal/sync/personalChanges')>(
    '../../personal/sync/personalChanges',
  ),
  ...from<typeof import('../../personal/sync/syncActions')>('../../personal/sync/syncActions'),
  ...from<typeof import('../../wall/sendToWall')>('../../wall/sendToWall'),
  ...from<typeof import('../../wall/wallActions')>('../../wall/wallActions'),
  ...from<typeof import('../../wall/wallSelectors')>('../../wall/wallSelectors'),
  ...from<typeof import('../../wall/wallDraftsState')>('../../wall/wallDraftsState'),
  dialogs: from<typeof import('../../platform/dialogs/dialogQueue')>(
    '../../platform/dialogs/dialogQueue',
  ).dialogQueue,
  ...from<typeof import('../../platform/storage/credentialStore')>(
    '../../platform/storage/credentialStore',
  ),
  ...from<typeof import('../../platform/storage/keyValueStore')>(
    '../../platform/storage/keyValueStore',
  ),
  network: jest.requireMock<{ setNetworkState(state: object): void }>('expo-network'),
  ...from<typeof import('../unsentKinds')>('../unsentKinds'),
  ...from<typeof import('../createStore')>('../createStore'),
});

type App = ReturnType<typeof load>;

/** Begins with what the app's last run has left in the device's stores. */
async function restoreStore(app: App, last?: App): Promise<AppStore> {
  for (const kind of ['keyValueStore', 'credentialStore'] as const)
    for (const key of (await last?.[kind].keys()) ?? [])
      await app[kind].set(key, (await last![kind].get(key)) ?? '');
  const { store, persistor } = app.createStore();
  await waitFor(() => expect(persistor.getState().bootstrapped).toBe(true));
  return store;
}

/** Where modules come anew, they are to ask the test's servers, too. */
function setAddresses() {
  const path = '../../app/build/buildConfig';
  const config = jest.requireActual<typeof import('../../app/build/buildConfig')>(path);
  Object.assign(config.buildConfig, buildConfig);
}

type Options = {
  /** Keeps the store's state, too: after a run of the app that has ended, or as a new device. */
  after?: App | 'nothing';
};

/** The app with modules, store and files of its own, in the folder of one device. */
export async function startDevice(
  folder: string,
  eventIds: readonly string[],
  { after }: Options = {},
) {
  let app!: App;
  const { fetch } = globalThis;
  // Mocks that a device has loaded late are everybody's: the next one would find its stores in them.
  jest.resetModules();
  setAddresses();
  // Each time it loads it lays its native client over `fetch`: better now than late.
  jest.requireActual('expo');
  jest.isolateModules(() => {
    setAddresses();
    app = load(<Module>(name: string) => jest.requireActual<Module & object>(name));
  });
  Object.defineProperty(globalThis, 'fetch', { value: fetch, configurable: true });
  const { DatabaseManager } = app;
  const store = after
    ? await restoreStore(app, after === 'nothing' ? undefined : after)
    : app.createUnrestoredStore();
  process.env.DATABASE_FOLDER = folder;
  for (const id of eventIds) {
    await DatabaseManager.getInstanceByEventId(id);
    store.dispatch(app.INSTALL_EVENT.SUCCESS({ eventId: id }));
  }
  await DatabaseManager.getSocietyInstance();
  await app.readKept('');
  // Files that load later would not be this device's own.
  app.connectUnsentKinds(async () => app.unsentKinds);
  delete process.env.DATABASE_FOLDER;
  return {
    ...app,
    store,
    async open(id: string) {
      await DatabaseManager.setEventId(id);
      store.dispatch(app.setEventInfo({ id, name: id }));
    },
    /** Presses one button of each dialog that comes up. Answers its end. */
    answerDialogs: (button: number) =>
      app.dialogs.subscribe(() =>
        queueMicrotask(() => {
          const dialog = app.dialogs.first();
          if (!dialog) return;
          app.dialogs.remove(dialog.id);
          if (dialog.kind === 'alert') dialog.buttons.at(button)?.onPress?.();
        }),
      ),
    setOnline: (isConnected: boolean) =>
      app.network.setNetworkState({ type: 'WIFI', isConnected, isInternetReachable: isConnected }),
    async signIn(userId: number) {
      const { tokens } = (await demo.state()) as { tokens: Record<string, number> };
      const [token] = Object.entries(tokens).find(([, id]) => id === userId)!;
      await app.storeUserToken(token);
      store.dispatch(app.PRAVIK_LOGIN.SUCCESS({ data: { id: userId } }));
    },
  };
}

export type Device = Awaited<ReturnType<typeof startDevice>>;
