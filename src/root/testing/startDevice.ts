import { buildConfig } from '../../app/build/buildConfig';
import { demo } from '../../app/testing/demoServer';

type Apart = <Module>(name: string) => Module;

const load = (from: Apart) => ({
  ...from<typeof import('../../app/storage/storage')>('../../app/storage/storage'),
  ...from<typeof import('../../auth/authState')>('../../auth/authState'),
  ...from<typeof import('../../auth/sessionActions')>('../../auth/sessionActions'),
  ...from<typeof import('../../content/DatabaseManager')>('../../content/DatabaseManager'),
  ...from<typeof import('../../content/eventConfigurationState')>(
    '../../content/eventConfigurationState',
  ),
  ...from<typeof import('../../personal/favoriteActions')>('../../personal/favoriteActions'),
  ...from<typeof import('../../personal/notes')>('../../personal/notes'),
  ...from<typeof import('../../personal/personalState')>('../../personal/personalState'),
  ...from<typeof import('../../personal/ratings')>('../../personal/ratings'),
  ...from<typeof import('../../personal/sync/syncActions')>('../../personal/sync/syncActions'),
  dialogs: from<typeof import('../../platform/dialogs/dialogQueue')>(
    '../../platform/dialogs/dialogQueue',
  ).dialogQueue,
  network: jest.requireMock<{ setNetworkState(state: object): void }>('expo-network'),
  store: from<typeof import('../createStore')>('../createStore').createUnrestoredStore(),
});

/** The app with modules, store and files of its own, in the folder of one device. */
export async function startDevice(folder: string, eventIds: readonly string[]) {
  let app!: ReturnType<typeof load>;
  const { fetch } = globalThis;
  jest.isolateModules(() => {
    const config = jest.requireActual<typeof import('../../app/build/buildConfig')>(
      '../../app/build/buildConfig',
    );
    Object.assign(config.buildConfig, buildConfig);
    app = load(<Module>(name: string) => jest.requireActual<Module & object>(name));
  });
  // Expo lays its native client over it each time.
  Object.defineProperty(globalThis, 'fetch', { value: fetch, configurable: true });
  const { store, DatabaseManager } = app;
  process.env.DATABASE_FOLDER = folder;
  for (const id of eventIds) {
    await DatabaseManager.getInstanceByEventId(id);
    store.dispatch(app.INSTALL_EVENT.SUCCESS({ eventId: id }));
  }
  await DatabaseManager.getSocietyInstance();
  delete process.env.DATABASE_FOLDER;
  return {
    ...app,
    async open(id: string) {
      await DatabaseManager.setEventId(id);
      store.dispatch(app.setEventInfo({ id, name: id }));
    },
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
