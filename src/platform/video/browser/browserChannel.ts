export type Kind = 'audio' | 'video';
export type Tracks = Record<Kind, MediaStreamTrack | null>;
export type Muted = { isAudioMuted: boolean; isVideoMuted: boolean };

/** Somebody who sends. */
export type Sender = Muted & { uid: number };

export type ChannelOptions = {
  token: string;
  channelId: string;
  uid: number;
  /** Without it we only watch. */
  sends: boolean;
  /** What we send; both change in place. */
  muted: Muted;
  tracks: Tracks;
  /** Everybody who sends, again after each change. */
  onSenders(senders: Sender[]): void;
  onStream(uid: number, kind: Kind, stream: MediaStream): void;
  /** The channel is closed to us for good; `isElsewhere`: we have joined on another device. */
  onLost(isElsewhere?: boolean): void;
};

/** The way between browsers: straight, or through a video service. */
export type Channel = {
  /** Ends when we are in the channel; rejects when there is no way in, or we have left meanwhile. */
  enter(): Promise<void>;
  /** `tracks` has another one of this kind. */
  changeTrack(kind: Kind): void;
  changeMuted(): void;
  leave(): void;
};

export type OpenChannel = (options: ChannelOptions) => Channel;
