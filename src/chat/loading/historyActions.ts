import { getRoomJid, readUserId } from '../../app/chatAddresses';
import { failureText } from '../../app/requests/failureText';
import { runRequest } from '../../app/requests/runRequest';
import type { AppThunk } from '../../app/store';
import { getLoggedUserId } from '../../auth/authState';
import { normalizeMessages, normalizeParticipants } from '../chatRecords';
import { REMOVED_TEXT } from '../messageOrder';
import {
  readArchivedStanza,
  talkApi,
  type ArchivedChatMessage,
  type ChatRoomUser,
} from '../talkApi';
import {
  LOAD_GROUP_CHAT_MESSAGES,
  LOAD_GROUP_CHAT_PARTICIPANTS,
  LOAD_PRIVATE_CHAT_MESSAGES,
  updateConversation,
  type ChatId,
  type NestedMessage,
} from '../talkState';
import { loadProfiles } from './profileActions';
import { toParticipant } from './roomRecords';

const PAGE = 25;
const CARD_PAGE = 10;

type RoomPage = {
  conversation: { id: ChatId; jid: string };
  limit?: number;
  /** Of the oldest message held, for the page before it. */
  lastTimestamp?: ChatId;
  /** false: the newest page joins what is held. */
  resetOnSuccess?: boolean;
};

const toRoomMessage = (row: ArchivedChatMessage): NestedMessage => {
  const nick = row.nick ?? '';
  return { ...row, nick, participant: { id: Number(nick) } };
};

/** The stanza is long, and nothing but its sender is needed. */
export const toPrivateMessage = (row: ArchivedChatMessage): NestedMessage => {
  const { xml, ...message } = row;
  const { nick = '', stanzaId } = readArchivedStanza(row);
  return { ...message, nick, stanzaId, removedFromUser: row.txt === REMOVED_TEXT };
};

/** One page of a room's messages; without `lastTimestamp` the newest. */
export const loadGroupChatMessages =
  ({ conversation, limit = PAGE, ...page }: RoomPage): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { lastTimestamp, resetOnSuccess = lastTimestamp === undefined } = page;
    const { id, jid } = conversation;
    const actionParams = { conversation: { id, jid }, limit, lastTimestamp };
    const load = async () => {
      const rows = await talkApi.getGroupChatMessages({ room: jid, limit, lastTimestamp });
      const response = normalizeMessages(rows.map(toRoomMessage));
      return { actionParams: { ...actionParams, resetOnSuccess }, response };
    };
    const loaded = await dispatch(
      runRequest(LOAD_GROUP_CHAT_MESSAGES, load, { start: { actionParams } }),
    );
    const messages = Object.values(loaded?.response.entities.messages ?? {});
    await dispatch(loadProfiles(messages.map(({ nick }) => nick)));
  };

type PrivatePage = {
  /** The other one's address. */
  from: string;
  limit?: number;
  lastTimestamp?: ChatId;
  /** The page replaces what is held. */
  resetOnSuccess?: boolean;
};

export const loadPrivateChatMessages =
  ({ from, limit = PAGE, lastTimestamp, resetOnSuccess }: PrivatePage): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const id = readUserId(from);
    const userId = getLoggedUserId(getState());
    if (id === undefined || userId === undefined) return;
    const actionParams = { conversation: { id }, limit, lastTimestamp, userId };
    const load = async () => {
      const rows = await talkApi.getPrivateChatMessages({ userId, from, limit, lastTimestamp });
      const response = normalizeMessages(rows.map(toPrivateMessage));
      return { actionParams: { ...actionParams, resetOnSuccess }, response };
    };
    await dispatch(runRequest(LOAD_PRIVATE_CHAT_MESSAGES, load, { start: { actionParams } }));
    await dispatch(loadProfiles([id]));
  };

const membersOf = (rows: ChatRoomUser[]) => normalizeParticipants(rows.map(toParticipant));

/** The members of a content object's room. Answers nobody without a room, nothing after a failure. */
export const loadGroupChatParticipants =
  ({
    id,
    roomId,
  }: {
    id?: ChatId;
    roomId: string;
  }): AppThunk<Promise<ChatRoomUser[] | undefined>> =>
  async (dispatch) => {
    const { REQUEST, SUCCESS, FAILURE } = LOAD_GROUP_CHAT_PARTICIPANTS;
    const actionParams = { conversationId: id, roomId };
    if (id !== undefined) dispatch(REQUEST({ actionParams }));
    try {
      const rows = await talkApi.getGroupChatParticipants({ data: { objectId: roomId } });
      const conversationId = rows[0]?.ChatRoomId ?? id;
      dispatch(SUCCESS({ actionParams: { conversationId, roomId }, response: membersOf(rows) }));
      return rows;
    } catch (error) {
      dispatch(FAILURE({ actionParams, error: failureText(error) }));
      return undefined;
    }
  };

/** What a session's chat card shows. Fails when a request does. */
export const loadTimeslotChatCardLastMessages =
  (objectId: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const rows = await talkApi.getGroupChatParticipants({ data: { objectId } });
    const id = rows[0]?.ChatRoomId;
    if (id === undefined) return;
    const jid = getRoomJid(id);
    const members = {
      actionParams: { conversationId: id, roomId: objectId },
      response: membersOf(rows),
    };
    dispatch(LOAD_GROUP_CHAT_PARTICIPANTS.SUCCESS(members));
    dispatch(updateConversation({ id, jid, roomId: objectId }));
    const page = { conversation: { id, jid }, limit: CARD_PAGE, resetOnSuccess: false };
    await dispatch(loadGroupChatMessages(page));
  };
