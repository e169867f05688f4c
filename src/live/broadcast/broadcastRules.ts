import { compareNames } from './compareNames';
import {
  createCameraAgoraRemoteUid,
  createSlidesAgoraRemoteUid,
  VIRTUAL_AGORA_PREFIXES,
} from '../videoStreamIds';
import {
  VIRTUAL_MODERATED_ROOM_MODE,
  type VirtualEventSession,
  type VirtualEventUser,
} from '../virtualTypes';

/** Numbers of the streams that are in the channel. */
type Online = readonly number[];

/** The first of the session's speakers who is seen, shows slides or comes from elsewhere. */
export const getPresenter = (
  { VirtualEventUsers = [] }: VirtualEventSession,
  online: Online,
): VirtualEventUser | undefined =>
  VirtualEventUsers.find((user) => {
    if (!user.isActive && !user.hasVideoActive) return false;
    const { uid } = user.rtmpInfo ?? {};
    const streams = [createCameraAgoraRemoteUid(user), uid, createSlidesAgoraRemoteUid(user)];
    return streams.some((stream) => stream !== undefined && online.includes(stream));
  });

/** The panel's guests come first, then its moderators, then its presenters. */
const ROLES = ['moderator', 'presenter'];

/** Nobody unless the session is a panel discussion. */
export function getPanelUsers(
  { mode, VirtualEventUsers = [] }: VirtualEventSession,
  online: Online,
): VirtualEventUser[] {
  if (mode !== VIRTUAL_MODERATED_ROOM_MODE.PANEL_DISCUSSION) return [];
  return VirtualEventUsers.filter(
    ({ UserId, isVideoOn, isMicrophoneOn }) =>
      (isVideoOn || isMicrophoneOn) && online.includes(UserId),
  ).sort(
    (one, other) =>
      ROLES.indexOf(one.role) - ROLES.indexOf(other.role) || compareNames(one.User, other.User),
  );
}

export type VideoArea = 'panel' | 'speaker' | 'uploadedVideo' | 'nobody';

/** What the room sees while it is on air. */
export function getVideoArea(
  { mode, activeVideoId }: VirtualEventSession,
  presenter: VirtualEventUser | undefined,
): VideoArea {
  if (mode === VIRTUAL_MODERATED_ROOM_MODE.PANEL_DISCUSSION) return 'panel';
  if (presenter && !presenter.rtmpInfo?.uid) return 'speaker';
  return presenter || activeVideoId ? 'uploadedVideo' : 'nobody';
}

/** A speaker who shares no slides; `mediaIsShared` tells of them before they come. */
export const areSlidesMissing = (
  presenter: VirtualEventUser | undefined,
  online: Online,
  mediaIsShared: boolean | null,
): boolean =>
  !!presenter &&
  !mediaIsShared &&
  ROLES.includes(presenter.role) &&
  !online.includes(createSlidesAgoraRemoteUid(presenter));

/** A video whose two pictures both have its sound: that of the slides is silent then. */
export function isUploadedVideoMuted({ id, activeVideoId, videoUrls }: VirtualEventSession) {
  const video = videoUrls?.find((one) => typeof one !== 'string' && one.id === activeVideoId);
  if (!id || !activeVideoId || typeof video !== 'object') return false;
  const camera = id + VIRTUAL_AGORA_PREFIXES.UPLOADED_VIDEO_CAMERA;
  return !!video.playersInfo?.some(({ player }) => player?.uid === camera);
}
