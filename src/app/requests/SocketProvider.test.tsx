import { demo, runDemoServer } from '../testing/demoServer';

import { act, render, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { PRAVIK_SOCKET_URL } from '../build/properties';
import { SocketProvider } from './SocketProvider';

runDemoServer();

const refreshes = async () =>
  (await demo.requests()).filter(({ path }) => path === '/api/entities/notifications/unread')
    .length;

test('the bell is asked for at sign-in, and again at each event of that user', async () => {
  const store = createTestStore();
  connectFeatures();
  const view = await render(
    <Provider store={store}>
      <SocketProvider url={PRAVIK_SOCKET_URL}>{null}</SocketProvider>
    </Provider>,
  );
  await act(() => signIn(4711));
  await waitFor(async () => expect(await refreshes()).toBe(1));
  // The connection may still be opening.
  await waitFor(async () => {
    await demo.emit('refreshNotifications_4711');
    expect(await refreshes()).toBeGreaterThan(1);
  });
  await act(() => signIn(4712));
  const before = await refreshes();
  await demo.emit('refreshNotifications_4711');
  await demo.emit('refreshNotifications_4712');
  await waitFor(async () => expect(await refreshes()).toBe(before + 1));
  await view.unmount();
});
