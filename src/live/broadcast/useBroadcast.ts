import { use, useEffect, useEffectEvent } from 'react';
import { Platform } from 'react-native';

import { SocketContext } from '../../app/requests/SocketProvider';
import { useMemberId } from '../../components/forMembers';
import type { VideoEngine } from '../../platform/video/videoTypes';
import { useRoomToken } from '../video/useRoomToken';
import { useRoomVideo } from '../video/useRoomVideo';

/** Android plays noise until the first speaker is there. */
function waitForSpeaker(engine: VideoEngine) {
  if (Platform.OS !== 'android') return;
  const mute = (isMuted: boolean) =>
    void engine.muteAllRemoteAudioStreams(isMuted).catch(() => undefined);
  mute(true);
  let isWaiting = true;
  engine.on('UserJoined', () => {
    if (isWaiting) mute(false);
    isWaiting = false;
  });
}

/** The member's place in the audience, for as long as the session is on air. */
export function useBroadcast({ itemId, isOnAir }: { itemId: string; isOnAir: boolean }) {
  const uid = useMemberId();
  const { socket } = use(SocketContext);
  const { token, hasFailed, renew } = useRoomToken({ sessionId: itemId });
  const accessToken = token?.virtualEventToken?.accessToken;
  const isReady = isOnAir && !!accessToken && uid !== undefined;

  const tellOthers = () => void socket?.emit('refreshAttendees', { sessionId: itemId });
  const tellOnLeaving = useEffectEvent(tellOthers);
  useEffect(() => () => tellOnLeaving(), []);

  const { status, ...video } = useRoomVideo({
    credentials: isReady ? { appID: token.appID, accessToken, channelId: itemId, uid } : undefined,
    channelProfile: 'LiveBroadcasting',
    prepare: waitForSpeaker,
    onJoined: tellOthers,
  });
  return {
    ...video,
    isJoining: isOnAir && (status === 'joining' || (!token && !hasFailed)),
    hasFailed: isOnAir && (status === 'failed' || hasFailed),
    /** With a new token: the last one may have run out. */
    tryAgain: renew,
  };
}
