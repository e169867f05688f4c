/*
 * Reduces the events of a video call to what the screen needs: which streams are there, which one
 * is shown, and whether the other member has muted sound or picture. A joining stream takes an
 * empty screen, while a later one has to wait for its first frame or for its video to be switched
 * on. Streams that stop or leave hand the screen to one that remains. State is copied and not
 * changed in place.
 */
import { VIRTUAL_AGORA_PREFIXES } from '../videoStreamIds';

/** What is known of the other one's streams. */
export type CallState = {
  /** In the order in which they came. */
  remoteUserUids: number[];
  /** Fills the screen. */
  activeUid: number | undefined;
  remoteUserMutedAudio: boolean;
  remoteUserMutedVideo: boolean;
};

export type CallAction =
  | { type: 'START' }
  | { type: 'USER_JOINED' | 'USER_OFFLINE' | 'FIRST_FRAME'; uid: number }
  | {
      type: 'REMOTE_USER_TOGGLED_AUDIO' | 'REMOTE_USER_TOGGLED_VIDEO';
      uid: number;
      muted: boolean;
    };

/**
 * Serves as the initial state and as the result of every reset, which works because the reducer
 * never writes into it.
 */
export const NOBODY: CallState = {
  remoteUserUids: [],
  activeUid: undefined,
  remoteUserMutedAudio: false,
  remoteUserMutedVideo: false,
};

/** Slides and recordings have streams of their own. */
const isCamera = (uid: number) => uid < VIRTUAL_AGORA_PREFIXES.LIVE_STREAM_SLIDES;

function withoutStream(state: CallState, uid: number): CallState {
  const remoteUserUids = state.remoteUserUids.filter((one) => one !== uid);
  // Whoever comes back may have switched on what was off.
  if (remoteUserUids.length === 0) return NOBODY;
  const { activeUid } = state;
  // Of [4712, 10004712] with 10004712 active, losing 10004712 leaves [4712] and shows 4712. Losing
  // a stream that is not active keeps the screen as it is.
  return { ...state, remoteUserUids, activeUid: activeUid === uid ? remoteUserUids[0] : activeUid };
}

function toggleVideo(state: CallState, uid: number, muted: boolean): CallState {
  const { remoteUserUids, activeUid } = state;
  const remoteUserMutedVideo = muted && isCamera(uid);
  // Switched-on video takes the screen at once, without waiting for FIRST_FRAME.
  if (!muted) return { ...state, remoteUserMutedVideo, activeUid: uid };
  // A dark camera keeps its place on the screen; the flag alone tells that there is no picture.
  if (isCamera(uid)) return { ...state, remoteUserMutedVideo };
  const other = remoteUserUids.find((one) => one !== activeUid);
  return { ...state, remoteUserMutedVideo, activeUid: other };
}

export function callReducer(state: CallState, action: CallAction): CallState {
  if (action.type === 'START') return NOBODY;
  const { uid } = action;
  const { remoteUserUids, activeUid } = state;
  switch (action.type) {
    case 'USER_JOINED':
      return {
        ...state,
        remoteUserUids: remoteUserUids.includes(uid) ? remoteUserUids : [...remoteUserUids, uid],
        activeUid: activeUid ?? uid,
      };
    case 'USER_OFFLINE':
      return withoutStream(state, uid);
    case 'FIRST_FRAME':
      return { ...state, activeUid: uid };
    case 'REMOTE_USER_TOGGLED_AUDIO':
      // Muting counts for camera uids alone, so slides that go silent do not mark the member as
      // muted.
      return { ...state, remoteUserMutedAudio: action.muted && isCamera(uid) };
    case 'REMOTE_USER_TOGGLED_VIDEO':
      return toggleVideo(state, uid, action.muted);
  }
}
