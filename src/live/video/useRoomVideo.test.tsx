/*
 * Tests that a room's video leaves no engine alive and no channel joined, whichever way and at
 * whatever moment of its start the room is left. `startService` replaces the engine factory with a
 * fake that records living engines and joined channels and can hold up one kind of call.
 * `openRoom` mounts the hook on a real navigation stack and returns an object that mirrors its
 * state. The tests then leave, resume or lose the channel and compare both records.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { useEffect, useState } from 'react';
import { Provider } from 'react-redux';

import { navigationRef } from '../../app/NavigationService';
import { DialogHost } from '../../components/prompts/DialogHost';
import { ThemeProvider } from '../../components/theme/ThemeProvider';
import { videoClient } from '../../platform/video/videoClient';
import type { VideoEngine } from '../../platform/video/videoTypes';
import { createTestStore } from '../../root/testing/createTestStore';
import { leaveVirtualRoomRequest } from '../leaveVirtualRoom';
import { useRoomVideo } from './useRoomVideo';

type Calls = Record<string, (...details: unknown[]) => void>;

/** A video service that answers one kind of call only when it is let. */
function startService(slow?: string) {
  const service = {
    /** Engines that still hold camera, microphone and memory. */
    alive: new Set<number>(),
    inChannel: new Set<number>(),
    engines: [] as Calls[],
    isWaiting: false,
    // A placeholder until the gate below exists; calling it then lets the held-up call go on.
    answer: () => undefined as void,
    refuses: false,
  };
  const gate = new Promise<void>((resolve) => (service.answer = resolve));
  // Calls of other names pass at once. `isWaiting` tells the test that the slow one has been
  // reached. Once opened, the gate stays open for later calls.
  const wait = async (call: string) => {
    if (call !== slow) return;
    service.isWaiting = true;
    await gate;
  };
  videoClient.createEngine = async () => {
    // Waits before the engine counts as alive. A room left during this call thus gets its engine
    // only afterwards, and still has to destroy it.
    await wait('createEngine');
    // Engines are numbered in the order they were made, from 0, which is what the tests compare
    // with.
    const id = service.engines.length;
    const listeners: Calls = {};
    service.engines.push(listeners);
    service.alive.add(id);
    const own: Record<string, (...details: never[]) => unknown> = {
      // Keeps one listener for each event, so that a test can raise the event by calling it, as
      // with `ChannelLost`.
      on: (name: string, listener: Calls[string]) => void (listeners[name] = listener),
      async joinChannel() {
        await wait('joinChannel');
        // Thrown after the wait and before the channel is entered, so a refused engine is alive
        // but in no channel.
        if (service.refuses) throw new Error('No way in.');
        // The real ones join no more, either, once they have been told to go.
        if (!service.alive.has(id)) return;
        service.inChannel.add(id);
      },
      leaveChannel: async () => void service.inChannel.delete(id),
      async destroy() {
        service.alive.delete(id);
      },
    };
    return new Proxy({} as VideoEngine, {
      // `then` has to be undefined: otherwise awaiting the engine would take it for a promise and
      // never end. Calls not listed in `own`, such as `enableVideo`, succeed without a result and
      // can be the slow one.
      get: (_, name: string) => (name === 'then' ? undefined : (own[name] ?? (() => wait(name)))),
    });
  };
  return service;
}

const Stack = createNativeStackNavigator<{ lobby: undefined; room: undefined; other: undefined }>();
const Nothing = () => null;

type Room = {
  status?: string;
  isElsewhere?: boolean;
  tryAgain?: () => void;
  setOnAir?: (isOnAir: boolean) => void;
};

async function openRoom() {
  const room: Room = {};
  function RoomScreen() {
    const [isOnAir, setOnAir] = useState(true);
    // Made anew on each render, so the hook gets equal credentials in a new object each time.
    const channel = { appID: 'a', accessToken: 't', channelId: 'c', uid: 7 };
    // Without credentials the room is off air.
    const credentials = isOnAir ? channel : undefined;
    const { status, isElsewhere, tryAgain } = useRoomVideo({
      credentials,
      channelProfile: 'Communication',
    });
    // Copies the hook's latest answers to the object the tests hold, which therefore has to be
    // read anew after each step.
    useEffect(
      () => void Object.assign(room, { status, isElsewhere, tryAgain, setOnAir }),
      [status, isElsewhere, tryAgain],
    );
    return null;
  }
  await render(
    <Provider store={createTestStore()}>
      <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>
        <NavigationContainer ref={navigationRef}>
          <Stack.Navigator>
            <Stack.Screen name="lobby" component={Nothing} />
            <Stack.Screen name="room" component={RoomScreen} />
            <Stack.Screen name="other" component={Nothing} />
          </Stack.Navigator>
        </NavigationContainer>
        <DialogHost />
      </ThemeProvider>
    </Provider>,
  );
  // The lobby lies below, so that going back closes the room.
  await act(async () => navigationRef.navigate('room' as never));
  return room;
}

/** Somebody follows a link on a screen above the room, and agrees to leave. */
async function leaveForLink() {
  // The room stays mounted under this screen, so here the engine has to go without an unmount.
  await act(async () => navigationRef.navigate('other' as never));
  // Not awaited to its end: the request opens a dialog, which the next line answers.
  await act(async () => leaveVirtualRoomRequest(() => undefined));
  await userEvent.setup().press(await screen.findByRole('button', { name: 'Leave room' }));
}

const WAYS_OUT: Record<string, (room: Room) => Promise<void>> = {
  'is closed': () => act(async () => navigationRef.goBack()),
  'goes off air': (room) => act(async () => room.setOnAir!(false)),
  'is left for a link': leaveForLink,
};
/**
 * 'no call' matches no call of the service, so nothing is held up and the room is left after
 * joining.
 */
const MOMENTS = ['createEngine', 'enableVideo', 'joinChannel', 'no call'];

// Three ways out at four moments make twelve cases.
test.each(Object.keys(WAYS_OUT).flatMap((way) => MOMENTS.map((slow) => [way, slow] as const)))(
  'a room that %s during %s leaves nothing behind',
  async (way, slow) => {
    const service = startService(slow);
    const room = await openRoom();
    // Leaves no sooner than the slow call has begun, or the case would test an earlier moment.
    if (slow !== 'no call') await waitFor(() => expect(service.isWaiting).toBe(true));
    else await waitFor(() => expect(room.status).toBe('joined'));
    await WAYS_OUT[way]!(room);
    // Lets the call go on after the way out, so the rest of the start runs in a room that has
    // already been left.
    await act(async () => service.answer());
    await waitFor(() => expect([service.alive.size, service.inChannel.size]).toEqual([0, 0]));
    // One engine in all: leaving must not start another.
    expect(service.engines.length).toBe(1);
  },
);

test('a broadcast that resumes, or a member who comes back, gets a new engine', async () => {
  const service = startService();
  const room = await openRoom();
  await waitFor(() => expect(room.status).toBe('joined'));
  await WAYS_OUT['goes off air']!(room);
  expect(room.status).toBe('out');
  await act(async () => room.setOnAir!(true));
  // Engine 0 belonged to the time before the break; the resumed broadcast has engine 1.
  await waitFor(() => expect([...service.inChannel]).toEqual([1]));
  await leaveForLink();
  await waitFor(() => expect(service.alive.size).toBe(0));
  // Closes the screen above, which brings the member back to a room that was never unmounted.
  await act(async () => navigationRef.goBack());
  await waitFor(() => expect([...service.inChannel]).toEqual([2]));
  // The two earlier engines are gone, so there is no second hold on camera and microphone.
  expect([...service.alive]).toEqual([2]);
});

test('a room that gets no way in, or is thrown out, says so', async () => {
  const service = startService();
  service.refuses = true;
  const room = await openRoom();
  await waitFor(() => expect(room.status).toBe('failed'));
  // A failed entry must also give its engine back, not just report the failure.
  expect(service.alive.size).toBe(0);

  service.refuses = false;
  await act(async () => room.tryAgain!());
  await waitFor(() => expect(room.status).toBe('joined'));
  // The refused engine was number 0, so the one that joined on the second try is number 1.
  await act(async () => service.engines[1]!.ChannelLost!());
  expect([room.status, service.alive.size, room.isElsewhere]).toEqual(['failed', 0, false]);

  await act(async () => room.tryAgain!());
  await waitFor(() => expect(room.status).toBe('joined'));
  // The listener's argument is what tells the two losses apart: with true, `isElsewhere` is set;
  // without it, as above, it stays false. Both end as 'failed' with no engine left.
  await act(async () => service.engines[2]!.ChannelLost!(true));
  expect([room.status, service.alive.size, room.isElsewhere]).toEqual(['failed', 0, true]);
});
