import type { VirtualEventUser } from './virtualTypes';

/** Added to a user's (or a session's) number to form the number of a video stream. */
export const VIRTUAL_AGORA_PREFIXES = {
  LIVE_STREAM_CAMERA: 0,
  LIVE_STREAM_SLIDES: 10000000,
  PRE_RECORDING_CAMERA: 20000000,
  PRE_RECORDING_SLIDES: 30000000,
  UPLOADED_VIDEO_CAMERA: 40000000,
  UPLOADED_VIDEO_SLIDES: 50000000,
} as const;

type Speaker = Pick<VirtualEventUser, 'UserId' | 'hasVideoActive'>;

/** Number of a speaker's camera stream in the room's video channel. */
export const createCameraAgoraRemoteUid = ({ UserId, hasVideoActive }: Speaker) =>
  UserId +
  (hasVideoActive
    ? VIRTUAL_AGORA_PREFIXES.PRE_RECORDING_CAMERA
    : VIRTUAL_AGORA_PREFIXES.LIVE_STREAM_CAMERA);

/** Number of the stream with the speaker's slides. */
export const createSlidesAgoraRemoteUid = ({ UserId, hasVideoActive }: Speaker) =>
  UserId +
  (hasVideoActive
    ? VIRTUAL_AGORA_PREFIXES.PRE_RECORDING_SLIDES
    : VIRTUAL_AGORA_PREFIXES.LIVE_STREAM_SLIDES);
