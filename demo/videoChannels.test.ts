/*
 * Tests the video channels through real socket connections to one demo server, which is reset
 * before each test. The server runs in this same process, so the tests put keys straight into its
 * state and read from there who is in the channel.
 */
import assert from 'node:assert/strict';
import { after, before, beforeEach, test } from 'node:test';
import { setTimeout as wait } from 'node:timers/promises';
import { io, type Socket } from 'socket.io-client';
import { startDemo } from './server.ts';
import { createVideoToken } from './society/videoTokens.ts';
import type { Demo } from './demo.ts';

const ROOM = 'd7a04f240010000000000018';

let demo: Demo;
before(async () => {
  demo = await startDemo();
});
beforeEach(() => demo.reset());
after(() => demo.close());

type Answer = { place?: number; refusal?: string };

const connect = () => io(demo.url, { path: '/video', forceNew: true });
const keyOf = (uid: number) =>
  createVideoToken(demo.state, { channelId: ROOM, uid, isAttendee: true }).accessToken;
/**
 * `entry` is spread last, so a test can replace any default, such as the channel.
 */
const enter = (socket: Socket, entry: object): Promise<Answer> =>
  socket.emitWithAck('enter', {
    ...{ channelId: ROOM, sends: true, isAudioMuted: false, isVideoMuted: false },
    ...entry,
  });
const present = () => (demo.state.videoChannels[ROOM] ?? []).map(({ uid }) => uid);

test('a key opens its own channel to its own number', async () => {
  const socket = connect();
  const token = keyOf(7);
  // Each entry has one thing wrong: an unknown key, another number, another channel.
  for (const entry of [
    { token: 'guessed', uid: 7 },
    { token, uid: 8 },
    { token, uid: 7, channelId: 'x' },
  ])
    assert.ok((await enter(socket, entry)).refusal);
  assert.deepEqual(present(), []);
  assert.ok((await enter(socket, { token, uid: 7 })).place);
  assert.deepEqual(present(), [7]);
  socket.emit('leave');
  // Leaving is not acknowledged, so the state is asked until the channel is empty.
  while (present().length) await wait(5);
  socket.close();
});

test('who comes back in time has never been away; a second source takes the place of the first', async () => {
  const [first, again, second] = [connect(), connect(), connect()];
  const token = keyOf(7);
  const { place } = await enter(first, { token, uid: 7 });
  first.close();
  // Giving the old place brings the same number back, as long as the server still keeps it for the
  // lost connection.
  assert.deepEqual(await enter(again, { token, uid: 7, place }), { place });
  // Listens before the second source enters; the message could otherwise come before anybody waits
  // for it.
  const replaced = new Promise<void>((resolve) => again.once('replaced', resolve));
  // Without a place this is a new arrival with a new number, although key and uid are the same.
  assert.notEqual((await enter(second, { token, uid: 7 })).place, place);
  await replaced;
  assert.deepEqual(present(), [7]);
  for (const socket of [again, second]) socket.close();
});
