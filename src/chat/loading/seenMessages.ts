import type { AppThunk } from '../../app/store';
import { TalkManager } from '../connection/TalkManager';
import { seenElsewhere, setLastSeenTimestamp } from '../talkState';

const DELAY = 1000;
/** As many fit into one stanza. */
const MOST = 500;

/** Brings together up to where the user has read here and on other devices. */
export const syncSeen = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const there = await TalkManager.readSeen();
  dispatch(seenElsewhere(there));
  const newest = Object.entries(getState().talk.lastMessagesSeen)
    .sort(([, one], [, other]) => Number(other) - Number(one))
    .slice(0, MOST);
  if (newest.every(([id, until]) => Number(until) <= Number(there[id] ?? 0))) return;
  await TalkManager.writeSeen(newest.map(([id, until]) => [id, String(until)]));
};

let timer: ReturnType<typeof setTimeout> | undefined;

/** Debounced: in a lively room there is something new to see all the time. */
export const markSeen =
  (seen: Parameters<typeof setLastSeenTimestamp>[0]): AppThunk =>
  (dispatch) => {
    dispatch(setLastSeenTimestamp(seen));
    clearTimeout(timer);
    // The next login brings them together otherwise.
    timer = setTimeout(() => void dispatch(syncSeen()).catch(() => undefined), DELAY);
  };
