import { VIRTUAL_AGORA_PREFIXES as OFFSETS } from '../app/constants';
import type { VirtualEventUser } from './virtualTypes';

type Speaker = Pick<VirtualEventUser, 'UserId' | 'hasVideoActive'>;

/** Number of a speaker's camera stream in the room's video channel. */
export const createCameraAgoraRemoteUid = ({ UserId, hasVideoActive }: Speaker) =>
  UserId + (hasVideoActive ? OFFSETS.PRE_RECORDING_CAMERA : OFFSETS.LIVE_STREAM_CAMERA);

/** Number of the stream with the speaker's slides. */
export const createSlidesAgoraRemoteUid = ({ UserId, hasVideoActive }: Speaker) =>
  UserId + (hasVideoActive ? OFFSETS.PRE_RECORDING_SLIDES : OFFSETS.LIVE_STREAM_SLIDES);
