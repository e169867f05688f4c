/*
 * Reads a session's audio address and length from the store, each from its own place: the address
 * from the first `audioUrls` entry, the length from the first user with recording info.
 */
import { useSelector } from 'react-redux';

import { msToTime } from '../../app/dates/dates';
import type { AppState } from '../../app/store';
import { getVirtualSessionById } from '../../live/virtualState';

type SessionAudio = { url: string; duration: string };

/** What was recorded of the session's sound. Without an address there is none. */
export function useSessionAudio(id: string): SessionAudio {
  const first = useSelector((state: AppState) => getVirtualSessionById(state, id)?.audioUrls?.[0]);
  const recording = useSelector((state: AppState) =>
    getVirtualSessionById(state, id)?.VirtualEventUsers?.find((user) => user.audioRecordingInfo),
  );
  // A duration of 90 reaches `msToTime` as 90000, a missing one as 0.
  return {
    url: typeof first === 'string' ? first : '',
    duration: msToTime(Number(recording?.audioRecordingInfo?.duration ?? 0) * 1000),
  };
}
