/*
 * Runs `useLiveSession` inside a real navigator, store and socket provider against the demo
 * server. `open` mounts a stack whose two screens differ only in the id they follow, and the tests
 * read the current session from the store while they navigate, change sessions on the server or
 * disturb its answers. They cover which screen owns the current session, late answers, and a lost
 * request.
 */
import { demo, runDemoServer } from '../app/testing/demoServer';

import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { PRAVIK_SOCKET_URL } from '../app/build/properties';
import { navigationRef } from '../app/NavigationService';
import { SocketProvider } from '../app/requests/SocketProvider';
import { loggedOut } from '../auth/authState';
import { connectFeatures } from '../root/connectFeatures';
import { createTestStore } from '../root/testing/createTestStore';
import { signIn } from '../root/testing/signIn';
import { useLiveSession } from './useLiveSession';
import { getCurrentVirtualSession } from './virtualState';

runDemoServer();
// The last test fakes the timers; undoing it here also works when that test fails halfway.
afterEach(() => jest.useRealTimers());

const Stack = createNativeStackNavigator<Record<string, { id: string } | undefined>>();

/** Like the details of a session. */
function Session({ route }: { route: { params?: { id: string } } }) {
  // The second screen has no initial params, so its id comes from the call to `navigate`.
  const id = route.params?.id;
  useLiveSession({ id });
  return null;
}

async function open(first: string) {
  const store = createTestStore();
  connectFeatures();
  await render(
    <Provider store={store}>
      <SocketProvider url={PRAVIK_SOCKET_URL}>
        <NavigationContainer ref={navigationRef}>
          <Stack.Navigator>
            <Stack.Screen name="first" component={Session} initialParams={{ id: first }} />
            <Stack.Screen name="second" component={Session} />
          </Stack.Navigator>
        </NavigationContainer>
      </SocketProvider>
    </Provider>,
  );
  // Reads the store anew at each call, so that `waitFor` sees later states instead of the one at
  // opening.
  const current = () => getCurrentVirtualSession(store.getState());
  return { store, current };
}

test('the topmost session is the current one, also after going back, and hears of changes', async () => {
  const { stage = '', table = '' } = await demo.rooms();
  const { store, current } = await open(stage);
  await act(() => signIn());
  const shows = (id: string, status: string) =>
    waitFor(() => expect(current()).toMatchObject({ status, ExternalObject: { reference: id } }));
  await shows(stage, 'broadcasting');

  // The first screen stays mounted below, so both hooks are alive and only the focused one may
  // claim the current session.
  await act(async () => navigationRef.navigate('second', { id: table }));
  await shows(table, 'broadcasting');
  // The connection may still be opening.
  await waitFor(async () => {
    // The changes are sent again at each attempt, because one sent before the socket is listening
    // would not be heard.
    await demo.changeSession(stage, { status: 'closed' });
    await demo.changeSession(table, { status: 'paused' });
    await shows(table, 'paused');
  });

  // The first session was closed while it was covered. Seeing `closed` here shows that coming into
  // focus again loads it afresh, as its last known status was `broadcasting`.
  await act(async () => navigationRef.goBack());
  await shows(stage, 'closed');
  // Signing out forgets the sessions and also changes `isSignedIn`, on which the hook's load
  // depends; the focused screen therefore loads again without being reopened.
  await act(async () => void store.dispatch(loggedOut()));
  await shows(stage, 'closed');
});

test('an answer that comes late changes nothing for the screen on top', async () => {
  const { stage = '', table = '' } = await demo.rooms();
  // Holds back the first screen's answer long enough for the second to open before it arrives.
  await demo.misbehave({ path: stage, delay: 300 });
  const { current } = await open(stage);
  await act(async () => navigationRef.navigate('second', { id: table }));
  const onTop = { loading: false, id: expect.any(Number), ExternalObject: { reference: table } };
  await waitFor(() => expect(current()).toMatchObject(onTop));
  // Once every request has its status, the delayed answer has been sent too; checking earlier
  // would prove nothing.
  const done = async () => (await demo.requests()).every(({ status }) => status === 200);
  await waitFor(async () => expect(await done()).toBe(true));
  // Lets updates that are still pending reach the store before the last look.
  await act(async () => undefined);
  expect(current()).toMatchObject(onTop);
});

test('a session whose first request was lost is asked for again', async () => {
  const { stage = '' } = await demo.rooms();
  // Only one request is cut, so the next one for the same path succeeds.
  await demo.misbehave({ path: stage, how: 'cutConnection', times: 1 });
  // The three that stay real let network and promise work go on while the other timers are faked.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
  const { current } = await open(stage);
  await waitFor(() => expect(current().error).toBeTruthy());
  // With faked timers `waitFor` moves the clock itself, so these 15 seconds are not spent in real
  // time.
  await waitFor(() => expect(current().status).toBe('broadcasting'), { timeout: 15_000 });
});
