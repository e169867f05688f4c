/*
 * Opens the real room screen on a native stack above an empty "details" screen and checks that the
 * room leads its visitor back there by itself. An event emitter takes the place of the socket, and
 * a fake engine reports one chosen speaker as soon as the channel is joined. Each test installs
 * that engine first, then signs in and loads the session before anything is rendered. The alerts
 * land in a queue that outlives a single test, so each test removes the one it caused.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import '@shopify/flash-list/jestSetup';

import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, cleanup, render, waitFor } from '@testing-library/react-native';
import { EventEmitter } from 'node:events';
import { Provider } from 'react-redux';

import { navigationRef, NavigationService } from '../../app/NavigationService';
import { SocketContext, type LiveSocket } from '../../app/requests/SocketProvider';
import { ThemeProvider } from '../../components/theme/ThemeProvider';
import { dialogQueue } from '../../platform/dialogs/dialogQueue';
import { videoClient } from '../../platform/video/videoClient';
import type { VideoEngine } from '../../platform/video/videoTypes';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { giveAllBack } from '../video/giveBack';
import { getVirtualEventSession, resetVirtualReducer } from '../virtualActions';
import { getCurrentVirtualSession } from '../virtualState';
import { ModeratedSession } from './ModeratedSession';

runDemoServer();
afterEach(async () => {
  // The screen is unmounted first, so no mounted room is left to react while everything is given
  // back.
  await cleanup();
  // While the server is still there.
  await giveAllBack();
});

const INES = 4711;
const Stack = createNativeStackNavigator<Record<string, { itemId: string } | undefined>>();
const Nothing = () => null;

/** A channel in which this speaker is met; answers how many engines there are now. */
function startService(speaker: number) {
  // One up for each engine made and one down for each destroyed, so an engine that is left behind
  // keeps the count above zero.
  let alive = 0;
  videoClient.createEngine = async () => {
    alive += 1;
    const listeners: ((id: number) => void)[] = [];
    const own: Record<string, unknown> = {
      // Listeners for other events are accepted and dropped; nothing here would ever call them.
      on: (name: string, listener: (id: number) => void) =>
        void (name === 'UserJoined' && listeners.push(listener)),
      // Only listeners registered before the join hear of the speaker, because the list is walked
      // once, at that moment.
      joinChannel: async () => listeners.forEach((listener) => listener(speaker)),
      destroy: async () => void (alive -= 1),
    };
    // Methods not listed above answer with a promise of undefined. `then` must stay undefined:
    // `createEngine` is async, and a promise that resolves with an object having a callable `then`
    // waits for it to call back, which would never happen here.
    return new Proxy({} as VideoEngine, {
      get: (_, name: string) =>
        name === 'then' ? undefined : (own[name] ?? (async () => undefined)),
    });
  };
  return () => alive;
}

async function enter(itemId: string) {
  const store = createTestStore();
  const channel = new EventEmitter();
  connectFeatures();
  await signIn(INES);
  await store.dispatch(getVirtualEventSession(itemId));
  await render(
    <Provider store={store}>
      <SocketContext value={{ socket: channel as unknown as LiveSocket }}>
        <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>
          <NavigationContainer ref={navigationRef}>
            <Stack.Navigator>
              <Stack.Screen name="details" component={Nothing} />
              <Stack.Screen name="ModeratedSession" component={ModeratedSession} />
            </Stack.Navigator>
          </NavigationContainer>
        </ThemeProvider>
      </SocketContext>
    </Provider>,
  );
  // The first screen of the stack is "details", so the room lies on top of it and has somewhere to
  // go back to.
  await act(async () => navigationRef.navigate('ModeratedSession', { itemId }));
  return { store, channel };
}

// In the first row the speaker is a stranger, so only the closed status can lead out. In the
// second, 4711 is both the member signed in and the one met in the channel.
test.each([
  ['closedStage', 6002, 'This room is closed.'],
  ['stage', INES, /already broadcasting in this room/],
])('the room "%s" in which %s speaks leads out again: %s', async (room, speaker, reason) => {
  const countEngines = startService(speaker);
  await enter((await demo.rooms())[room] ?? '');
  const alert = { message: expect.stringMatching(reason) };
  await waitFor(() => expect(dialogQueue.first()).toMatchObject(alert));
  await waitFor(() => expect(NavigationService.getCurrentRoute()?.name).toBe('details'));
  await waitFor(() => expect(countEngines()).toBe(0));
  dialogQueue.remove(dialogQueue.first()!.id);
});

test('a room hears itself that it closes when its session has no screen below', async () => {
  startService(1);
  const { stage = '' } = await demo.rooms();
  const { store, channel } = await enter(stage);
  // The session is dropped from the store and the room entered anew, so this time nothing has
  // loaded it beforehand.
  await act(async () => void store.dispatch(resetVirtualReducer(stage)));
  await act(async () => navigationRef.navigate('details'));
  await act(async () => navigationRef.navigate('ModeratedSession', { itemId: stage }));
  // The closing message is sent only once the session is back in the store.
  await waitFor(() => expect(getCurrentVirtualSession(store.getState()).id).toBeTruthy());
  const message = { virtualEventSession: { status: 'closed' } };
  await act(async () => void channel.emit(`updateData_${stage}`, message));
  await waitFor(() => expect(NavigationService.getCurrentRoute()?.name).toBe('details'));
  dialogQueue.remove(dialogQueue.first()!.id);
});
