import { VIDEO_SIGNALS_URL } from '../../app/build/properties';
import { videoClient } from '../../platform/video/videoClient';
import type {
  AudioProfile,
  AudioScenario,
  ChannelProfile,
  VideoEngine,
} from '../../platform/video/videoTypes';

export type EngineOptions = {
  /** Names the customer's account at the video service. */
  appID: string;
  channelProfile: ChannelProfile;
  audioMuted?: boolean;
  videoMuted?: boolean;
  audioProfile?: AudioProfile;
  audioScenario?: AudioScenario;
  /** Opens the camera. */
  enableLocalVideo?: boolean;
};

const ENCODER = {
  width: 720,
  height: 1080,
  bitrate: 1,
  frameRate: 30,
  orientationMode: 'Adaptative',
} as const;

/** Leaves the channel and gives back camera and microphone, whatever has come of the engine. */
export async function endEngine(engine: VideoEngine): Promise<void> {
  await engine.leaveChannel().catch(() => undefined);
  await engine.destroy().catch(() => undefined);
}

/** An engine that is ready to join a channel. */
export async function createDefaultEngine({
  appID,
  channelProfile,
  audioMuted = true,
  videoMuted = true,
  audioProfile = 'SpeechStandard',
  audioScenario = 'Education',
  enableLocalVideo = false,
}: EngineOptions): Promise<VideoEngine> {
  const engine = await videoClient.createEngine(appID, VIDEO_SIGNALS_URL);
  try {
    await Promise.all([
      engine.enableAudio(),
      engine.enableVideo(),
      engine.setAudioProfile(audioProfile, audioScenario),
      engine.setVideoEncoderConfiguration(ENCODER),
      engine.muteLocalAudioStream(audioMuted),
      engine.muteLocalVideoStream(videoMuted),
      engine.setChannelProfile(channelProfile),
      enableLocalVideo && engine.enableLocalVideo(true),
    ]);
  } catch (error) {
    await endEngine(engine);
    throw error;
  }
  engine.on('JoinChannelSuccess', () => void engine.startPreview().catch(() => undefined));
  return engine;
}
