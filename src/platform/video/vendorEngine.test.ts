/*
 * Runs the shared engine cases, and one for a lost channel, against the phone engine with its
 * native library mocked. The mock answers a joining through timers, as events that arrive later,
 * and throws when a released engine is still used. A counter of living engines shows whether each
 * case gave back what it created.
 */
import { engineCases } from './engineCases';
import { createVendorEngine } from './vendorEngine';

/**
 * The service's own part runs on phones only: this one minds its manners, and lets members in until
 * they join on a second phone.
 */
let mockAlive = 0;
// Jest lifts this call above the imports, and lets the factory use outer variables only when their
// names begin with `mock`.
jest.mock('react-native-agora', () => {
  const names = jest.requireActual('react-native-agora/lib/commonjs/AgoraBase');
  const createAgoraRtcEngine = () => {
    let handler: Partial<Record<string, (...details: unknown[]) => void>> = {};
    let isReleased = false;
    mockAlive += 1;
    const own: Record<string, (...details: never[]) => unknown> = {
      registerEventHandler: (given: typeof handler) => void (handler = given),
      release() {
        isReleased = true;
        mockAlive -= 1;
      },
      joinChannel(token: string) {
        const { ConnectionStateFailed } = names.ConnectionStateType;
        const { ConnectionChangedInvalidToken, ConnectionChangedSameUidLogin } =
          names.ConnectionChangedReasonType;
        const isMember = token === 'valid';
        const reason = isMember ? ConnectionChangedSameUidLogin : ConnectionChangedInvalidToken;
        const fail = () => handler.onConnectionStateChanged?.({}, ConnectionStateFailed, reason);
        // A valid token is let in after about 2 ms and thrown out about 2 ms later; another token
        // gets only the failure.
        setTimeout(() => {
          if (isMember) handler.onJoinChannelSuccess?.();
          // On a busy computer a longer timer of its own may end before this one.
          setTimeout(fail, 2);
        }, 2);
        return 0;
      },
    };
    // Methods without an entry in `own` return 0, which the engine takes for success.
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

test('a channel tells that it was lost to another phone of the member', async () => {
  const engine = createVendorEngine('account');
  // Listens before joining, since the loss follows the success by a few milliseconds.
  const lost = new Promise((resolve) => engine.on('ChannelLost', resolve));
  await engine.joinChannel('valid', 'room', 7);
  expect(await lost).toBe(true);
  await engine.destroy();
});
