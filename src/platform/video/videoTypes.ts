import type { StyleProp, ViewStyle } from 'react-native';

export type ChannelProfile = 'LiveBroadcasting' | 'Communication';
export type AudioProfile = 'SpeechStandard';
export type AudioScenario = 'Education' | 'ChatRoomEntertainment';

export type VideoEncoderConfiguration = {
  width: number;
  height: number;
  bitrate: number;
  frameRate: number;
  orientationMode: 'Adaptative';
};

type RemoteStream = (
  uid: number,
  state: 'Stopped' | 'Decoding',
  reason: 'RemoteMuted' | 'RemoteUnmuted',
) => void;

export type VideoEvents = {
  JoinChannelSuccess: () => void;
  UserJoined: (uid: number) => void;
  UserOffline: (uid: number) => void;
  RemoteAudioStateChanged: RemoteStream;
  RemoteVideoStateChanged: RemoteStream;
  FirstRemoteVideoFrame: (uid: number) => void;
  /**
   * The service has closed the channel to us: it won't come back by itself. `isElsewhere`: because
   * the member has joined on another device.
   */
  ChannelLost: (isElsewhere?: boolean) => void;
};

/**
 * Camera, microphone and one channel of the video service. Every call may also come after `destroy`,
 * and then does nothing; no event comes after `leaveChannel`.
 */
export type VideoEngine = {
  on<Name extends keyof VideoEvents>(event: Name, listener: VideoEvents[Name]): void;
  enableAudio(): Promise<void>;
  enableVideo(): Promise<void>;
  setAudioProfile(profile: AudioProfile, scenario: AudioScenario): Promise<void>;
  setVideoEncoderConfiguration(configuration: VideoEncoderConfiguration): Promise<void>;
  /** Who joins a live broadcast only watches, and opens neither camera nor microphone. */
  setChannelProfile(profile: ChannelProfile): Promise<void>;
  /** Opens the camera, unless the local video is muted; it is closed before that. */
  enableLocalVideo(isEnabled: boolean): Promise<void>;
  startPreview(): Promise<void>;
  muteLocalAudioStream(isMuted: boolean): Promise<void>;
  muteLocalVideoStream(isMuted: boolean): Promise<void>;
  muteAllRemoteAudioStreams(isMuted: boolean): Promise<void>;
  muteRemoteAudioStream(uid: number, isMuted: boolean): Promise<void>;
  /** Ends when the channel has been joined; rejects when it can't be. */
  joinChannel(token: string, channelId: string, uid: number): Promise<void>;
  leaveChannel(): Promise<void>;
  destroy(): Promise<void>;
};

export type VideoClient = {
  /**
   * `appId` names the account at the video service. With `signalsUrl` browsers do without a service:
   * they meet at that address and send their pictures straight to each other.
   */
  createEngine(appId: string, signalsUrl?: string): Promise<VideoEngine>;
};

type VideoViewProps = {
  channelId?: string;
  /** "fit" shows the whole picture, "hidden" fills the view with it. */
  renderMode: 'fit' | 'hidden';
  /** Lies above other video surfaces. */
  zOrderMediaOverlay?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** Of the engine that is in the channel. */
export type LocalVideoProps = VideoViewProps;
export type RemoteVideoProps = VideoViewProps & { uid: number };
