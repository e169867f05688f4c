import { getUserJid } from '../../app/chatAddresses';
import type { AppThunk } from '../../app/store';
import { userIdIn } from '../conversationKey';
import { TalkManager } from '../connection/TalkManager';
import { loadPrivateChatMessages } from './historyActions';
import { seenElsewhere, setLastSeenTimestamp } from '../talkState';

const DELAY = 1000;
/** As many fit into one stanza. */
const MOST = 500;

/** What the user writes on another device is seen there, too, and comes on no other way. */
const loadWrittenElsewhere =
  (there: Record<string, string>): AppThunk =>
  (dispatch, getState) => {
    const { privateConversations, messages } = getState().talk;
    for (const [key, until] of Object.entries(there)) {
      const userId = userIdIn(key) ?? '';
      const newest = messages[privateConversations[userId]?.messages?.[0] ?? ''];
      if (newest && Number(newest.timestamp) < Number(until))
        void dispatch(loadPrivateChatMessages({ from: getUserJid(userId) }));
    }
  };

/** Brings together up to where the user has read here and on other devices. */
export const syncSeen = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const there = await TalkManager.readSeen();
  dispatch(seenElsewhere(there));
  dispatch(loadWrittenElsewhere(there));
  const newest = Object.entries(getState().talk.lastMessagesSeen)
    .sort(([, one], [, other]) => Number(other) - Number(one))
    .slice(0, MOST);
  if (newest.every(([key, until]) => Number(until) <= Number(there[key] ?? 0))) return;
  await TalkManager.writeSeen(newest.map(([key, until]) => [key, String(until)]));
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
