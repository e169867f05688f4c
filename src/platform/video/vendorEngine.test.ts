import { engineCases } from './engineCases';
import { createVendorEngine } from './vendorEngine';

/** The service's own part runs on phones only: this one lets nobody in, and minds its manners. */
let mockAlive = 0;
jest.mock('react-native-agora', () => {
  const names = jest.requireActual('react-native-agora/lib/commonjs/AgoraBase');
  const createAgoraRtcEngine = () => {
    let handler: { onConnectionStateChanged?: (...details: unknown[]) => void } = {};
    let isReleased = false;
    mockAlive += 1;
    const own: Record<string, (...details: never[]) => unknown> = {
      registerEventHandler: (given: typeof handler) => void (handler = given),
      release() {
        isReleased = true;
        mockAlive -= 1;
      },
      joinChannel() {
        const { ConnectionStateFailed } = names.ConnectionStateType;
        setTimeout(() => handler.onConnectionStateChanged?.({}, ConnectionStateFailed, 8), 5);
        return 0;
      },
    };
    return new Proxy(
      {},
      {
        get:
          (_, name: string) =>
          (...details: never[]) => {
            if (isReleased) throw new Error(`${name} after the end`);
            return own[name]?.(...details) ?? 0;
          },
      },
    );
  };
  return { ...names, createAgoraRtcEngine };
});

test.each(engineCases)('$name', async ({ run, gives }) => {
  expect(await run(async () => createVendorEngine('account'))).toEqual(gives);
  expect(mockAlive).toBe(0);
});
