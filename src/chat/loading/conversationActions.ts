import { readUserId } from '../../app/chatAddresses';
import { runRequest } from '../../app/requests/runRequest';
import { getSocietyId } from '../../app/selectors';
import type { AppState, AppThunk } from '../../app/store';
import { getUserDisplayName } from '../../app/texts/texts';
import { getLoggedUserId } from '../../auth/authState';
import { updateChatAccount } from '../../content/eventConfigurationState';
import { normalizeGroupConversations, normalizePrivateConversations } from '../chatRecords';
import { conversationKey, userIdIn } from '../conversationKey';
import { getChatLevelId } from '../conversationSelectors';
import { countUnread } from '../countUnread';
import { holdsTime } from '../messageOrder';
import { readArchivedStanza, talkApi, type ChatUser } from '../talkApi';
import {
  LOAD_GROUP_CONVERSATIONS,
  newMessage,
  REGISTER_CHAT_USER,
  UPDATE_PRIVATE_CONVERSATIONS,
  updateConversation,
  type ChatId,
  type ChatMessage,
  type NestedGroupConversation,
  type NestedPrivateConversation,
} from '../talkState';
import { loadProfiles } from './profileActions';
import { toGroupConversation, unreadCountOf } from './roomRecords';

/**
 * Gives the user an account on the chat server, or a new password for it; the connection then opens by
 * itself. Answers that password.
 */
export const registerChatUser =
  (): AppThunk<Promise<string | undefined>> => async (dispatch, getState) => {
    const account = await dispatch(runRequest(REGISTER_CHAT_USER, talkApi.registerChatUser));
    // Somebody else may have signed in meanwhile.
    if (!account || readUserId(account.jid) !== getLoggedUserId(getState())) return undefined;
    const { jid, password } = account;
    dispatch(updateChatAccount({ jid, jpassword: password }));
    return password;
  };

function toPrivateConversation(user: ChatUser): NestedPrivateConversation | [] {
  const { lastMessage, pendingMessages, ...participant } = user;
  const nick = lastMessage && readArchivedStanza(lastMessage).nick;
  if (!nick) return [];
  return {
    id: user.id,
    jid: user.jid,
    title: getUserDisplayName(user),
    image: user.imageUrl,
    participant,
    lastMessage: { ...lastMessage, nick, participant: { id: user.id } },
    messages: [lastMessage.id],
  };
}

/** The user's private conversations with these people, as far as there are any. */
export const enrichBuddies = (jids: string[]) => {
  const actionParams = { jids };
  return runRequest(
    UPDATE_PRIVATE_CONVERSATIONS,
    async () => {
      const users = await talkApi.getPravikInfoWithJid({ jids });
      const { entities } = normalizePrivateConversations(users.flatMap(toPrivateConversation));
      return { actionParams, privateConversations: entities };
    },
    { start: { actionParams } },
  );
};

type NewChatMessage = {
  isPrivateMessage?: boolean;
  data: { conversation: { id: ChatId; jid: string }; message: ChatMessage };
  /** false while the conversation is on the screen. */
  incrementUnreadCount?: boolean;
};

/** Stores one message. Who wrote it may become known only later. */
export const addNewMessage =
  ({
    isPrivateMessage = true,
    data,
    incrementUnreadCount = true,
  }: NewChatMessage): AppThunk<ReturnType<typeof newMessage>> =>
  (dispatch, getState) => {
    const state = getState();
    const { id } = data.conversation;
    const sender = Number(data.message.nick);
    const isUnread = incrementUnreadCount && sender !== getLoggedUserId(state);
    // The archive may have been faster: then the message counts already, or has been read.
    const { messages, privateConversations, unreadMessagesCount } = state.talk;
    const ids = (isPrivateMessage && privateConversations[id]?.messages) || [];
    const next = holdsTime(messages, ids, Number(data.message.timestamp))
      ? countUnread(state.talk, id)
      : (unreadMessagesCount[conversationKey(id, isPrivateMessage)] ?? 0) + 1;
    const unreadCount = isUnread ? next : 0;
    const members = state.talk.groupConversations[id]?.participants ?? [];
    const action = dispatch(newMessage({ isPrivateMessage, data, unreadCount }));
    if (!isPrivateMessage && !members.includes(sender)) {
      dispatch(updateConversation({ id, participants: [...members, sender] }));
    }
    void dispatch(loadProfiles([sender]));
    return action;
  };

/** Rooms only: the server counts what is unread from there on, and takes each number for a room's. */
const lastTimestampsOf = ({ talk }: AppState): Record<string, number> =>
  Object.fromEntries(
    Object.entries(talk.lastMessagesSeen)
      .filter(([key]) => !userIdIn(key))
      .map(([id, timestamp]) => [id, Number(timestamp)]),
  );

/** The rooms of the open event, or else of the society, to which the user belongs. */
export const loadGroupConversations = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const state = getState();
  const lastTimestamps = lastTimestampsOf(state);
  const event = getChatLevelId(state);
  const data = Object.keys(lastTimestamps).length > 0 ? { event, lastTimestamps } : { event };
  const ownId = getLoggedUserId(state);
  const lastMessageIn = ({ talk }: AppState, id: ChatId) =>
    talk.groupConversations[id]?.lastMessage;

  const load = async () => {
    const rooms = await talkApi.getConversations({ data });
    const conversations: NestedGroupConversation[] = [];
    const unreadMessagesCount: Record<string, number> = {};
    for (const room of rooms) {
      const conversation = await toGroupConversation(room, {
        societyId: getSocietyId(state),
        ownId,
      });
      // A message that came meanwhile is newer than the answer.
      const isOutdated = lastMessageIn(getState(), room.id) !== lastMessageIn(state, room.id);
      if (!isOutdated) unreadMessagesCount[room.id] = unreadCountOf(room, ownId);
      conversations.push(isOutdated ? { ...conversation, lastMessage: undefined } : conversation);
    }
    const { entities } = normalizeGroupConversations(conversations);
    return { actionParams: data, groupConversations: entities, unreadMessagesCount };
  };
  await dispatch(runRequest(LOAD_GROUP_CONVERSATIONS, load, { start: { actionParams: data } }));
};
