/*
 * Mounts `SocketProvider` against the demo server and counts the requests for the unread mark that
 * reach it. The test is one sequence: each expected total builds on the steps before it.
 */
import { demo, runDemoServer } from '../testing/demoServer';

import { act, render, waitFor } from '@testing-library/react-native';
import { use } from 'react';
import { Provider } from 'react-redux';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { PRAVIK_SOCKET_URL } from '../build/properties';
import { SocketContext, SocketProvider, type LiveSocket } from './SocketProvider';

runDemoServer();

const refreshes = async () =>
  (await demo.requests()).filter(({ path }) => path === '/api/entities/notifications/unread')
    .length;

/**
 * `io` is the client's manager, which `LiveSocket` leaves out; the test needs it to break the
 * connection.
 */
let socket: (LiveSocket & { io?: { engine: { close(): void } } }) | undefined;

function Screen() {
  socket = use(SocketContext).socket;
  return null;
}

test('the bell is asked for at sign-in, at each event of that user, and after a lost connection', async () => {
  const store = createTestStore();
  connectFeatures();
  const view = await render(
    <Provider store={store}>
      <SocketProvider url={PRAVIK_SOCKET_URL}>
        <Screen />
      </SocketProvider>
    </Provider>,
  );
  const asked = (times: number, options = {}) =>
    waitFor(async () => expect(await refreshes()).toBe(times), options);
  // Connected before the sign-in, so that the first 'connect' finds no listener and adds nothing
  // to the count.
  await waitFor(() => expect(socket?.connected).toBe(true), { timeout: 5000 });
  await act(() => signIn(4711));
  await asked(1);
  await demo.emit('refreshNotifications_4711');
  await asked(2);
  await act(() => signIn(4712));
  // `followMemberNews` has taken its listener for 4711 off by now, so the third request belongs to
  // 4712.
  await demo.emit('refreshNotifications_4711');
  await demo.emit('refreshNotifications_4712');
  await asked(3);
  // Closing the engine looks like a lost connection, after which the client reconnects by itself.
  // With a delay of 3000 ms and a factor of 0.9, the first try comes after 0.3 to 5.7 s.
  socket?.io?.engine.close();
  // The connection comes back after some seconds.
  await asked(4, { timeout: 10_000 });
  await view.unmount();
});
