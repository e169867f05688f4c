import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useState } from 'react';

import type { VideoEngine } from '../../platform/video/videoTypes';
import { registerRoomVideo } from '../leaveVirtualRoom';
import { createDefaultEngine, endEngine, type EngineOptions } from './createDefaultEngine';
import { useNextChance } from './useNextChance';

type Credentials = { appID: string; accessToken: string; channelId: string; uid: number };

type Room = Omit<EngineOptions, 'appID'> & {
  /** The room is in the channel while these are given. */
  credentials: Credentials | undefined;
  /** Adds what else the room listens to; before it joins. */
  prepare?: (engine: VideoEngine) => void;
  onJoined?: (engine: VideoEngine) => void;
};

/** How a try to join has ended; nothing while it goes on. */
type Outcome = 'joined' | 'failed' | 'elsewhere' | undefined;
type Status = 'out' | 'joining' | 'joined' | 'failed';

/** Numbers of the streams in the channel, in the order in which they came. */
function useOnlineParticipants() {
  const [ids, setIds] = useState<number[]>([]);
  const add = useCallback(
    (uid: number) => setIds((known) => (known.includes(uid) ? known : [...known, uid])),
    [],
  );
  const remove = useCallback(
    (uid: number) => setIds((known) => known.filter((one) => one !== uid)),
    [],
  );
  const clear = useCallback(() => setIds([]), []);
  return { ids, add, remove, clear };
}

/**
 * A room's place in its video channel. It ends with the room, with the credentials, and when the
 * member agrees to leave for another screen; whoever comes back from there joins again.
 */
export function useRoomVideo({ credentials, prepare, onJoined, ...options }: Room) {
  const [outcome, setOutcome] = useState<Outcome>();
  const [engine, setEngine] = useState<VideoEngine>();
  const [tries, setTries] = useState(0);
  const [isAway, setIsAway] = useState(false);
  const { ids, add, remove, clear } = useOnlineParticipants();
  const create = useEffectEvent((appID: string) => createDefaultEngine({ ...options, appID }));
  const listen = useEffectEvent((made: VideoEngine) => prepare?.(made));
  const tellJoined = useEffectEvent((made: VideoEngine) => onJoined?.(made));

  useFocusEffect(useCallback(() => setIsAway(false), []));

  const { appID, accessToken, channelId, uid } = credentials ?? {};
  const isWanted = !isAway && !!appID && !!accessToken && !!channelId && uid !== undefined;
  useEffect(() => {
    if (isAway || !appID || !accessToken || !channelId || uid === undefined) return;
    let made: VideoEngine | undefined;
    let isOver = false;
    const join = async () => {
      const created = await create(appID);
      if (isOver) return endEngine(created);
      made = created;
      made.on('UserJoined', add);
      made.on('UserOffline', remove);
      made.on('ChannelLost', (isElsewhere) => end(isElsewhere ? 'elsewhere' : 'failed'));
      listen(made);
      await made.joinChannel(accessToken, channelId, uid);
      if (isOver) return;
      setEngine(made);
      setOutcome('joined');
      tellJoined(made);
    };
    const stop = async () => {
      isOver = true;
      setEngine(undefined);
      setOutcome(undefined);
      clear();
      if (made) await endEngine(made);
    };
    const end = (reason: 'failed' | 'elsewhere') => {
      if (isOver) return;
      void stop();
      setOutcome(reason);
    };
    join().catch(() => end('failed'));
    const forget = registerRoomVideo(async () => {
      await stop();
      setIsAway(true);
    });
    return () => {
      forget();
      void stop();
    };
  }, [appID, accessToken, channelId, uid, isAway, tries, add, remove, clear]);

  const tryAgain = useCallback(() => setTries((number) => number + 1), []);
  // Who has joined elsewhere would be thrown out there.
  useNextChance(outcome === 'failed', tryAgain);

  const isElsewhere = isWanted && outcome === 'elsewhere';
  let status: Status = 'out';
  if (isWanted) status = outcome === 'elsewhere' ? 'failed' : (outcome ?? 'joining');
  return {
    engine,
    status,
    /** The room was lost to another device of the same member. */
    isElsewhere,
    onlineParticipantsIds: ids,
    addOnlineParticipant: add,
    removeOnlineParticipant: remove,
    tryAgain,
  };
}
