import { createAction, prepareAutoBatched } from '@reduxjs/toolkit';

import { createRequestActions } from '../app/requests/requestActions';
import type {
  ChatEntities,
  ChatId,
  ChatMessage,
  ChatParticipant,
  GroupConversation,
  Normalised,
  OutgoingMessage,
} from './chatRecords';

/** The chat's requests tell their arguments with each of their actions. */
export type With<Params> = { actionParams: Params };
export type Page = {
  conversation: { id: ChatId };
  limit: number;
  /** Of the oldest message held: the page holds older ones. */
  lastTimestamp?: ChatId;
  /** The page replaces what is held. */
  resetOnSuccess?: boolean;
};
type PageActions = ReturnType<
  typeof createRequestActions<With<Page> & { response: Normalised }, With<Page>>
>;
export type MessageAction = {
  conversation: { id: ChatId };
  messageId: ChatId;
  deleteMessage: boolean;
  isPrivate?: boolean;
};
type Members = { conversationId?: ChatId; roomId: string };
type Buddies = { jids: string[] };
type RoomList = { event: string; lastTimestamps?: Record<string, number> };

export const LOAD_GROUP_CONVERSATIONS = createRequestActions<
  With<RoomList> & {
    groupConversations: ChatEntities;
    unreadMessagesCount: Record<string, number>;
  },
  With<RoomList>
>('LOAD_GROUP_CONVERSATIONS');
export const UPDATE_PRIVATE_CONVERSATIONS = createRequestActions<
  With<Buddies> & { privateConversations: ChatEntities },
  With<Buddies>
>('UPDATE_PRIVATE_CONVERSATIONS');
export const LOAD_GROUP_CHAT_MESSAGES: PageActions = createRequestActions(
  'LOAD_GROUP_CHAT_MESSAGES',
);
export const LOAD_PRIVATE_CHAT_MESSAGES: PageActions = createRequestActions(
  'LOAD_PRIVATE_CHAT_MESSAGES',
);
export const LOAD_GROUP_CHAT_PARTICIPANTS = createRequestActions<
  With<Members> & { response: Normalised },
  With<Members>
>('LOAD_GROUP_CHAT_PARTICIPANTS');
export const REGISTER_CHAT_USER = createRequestActions<{ jid: string; password: string }>(
  'REGISTER_CHAT_USER',
);
export const DELETE_MESSAGE = createRequestActions<With<MessageAction>, With<MessageAction>>(
  'DELETE_MESSAGE',
);
export const REPORT_MESSAGE = createRequestActions<With<MessageAction>, With<MessageAction>>(
  'REPORT_MESSAGE',
);

export const updateParticipantStatus = createAction<{ participantId: ChatId; online: boolean }>(
  'UPDATE_PARTICIPANT_STATUS',
);
export const updateParticipantBlocked = createAction<{
  blockedParticipantIds: ChatId[];
  blocked: boolean;
}>('UPDATE_PARTICIPANT_BLOCKED');
export const setLastSeenTimestamp = createAction<{
  conversationId: ChatId;
  messageId: ChatId;
  timestamp: ChatId;
  isPrivate: boolean;
}>('SET_LAST_SEEN_TIMESTAMP');
/** Up to where the user has read on other devices: time stamps by `conversationKey`. */
export const seenElsewhere = createAction<Record<string, ChatId>>('SEEN_ELSEWHERE');
/** The archive has told what there is of a private conversation. */
export const messagesCounted = createAction<{ conversationId: ChatId }>('MESSAGES_COUNTED');
export const setJoinedRooms = createAction<{ joinedRooms: string[] }>('SET_JOINED_ROOMS');

export type NewMessage = {
  isPrivateMessage: boolean;
  data: { conversation: { id: ChatId; jid: string }; message: ChatMessage };
  unreadCount: number;
};
/**
 * Batched. In a lively room many come at once: the screens draw them together, with the next frame.
 */
export const newMessage = createAction('NEW_MESSAGE', prepareAutoBatched<NewMessage>());

export const messageWritten = createAction<OutgoingMessage>('MESSAGE_WRITTEN');
export const messageProgressed = createAction<
  Pick<OutgoingMessage, 'id'> & Partial<OutgoingMessage>
>('MESSAGE_PROGRESSED');
/** It is among the others now, or the user has given it up. */
export const messageTakenOut = createAction<Pick<OutgoingMessage, 'id'>>('MESSAGE_TAKEN_OUT');

/** What stands in the field for a new message; an empty text forgets the draft. */
export const draftChanged = createAction<{ key: string; text: string }>('DRAFT_CHANGED');

type ChangedRoom = Partial<Omit<GroupConversation, 'lastMessage'>> & {
  id: ChatId;
  lastMessage?: ChatId | { id: ChatId } | null;
};

/** Lays fields over a room's record. */
export const updateConversation = createAction(
  'UPDATE_CONVERSATION',
  ({ lastMessage, ...conversation }: ChangedRoom) => {
    const id = typeof lastMessage === 'object' ? lastMessage?.id : lastMessage;
    const room: Partial<GroupConversation> & { id: ChatId } = { ...conversation, lastMessage: id };
    return { payload: { conversation: room } };
  },
);

const SECRETS = ['chat', 'jpassword', 'accessToken', 'accessTokenOld'];

const withoutSecrets = (user: object) =>
  Object.fromEntries(Object.entries(user).filter(([name]) => !SECRETS.includes(name)));

/** Stores profiles by user id. The own one comes with passwords, which stay where they are. */
export const updateParticipant = createAction(
  'UPDATE_PARTICIPANT',
  (users: Record<string, Partial<ChatParticipant>>) => ({
    payload: Object.fromEntries(
      Object.entries(users).map(([id, user]) => [id, withoutSecrets(user)]),
    ),
  }),
);
