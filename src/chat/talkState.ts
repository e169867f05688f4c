import { createAction, createReducer } from '@reduxjs/toolkit';
import { loggedOut } from '../auth/authState';

type UserId = number | string;

export type ChatMessage = {
  id: UserId;
  txt: string;
  created_at: string;
  /** Microseconds since 1970. */
  timestamp: number | string;
  /** The sender's user id. */
  nick: string;
  participant?: UserId;
  removedFromUser?: boolean;
  removedFromModerator?: boolean;
};

export type PrivateConversation = {
  id: UserId;
  jid: string;
  title: string;
  image?: string;
  participant?: UserId;
  lastMessage?: UserId;
  pendingMessages?: UserId[];
  messages?: UserId[];
};

export type GroupConversation = {
  id: UserId;
  jid: string;
  title: string;
  image?: string;
  roomId: string;
  externalObject?: Record<string, unknown> | null;
  eventId: string;
  participants?: UserId[];
  lastMessage?: UserId;
  unreadCount?: number;
  messages?: UserId[];
};

export type ChatParticipant = {
  id: number;
  firstName?: string;
  lastName?: string;
  title?: string;
  displayName?: string;
  imageUrl?: string;
  color?: string;
  jobTitle?: string;
  companyName?: string;
};

export type TalkState = {
  privateConversations: Record<string, PrivateConversation>;
  groupConversations: Record<string, GroupConversation>;
  messages: Record<string, ChatMessage>;
  participants: Record<string, ChatParticipant>;
  /** By conversation: the time stamp of the newest message seen. */
  lastMessagesSeen: Record<string, number | string>;
  participantStatus: Record<string, boolean>;
  blockedParticipants: Record<string, boolean>;
  /** Progress of requests, by event or conversation. */
  api: Record<string, Record<string, unknown>>;
  joinedRooms: string[];
  unreadMessagesCount: Record<string, number>;
};

export type WithTalk = { talk: TalkState };

export const INITIAL_STATE: TalkState = {
  privateConversations: {},
  groupConversations: {},
  messages: {},
  participants: {},
  lastMessagesSeen: {},
  participantStatus: {},
  blockedParticipants: {},
  api: {},
  joinedRooms: [],
  unreadMessagesCount: {},
};

type Seen = {
  conversationId: UserId;
  messageId: UserId;
  timestamp: number | string;
  isPrivate: boolean;
};

export const updateParticipantStatus = createAction<{ participantId: UserId; online: boolean }>(
  'UPDATE_PARTICIPANT_STATUS',
);
export const updateParticipantBlocked = createAction<{
  blockedParticipantIds: UserId[];
  blocked: boolean;
}>('UPDATE_PARTICIPANT_BLOCKED');
export const setLastSeenTimestamp = createAction<Seen>('SET_LAST_SEEN_TIMESTAMP');

export const setJoinedRooms = createAction<{ joinedRooms: string[] }>('SET_JOINED_ROOMS');

export const talkReducer = createReducer(INITIAL_STATE, (builder) => {
  builder
    .addCase(updateParticipantStatus, ({ participantStatus }, { payload }) => {
      participantStatus[payload.participantId] = payload.online;
    })
    .addCase(updateParticipantBlocked, ({ blockedParticipants }, { payload }) => {
      payload.blockedParticipantIds.forEach((id) => {
        blockedParticipants[id] = payload.blocked;
      });
    })
    .addCase(setLastSeenTimestamp, (state, { payload }) => {
      state.lastMessagesSeen[payload.conversationId] = payload.timestamp;
      state.unreadMessagesCount[payload.conversationId] = 0;
    })
    .addCase(setJoinedRooms, (state, { payload }) => {
      state.joinedRooms = payload.joinedRooms;
    })
    .addCase(loggedOut, () => INITIAL_STATE);
});

/** Whether a user is online in the chat. */
export const getParticipantStatus = (state: WithTalk, userId: UserId) =>
  state.talk.participantStatus[userId] ?? false;
