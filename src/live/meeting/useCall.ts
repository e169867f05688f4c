/*
 * Joins a meeting's video channel and keeps track of both sides of the call. The room token yields
 * the credentials, useRoomVideo makes the engine from them, and follow passes the engine's events
 * to callReducer, whose state is returned as the remote side. The two local mute switches go to
 * the engine and, once the call is joined, are also told to the others.
 */
import { use, useCallback, useReducer, useState } from 'react';

import { SocketContext } from '../../app/requests/SocketProvider';
import type { VideoEngine, VideoEvents } from '../../platform/video/videoTypes';
import { tellSessionChanged } from '../tellSessionChanged';
import { useRoomToken } from '../video/useRoomToken';
import { useRoomVideo } from '../video/useRoomVideo';
import { useToldSwitches } from '../video/useToldSwitches';
import { callReducer, NOBODY, type CallAction } from './callStreams';

type Meeting = {
  /** Names the meeting's session, and its video channel. */
  reference: string;
  /** The member's record in that session. */
  participantId: number;
};

/**
 * Turns engine events into reducer actions. It has to run before the channel is joined, or the
 * first arrivals would be missed.
 */
function follow(engine: VideoEngine, dispatch: (action: CallAction) => void) {
  // One handler serves sound and picture: the type is fixed here, and the event brings the rest.
  const toggled =
    (
      type: 'REMOTE_USER_TOGGLED_AUDIO' | 'REMOTE_USER_TOGGLED_VIDEO',
    ): VideoEvents['RemoteVideoStateChanged'] =>
    (uid, state, reason) => {
      // Both state and reason must match. A stream that stops for another reason, such as a bad
      // connection, is not taken for one that was muted.
      if (state === 'Stopped' && reason === 'RemoteMuted') dispatch({ type, uid, muted: true });
      if (state === 'Decoding' && reason === 'RemoteUnmuted') dispatch({ type, uid, muted: false });
    };
  // A new engine knows none of the old streams, so what the last one reported is dropped before
  // its own events arrive.
  dispatch({ type: 'START' });
  engine.on('UserJoined', (uid) => dispatch({ type: 'USER_JOINED', uid }));
  engine.on('UserOffline', (uid) => dispatch({ type: 'USER_OFFLINE', uid }));
  engine.on('FirstRemoteVideoFrame', (uid) => dispatch({ type: 'FIRST_FRAME', uid }));
  engine.on('RemoteAudioStateChanged', toggled('REMOTE_USER_TOGGLED_AUDIO'));
  engine.on('RemoteVideoStateChanged', toggled('REMOTE_USER_TOGGLED_VIDEO'));
}

/** The member's side of a call with one other member. */
export function useCall({ reference, participantId }: Meeting) {
  const { socket } = use(SocketContext);
  const [remote, dispatch] = useReducer(callReducer, NOBODY);
  const [isAudioMuted, setIsAudioMuted] = useState(false);
  const [isVideoMuted, setIsVideoMuted] = useState(false);

  const { token, renew, ...key } = useRoomToken({ appointmentReference: reference });
  // Both stay undefined until the token has come. The check below compares uid with undefined, so
  // a uid of 0 would still count, while an empty accessToken would not.
  const { accessToken, UserId: uid } = token?.virtualEventToken ?? {};
  const { engine, status, isElsewhere } = useRoomVideo({
    credentials:
      token && accessToken && uid !== undefined
        ? { appID: token.appID, accessToken, channelId: reference, uid }
        : undefined,
    channelProfile: 'Communication',
    audioMuted: isAudioMuted,
    videoMuted: isVideoMuted,
    enableLocalVideo: true,
    prepare: (made) => follow(made, dispatch),
    // The socket learns of the member after the video channel has been joined, with the same uid
    // and reference that the credentials carry.
    onJoined: () => void socket?.emit('joinSession', { userId: uid, sessionId: reference }),
  });
  // Until then both switches are told as off, even though neither is muted: with isAudioMuted
  // false and status not yet 'joined', isMicrophoneOn is false.
  const isJoined = status === 'joined';

  useToldSwitches({
    itemId: reference,
    isMeeting: true,
    seatId: participantId,
    isMicrophoneOn: isJoined && !isAudioMuted,
    isVideoOn: isJoined && !isVideoMuted,
    tellOthers: useCallback(() => tellSessionChanged(socket, reference), [socket, reference]),
  });
  return {
    ...{ engine, isJoined, isAudioMuted, isVideoMuted, setIsAudioMuted, setIsVideoMuted },
    remote,
    hasFailed: key.hasFailed || status === 'failed',
    isElsewhere,
    /** With a new token: the last one may have run out. */
    tryAgain: renew,
  };
}
