import { useSelector } from 'react-redux';

import { msToTime } from '../../app/dates/dates';
import type { AppState } from '../../app/store';
import { getVirtualSessionById } from '../../live/virtualState';

type SessionAudio = { url: string; duration: string };

/** What was recorded of the session's sound. Without an address there is none. */
export function useSessionAudio(id: string): SessionAudio {
  const session = useSelector((state: AppState) => getVirtualSessionById(state, id));
  const [first] = session?.audioUrls ?? [];
  const recording = session?.VirtualEventUsers?.find((user) => user.audioRecordingInfo);
  return {
    url: typeof first === 'string' ? first : '',
    duration: msToTime(Number(recording?.audioRecordingInfo?.duration ?? 0) * 1000),
  };
}
