import type { Kind, Tracks } from './browserChannel';

export type Signal = { attempt: number; description: RTCSessionDescriptionInit };

type Options = {
  /** One of the two begins. */
  isCaller: boolean;
  /** What is sent, now and later. */
  tracks: Tracks;
  send(signal: Signal): void;
  onStream(kind: Kind, stream: MediaStream): void;
};

const KINDS = ['audio', 'video'] as const;
/** Milliseconds until a connection that has not come about is made anew. */
const PATIENCE = 8000;
/** Milliseconds to look for ways to each other. All lie on the same machine or in the same network. */
const SEARCH = 1000;

async function describe(connection: RTCPeerConnection): Promise<RTCSessionDescriptionInit> {
  await connection.setLocalDescription();
  if (connection.iceGatheringState !== 'complete')
    await new Promise<void>((resolve) => {
      setTimeout(resolve, SEARCH);
      connection.addEventListener('icegatheringstatechange', () => {
        if (connection.iceGatheringState === 'complete') resolve();
      });
    });
  return connection.localDescription!.toJSON() as RTCSessionDescriptionInit;
}

/**
 * Picture and sound between two browsers, both ways. It is agreed on once: whatever is shown or muted
 * later takes the place of what was sent before. When it breaks, the caller calls again.
 */
export class PeerLink {
  private readonly options: Options;
  private connection?: RTCPeerConnection;
  private attempt = 0;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(options: Options) {
    this.options = options;
    if (options.isCaller) this.call();
  }

  private open(): RTCPeerConnection {
    this.connection?.close();
    const connection = new RTCPeerConnection();
    this.connection = connection;
    return connection;
  }

  private call(): void {
    const connection = this.open();
    const attempt = ++this.attempt;
    const { tracks, send } = this.options;
    for (const kind of KINDS)
      void connection.addTransceiver(kind).sender.replaceTrack(tracks[kind]);
    connection.addEventListener('connectionstatechange', () => {
      if (connection === this.connection && connection.connectionState === 'failed') this.call();
    });
    clearTimeout(this.timer);
    this.timer = setTimeout(() => {
      if (connection.connectionState !== 'connected') this.call();
    }, PATIENCE);
    describe(connection).then(
      (description) => {
        if (connection === this.connection) send({ attempt, description });
      },
      // The timer tries again.
      () => undefined,
    );
  }

  private async answer({ attempt, description }: Signal): Promise<void> {
    const connection = this.open();
    await connection.setRemoteDescription(description);
    for (const transceiver of connection.getTransceivers()) {
      const kind = transceiver.receiver.track.kind as Kind;
      transceiver.direction = 'sendrecv';
      void transceiver.sender.replaceTrack(this.options.tracks[kind]);
    }
    const answer = await describe(connection);
    if (connection !== this.connection) return;
    this.options.send({ attempt, description: answer });
    this.showStreams();
  }

  private showStreams(): void {
    for (const { track } of this.connection!.getReceivers())
      this.options.onStream(track.kind as Kind, new MediaStream([track]));
  }

  async receive(signal: Signal): Promise<void> {
    if (!this.options.isCaller) return this.answer(signal);
    const connection = this.connection;
    if (signal.attempt !== this.attempt || connection?.signalingState !== 'have-local-offer')
      return;
    await connection.setRemoteDescription(signal.description);
    if (connection === this.connection) this.showStreams();
  }

  changeTrack(kind: Kind): void {
    const transceiver = this.connection
      ?.getTransceivers()
      .find(({ receiver }) => receiver.track.kind === kind);
    // A connection that closes meanwhile needs none.
    transceiver?.sender.replaceTrack(this.options.tracks[kind]).catch(() => undefined);
  }

  close(): void {
    clearTimeout(this.timer);
    this.connection?.close();
    this.connection = undefined;
  }
}
