import { getUserJid } from '../../app/chatAddresses';
import type { AppThunk } from '../../app/store';
import { privateKey } from '../conversationKey';
import { countUnread } from '../countUnread';
import { getLoadChatMessagesError } from '../messageSelectors';
import { messagesCounted, type ChatId, type TalkState } from '../talkState';
import { loadPrivateChatMessages } from './historyActions';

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
      (id) => talk.unreadMessagesCount[privateKey(id)] || countUnread(talk, id) > 0,
    );
    for (const id of unread) {
      const newest = newestIn(getState().talk, id);
      if (!newest) continue;
      if (known.messages[newest.id] && !getLoadChatMessagesError(getState(), id)) continue;
      await dispatch(countFromArchive(id));
    }
  };
