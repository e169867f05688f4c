/*
 * Shows the attendee and chat tabs against the demo server and judges them by the requests that
 * arrive there. Socket signals are sent through an event emitter. Each timing test waits for the
 * first answer on the real clock and only then switches to fake timers, which it moves on second
 * by second. Between steps it lets the real network catch up, because answers do not follow the
 * fake clock.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import '@shopify/flash-list/jestSetup';

import { NavigationContainer } from '@react-navigation/native';
import { act, render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { EventEmitter } from 'node:events';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import { SocketContext, type LiveSocket } from '../../app/requests/SocketProvider';
import { ThemeProvider } from '../../components/theme/ThemeProvider';
import { setEventInfo } from '../../content/eventConfigurationState';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { Chat } from './Chat';
import { VirtualRoomAttendees } from './VirtualRoomAttendees';

runDemoServer();
// Fake timers would otherwise stay on for the test that follows.
afterEach(() => jest.useRealTimers());

async function show(tab: ReactNode) {
  const store = createTestStore();
  connectFeatures();
  await signIn();
  store.dispatch(setEventInfo({ id: 'event', name: 'Event' }));
  const channel = new EventEmitter();
  const view = await render(
    <Provider store={store}>
      <SocketContext value={{ socket: channel as unknown as LiveSocket }}>
        <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>
          <NavigationContainer>{tab}</NavigationContainer>
        </ThemeProvider>
      </SocketContext>
    </Provider>,
  );
  return { ...view, store, channel };
}

/**
 * Moves the clock only after fake timers are switched on; `act` lets the resulting state changes
 * reach the screen.
 */
const pass = async (seconds: number) => act(async () => jest.advanceTimersByTime(seconds * 1000));

const countRequests = async (part: string) =>
  (await act(() => demo.requests())).filter(({ path }) => path.includes(part)).length;

test('who comes is listed soon, a crowd asks no more often, and nobody once the tab is closed', async () => {
  const { stage = '' } = await demo.rooms();
  const { store, channel, unmount } = await show(<VirtualRoomAttendees itemId={stage} />);
  const answered = async () => {
    // Every question to the demo server takes a real round trip, which gives the pending load time
    // to be answered.
    while (store.getState().virtual.virtualAttendees.loading) await act(() => demo.state());
  };
  /** Requests so far, once all are answered. */
  const loads = async () => {
    await answered();
    return countRequests(`/attendees/${stage}`);
  };
  expect(await loads()).toBe(1);

  // Promises and the network need these three to go on, so they stay real while timeouts and dates
  // are faked.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
  const signal = () => channel.emit(`refreshAttendees_${stage}`);
  signal();
  // One signal must cause no load within 59 seconds and exactly one by 120.
  await pass(59);
  expect(await loads()).toBe(1);
  await pass(61);
  expect(await loads()).toBe(2);
  for (let second = 0; second < 600; second += 1) {
    signal();
    await pass(1);
    // Or a request would seem to take minutes, fail and come again.
    await answered();
  }
  const inCrowd = await loads();
  expect(inCrowd).toBeGreaterThan(5);
  // Ten minutes hold at most ten waits of a minute or more. With the two loads from before that
  // makes twelve.
  expect(inCrowd).toBeLessThan(13);
  // Who came last is listed, too.
  await pass(120);
  // A signal that comes during a wait is remembered and starts another wait after the load, so the
  // last arrival is not lost.
  expect(await loads()).toBeGreaterThan(inCrowd);
  // This starts a wait just before the tab closes. Unmounting must clear it, or the two minutes
  // below would bring one more request.
  signal();
  await unmount();
  const last = await loads();
  jest.advanceTimersByTime(120_000);
  expect(await loads()).toBe(last);
});

test('a session gets its chat room with the first message, however often that is tried', async () => {
  const rooms = async () => ((await demo.state()).chat as { rooms: { objectId: string }[] }).rooms;
  const started = async (id: string) => (await rooms()).some(({ objectId }) => objectId === id);
  const { unmount } = await show(<Chat itemId="live" title="Mosses" />);
  expect(await screen.findByText('No messages yet')).toBeVisible();
  expect(await act(() => started('live'))).toBe(false);
  // The first attempt to enter the room fails once, so the message stays on screen as unsent and a
  // tap on it tries again.
  await act(() => demo.misbehave({ path: 'chatRooms/enter', how: 'status', times: 1 }));
  await userEvent.type(screen.getByLabelText('Write a message here.'), 'Which moss is that?');
  await userEvent.press(screen.getByLabelText('Send'));
  expect(await screen.findByText('Not sent. Tap to try again.')).toBeVisible();
  await userEvent.press(screen.getByText('Which moss is that?'));
  await waitFor(async () => expect(await started('live')).toBe(true));
  await unmount();

  // Nothing is typed this time: with a fallback conversation the room is expected to start as soon
  // as the tab is open.
  const conversation = { roomId: 'recorded', title: 'Ferns' };
  await show(<Chat itemId="recorded" fallbackConversation={conversation} />);
  expect(await screen.findByText('No messages yet')).toBeVisible();
  await waitFor(async () => expect(await started('recorded')).toBe(true));
});

test('who waits for a chat among many that come and go asks less and less for it', async () => {
  const { channel } = await show(<Chat itemId="crowded" title="Mosses" />);
  expect(await screen.findByText('No messages yet')).toBeVisible();
  jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
  /** Each of ten minutes is full of comings and goings. */
  for (let second = 0; second < 600; second += 1) {
    channel.emit('refreshAttendees_crowded');
    await pass(1);
  }
  // The pauses grow from 10 to 20, 40 and then 60 seconds, each lengthened by up to half at
  // random, which leaves room for about eight to eleven looks after the first. A steady pause of
  // ten seconds would allow forty or more.
  const looks = await countRequests('chatRooms/roomUsers');
  expect(looks).toBeGreaterThan(5);
  expect(looks).toBeLessThan(20);
});
