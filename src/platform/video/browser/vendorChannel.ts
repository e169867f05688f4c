import type { IAgoraRTC, ILocalTrack } from 'agora-rtc-sdk-ng';

import { createQueue } from '../../storage/queue';
import type { ChannelOptions, Kind, OpenChannel } from './browserChannel';

type Sent = { source: MediaStreamTrack; track: ILocalTrack };

const KINDS = ['audio', 'video'] as const;

/** Of the service's log, which else fills the console. */
const ERRORS_ONLY = 3;

/**
 * Why it throws out who joins a second time, by the settings of the account. Nobody is banned: rooms
 * remove members themselves.
 */
const REPLACED = ['UID_BANNED', 'UID_CONFLICT'];

/** A channel through the video service. */
export const openVendorChannel =
  (service: IAgoraRTC, appId: string): OpenChannel =>
  (options) => {
    const { token, channelId, uid, sends, onSenders, onStream, onLost } = options;
    service.setLogLevel(ERRORS_ONLY);
    const client = service.createClient({
      codec: 'vp8',
      ...(sends ? { mode: 'rtc' } : { mode: 'live', role: 'audience' }),
    });
    let isIn = false;
    let isOver = false;
    const sendOwn = createSending(service, client, options);

    const tellSenders = () =>
      onSenders(
        client.remoteUsers.map((user) => ({
          uid: Number(user.uid),
          isAudioMuted: !user.hasAudio,
          isVideoMuted: !user.hasVideo,
        })),
      );
    client.on('user-joined', tellSenders);
    client.on('user-left', tellSenders);
    client.on('user-unpublished', tellSenders);
    client.on('user-published', (user, kind) => {
      tellSenders();
      if (kind === 'datachannel') return;
      const subscribed =
        kind === 'audio' ? client.subscribe(user, 'audio') : client.subscribe(user, 'video');
      subscribed.then(
        (track) => onStream(Number(user.uid), kind, new MediaStream([track.getMediaStreamTrack()])),
        // They have gone meanwhile.
        () => undefined,
      );
    });
    client.on('connection-state-change', (state, _, reason) => {
      // The service itself comes back after a lost connection.
      if (state === 'DISCONNECTED' && reason !== 'LEAVE' && isIn && !isOver)
        onLost(REPLACED.includes(String(reason)));
    });

    return {
      async enter() {
        await client.join(appId, channelId, token, uid);
        if (isOver) throw new Error('The channel was left.');
        isIn = true;
        tellSenders();
        sendOwn();
      },
      changeTrack: () => void (isIn && sendOwn()),
      changeMuted: () => void (isIn && sendOwn()),
      leave() {
        isOver = true;
        client.removeAllListeners();
        client.leave().catch(() => undefined);
      },
    };
  };

/** Each call brings what the others get up to date; the service takes one change at a time. */
function createSending(
  service: IAgoraRTC,
  client: ReturnType<IAgoraRTC['createClient']>,
  { tracks, muted }: ChannelOptions,
): () => void {
  const sent: Partial<Record<Kind, Sent>> = {};
  const inTurn = createQueue();

  const replace = async (kind: Kind) => {
    const former = sent[kind];
    const source = tracks[kind];
    if (former?.source === (source ?? undefined)) return;
    sent[kind] = undefined;
    if (former) await client.unpublish(former.track);
    former?.track.close();
    if (!source) return;
    const wanted = { mediaStreamTrack: source };
    const track =
      kind === 'audio'
        ? service.createCustomAudioTrack(wanted)
        : service.createCustomVideoTrack(wanted);
    await client.publish(track);
    sent[kind] = { source, track };
  };
  const update = async () => {
    for (const kind of KINDS) await replace(kind);
    await sent.audio?.track.setMuted(muted.isAudioMuted);
  };
  // After a failure the next change tries again.
  return () => void inTurn(update).catch(() => undefined);
}
