import { getUserJid } from '../../app/chatAddresses';
import type { AppThunk } from '../../app/store';
import { notificationsApi } from '../../news/centre/notificationsApi';
import { countUnread } from '../countUnread';
import { getLoadChatMessagesError } from '../messageSelectors';
import { messagesCounted, setLastSeenTimestamp, type ChatId, type TalkState } from '../talkState';
import { loadPrivateChatMessages } from './historyActions';

/** A sender's phone notes each message in the receiver's notification centre a little later. */
const NOTED_AFTER = 60_000;

/** An opened chat loses its note there, whatever device it is opened on. */
async function isAllRead(): Promise<boolean> {
  try {
    return (await notificationsApi.getHasUnreadNotifications()).chat === 0;
  } catch {
    return false;
  }
}

const newestIn = ({ privateConversations, messages }: TalkState, id: ChatId) =>
  messages[privateConversations[id]?.messages?.[0] ?? ''];

export const countFromArchive =
  (id: ChatId): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(loadPrivateChatMessages({ from: getUserJid(id) }));
    dispatch(messagesCounted({ conversationId: id }));
  };

/**
 * Counts anew what other members have written, from the archive: the server may have sent messages
 * into a connection that was dead already, or to another device. `known` is the chat's state before
 * the archive told the last message of each conversation.
 */
export const countMissed =
  (known: TalkState): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { talk } = getState();
    const unread = Object.keys(talk.privateConversations).filter(
      (id) => talk.unreadMessagesCount[id] || countUnread(talk, id) > 0,
    );
    const isSeenElsewhere = unread.length > 0 && (await isAllRead());
    for (const id of unread) {
      const newest = newestIn(getState().talk, id);
      if (!newest) continue;
      const { id: messageId, timestamp } = newest;
      if (isSeenElsewhere && Date.now() - Number(timestamp) / 1000 > NOTED_AFTER) {
        dispatch(
          setLastSeenTimestamp({ conversationId: id, messageId, timestamp, isPrivate: true }),
        );
        continue;
      }
      if (known.messages[messageId] && !getLoadChatMessagesError(getState(), id)) continue;
      await dispatch(countFromArchive(id));
    }
  };
