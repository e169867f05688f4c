/*
 * Checks how the reason for a final disconnect reaches `onLost`, with a plain event emitter as the
 * service's client that joins at once.
 */
import type { IAgoraRTC } from 'agora-rtc-sdk-ng';
import { EventEmitter } from 'node:events';

import { openVendorChannel } from './vendorChannel';

/** The service's own part runs in browsers, for those who have an account. */
class Client extends EventEmitter {
  remoteUsers = [];
  join = async () => 7;
  leave = async () => undefined;
}

test.each([
  ['UID_BANNED', true],
  ['UID_CONFLICT', true],
  ['NETWORK_ERROR', false],
])('a channel that ends with %s was lost to another device: %s', async (reason, isElsewhere) => {
  const client = new Client();
  const service = { setLogLevel: () => undefined, createClient: () => client };
  const lost: unknown[] = [];
  const channel = openVendorChannel(
    service as unknown as IAgoraRTC,
    'account',
  )({
    ...{ token: '', channelId: 'room', uid: 7, sends: false },
    muted: { isAudioMuted: true, isVideoMuted: true },
    tracks: { audio: null, video: null },
    onSenders: () => undefined,
    onStream: () => undefined,
    // All arguments of all calls land in one list, so a second loss that passes a value would fail
    // the comparison too.
    onLost: (...details) => lost.push(...details),
  });
  // The channel passes on a loss only once `enter` has ended; an earlier event would be dropped.
  await channel.enter();
  client.emit('connection-state-change', 'DISCONNECTED', 'CONNECTED', reason);
  expect(lost).toEqual([isElsewhere]);
});
