/*
 * Ties together one member's visit: it takes a seat, fetches a token, hands credentials to the
 * video hook once both are there, and reports the switches to the table. The credentials are
 * withheld again when the member is removed or the session closes. A microphone that was turned
 * off in the session's record flows back into the local switch. Failures of seat, token and
 * channel end in one flag with one way to try again.
 */
import { use, useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';

import { SocketContext } from '../../app/requests/SocketProvider';
import { useLiveChannel } from '../../app/requests/useLiveChannel';
import { getDataOwner } from '../../auth/authState';
import { useRoomToken } from '../video/useRoomToken';
import { useRoomVideo } from '../video/useRoomVideo';
import { useToldSwitches } from '../video/useToldSwitches';
import type { VirtualEventSession, VirtualEventUser } from '../virtualTypes';
import { useSeat } from './useSeat';

/**
 * Seat and token arrive independently of each other, and nothing is sent until both are there.
 */
type Place = { itemId: string; seat?: VirtualEventUser; accessToken?: string };

/** The platform frees the seat when the connection that has told it is lost for good. */
function useSeatOnChannel({ itemId, seat, accessToken }: Place): void {
  const { socket } = use(SocketContext);
  const tell = () => {
    if (!socket?.connected || !seat || !accessToken) return;
    socket.emit('joinRoundTable', {
      tokenId: accessToken,
      virtualEventUserId: seat.id,
      userId: seat.UserId,
      sessionId: itemId,
      virtualEventSessionId: seat.VirtualEventSessionId,
    });
  };
  useLiveChannel({}, tell);
  // An effect event reads the latest values without being a dependency. The effect below therefore
  // runs again for a new socket, room, seat or token, but not on every render.
  const tellNow = useEffectEvent(tell);
  useEffect(() => tellNow(), [socket, itemId, seat, accessToken]);
}

/** The member's seat, camera and microphone at a round table. */
export function useRoundTable(itemId: string, session: VirtualEventSession) {
  const { VirtualEventUsers: users = [], status } = session;
  const uid = useSelector(getDataOwner);
  // A visit starts with the microphone off and the camera on.
  const [isAudioMuted, setIsAudioMuted] = useState(true);
  const [isVideoMuted, setIsVideoMuted] = useState(false);

  const { seat, isRemoved, tellOthers, ...seating } = useSeat(itemId, users);
  const { token, renew, ...key } = useRoomToken({ sessionId: itemId });
  const accessToken = token?.virtualEventToken?.accessToken;
  useSeatOnChannel({ itemId, seat, accessToken });

  const isOver = isRemoved || status === 'closed';
  // A filled `accessToken` implies a token, which is why `token.appID` can be read below without a
  // check.
  const isReady = !isOver && !!seat && !!accessToken && uid !== undefined;
  const {
    engine,
    status: place,
    ...video
  } = useRoomVideo({
    credentials: isReady ? { appID: token.appID, accessToken, channelId: itemId, uid } : undefined,
    channelProfile: 'Communication',
    audioScenario: 'ChatRoomEntertainment',
    audioMuted: isAudioMuted,
    videoMuted: isVideoMuted,
    enableLocalVideo: true,
  });
  const isJoined = place === 'joined';

  // Until the join both devices are reported as off, whatever the switches say. The camera, on by
  // default, is thus reported as on only with the join.
  const isBelievedHeard = useToldSwitches({
    itemId,
    seatId: seat?.id,
    isMicrophoneOn: isJoined && !isAudioMuted,
    isVideoOn: isJoined && !isVideoMuted,
    tellOthers,
  });
  const record = users.find(({ id }) => id === seat?.id);
  // A record with the microphone off means a mute from elsewhere only if the table already
  // believed it to be on. While a change is on its way the belief is undefined, so an old record
  // can't undo a fresh unmute.
  const isForcedMute = isBelievedHeard === true && record?.isMicrophoneOn === false;
  // State is set while rendering; the check of `isAudioMuted` ends this after one extra pass.
  if (isForcedMute && !isAudioMuted) setIsAudioMuted(true);
  // Covers mutes that came without a press, such as the forced one above, and an engine that
  // appears while the microphone is off.
  useEffect(() => {
    if (isAudioMuted) void engine?.muteLocalAudioStream(true).catch(() => undefined);
  }, [engine, isAudioMuted]);

  const hasFailed = seating.hasFailed || key.hasFailed || place === 'failed';
  return {
    ...video,
    engine,
    isRemoved,
    isJoined,
    isAudioMuted,
    isVideoMuted,
    setIsAudioMuted,
    setIsVideoMuted,
    hasFailed,
    isJoining: !hasFailed && !isJoined && !isOver,
    // A seat that is held is kept, while the token is renewed whichever part has failed.
    tryAgain() {
      if (seating.hasFailed) seating.tryAgain();
      // The last one may have run out.
      renew();
    },
  };
}
