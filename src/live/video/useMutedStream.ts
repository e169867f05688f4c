import { useEffect } from 'react';

import type { VideoEngine } from '../../platform/video/videoTypes';

/** Silences one stream of the channel for as long as there is an engine and a number. */
export function useMutedStream(engine: VideoEngine | undefined, uid: number | undefined): void {
  useEffect(() => {
    if (!engine || !uid) return;
    const mute = (isMuted: boolean) =>
      void engine.muteRemoteAudioStream(uid, isMuted).catch(() => undefined);
    mute(true);
    return () => mute(false);
  }, [engine, uid]);
}
