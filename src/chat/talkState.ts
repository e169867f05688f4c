import { createReducer, original, type UnknownAction } from '@reduxjs/toolkit';
import { isSameId } from '../app/isSameId';

import { loggedOut } from '../auth/authState';
import type {
  ChatEntities,
  ChatId,
  ChatMessage,
  ChatParticipant,
  GroupConversation,
  Normalised,
  OutgoingMessage,
  PrivateConversation,
} from './chatRecords';
import { conversationKey, privateKey, userIdIn } from './conversationKey';
import { mergeRecords } from './mergeRecords';
import { countUnread } from './countUnread';
import { addMessage, joinMessages, newerThan, newestShown, REMOVED_TEXT } from './messageOrder';
import {
  DELETE_MESSAGE,
  draftChanged,
  LOAD_GROUP_CHAT_MESSAGES,
  LOAD_GROUP_CHAT_PARTICIPANTS,
  LOAD_GROUP_CONVERSATIONS,
  LOAD_PRIVATE_CHAT_MESSAGES,
  messageProgressed,
  messagesCounted,
  messageTakenOut,
  messageWritten,
  newMessage,
  REPORT_MESSAGE,
  seenElsewhere,
  setJoinedRooms,
  setLastSeenTimestamp,
  UPDATE_PRIVATE_CONVERSATIONS,
  updateConversation,
  updateParticipant,
  updateParticipantBlocked,
  updateParticipantStatus,
  type MessageAction,
  type NewMessage,
  type Page,
  type With,
} from './talkActionTypes';

export type * from './chatRecords';
export * from './talkActionTypes';

/** Of one event's room list, or of one conversation. */
export type ChatRequests = {
  isLoadingGroupConversations?: boolean;
  loadGroupConversationsError?: string | null;
  isLoadingGroupChatMessages?: boolean;
  loadGroupChatMessagesError?: string | null;
  isLoadingPrivateChatMessages?: boolean;
  loadPrivateChatMessagesError?: string | null;
  isLoadingGroupChatParticipants?: boolean;
  loadGroupChatParticipantsError?: string | null;
  /** Older messages may exist; true also while it is missing. */
  hasMore?: boolean;
  /** The message's id, also after a failure. */
  isDeletingChatMessage?: ChatId | null;
  deleteChatMessageError?: string | null;
  isReportingChatMessage?: ChatId | null;
  reportChatMessageError?: string | null;
};

export type TalkState = {
  /** By the other one's user id. */
  privateConversations: Record<string, PrivateConversation>;
  groupConversations: Record<string, GroupConversation>;
  /** Whether the archive has told since the app's start with whom the user talks; false: it failed. */
  areBuddiesKnown?: boolean;
  messages: Record<string, ChatMessage>;
  participants: Record<string, ChatParticipant>;
  /** By `conversationKey`: the time stamp of the newest message seen. */
  lastMessagesSeen: Record<string, ChatId>;
  /**
   * Microseconds since 1970. In private conversations never opened here, what is older counts as
   * read: it was there before the user signed in on this device.
   */
  readUntil?: number;
  participantStatus: Record<string, boolean>;
  blockedParticipants: Record<string, boolean>;
  /** By event, society, room, and by `privateKey`. */
  api: Record<string, ChatRequests>;
  /** Their addresses. */
  joinedRooms: string[];
  /** By `conversationKey`. */
  unreadMessagesCount: Record<string, number>;
  /** In the order of writing. */
  outgoing: OutgoingMessage[];
  /** Texts not sent yet, by conversation: `draftKeyOf`. */
  drafts: Record<string, string>;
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
  outgoing: [],
  drafts: {},
};

const timeOf = ({ timestamp }: ChatMessage) => Number(timestamp);

type Kind = 'privateConversations' | 'groupConversations';
type Conversation = PrivateConversation | GroupConversation;

const conversationIn = (state: TalkState, kind: Kind, id: ChatId): Conversation | undefined =>
  state[kind][id];

const withConversation = (
  state: TalkState,
  kind: Kind,
  conversation: Pick<Conversation, 'id'> & Partial<Conversation>,
): TalkState => ({ ...state, [kind]: { ...state[kind], [conversation.id]: conversation } });

/** Two lists of messages are one in the order of time: by position they would lose some. */
function mergeConversations(state: TalkState, kind: Kind, incoming: ChatEntities[Kind]): TalkState {
  const merged = mergeRecords<ChatEntities[Kind]>(state[kind], incoming);
  for (const [id, { messages }] of Object.entries(incoming)) {
    const held = state[kind][id]?.messages;
    if (!messages || !held) continue;
    merged[id] = { ...merged[id]!, messages: joinMessages(state.messages, messages, held) };
  }
  return { ...state, [kind]: merged };
}

/**
 * The archive names a room's speakers as they named themselves. Who has heard them live may know better:
 * such a message stands under its time.
 */
const withKnownSpeakers = (held: TalkState['messages'], incoming: TalkState['messages']) =>
  Object.fromEntries(
    Object.entries(incoming).map(([id, message]) => {
      const { nick = message.nick } = held[message.timestamp] ?? {};
      return [
        id,
        nick === message.nick ? message : { ...message, nick, participant: Number(nick) },
      ];
    }),
  );

const mergeEntities = (state: TalkState, entities: ChatEntities): TalkState =>
  (['privateConversations', 'groupConversations'] as const).reduce<TalkState>(
    (merged, kind) => mergeConversations(merged, kind, entities[kind]),
    {
      ...state,
      participants: mergeRecords(state.participants, entities.participants),
      messages: mergeRecords(state.messages, withKnownSpeakers(state.messages, entities.messages)),
    },
  );

/** Whether older messages may follow. */
const isFull = (page: ChatId[], limit: number) => page.length > 0 && page.length === limit;

function takePage(
  before: TalkState,
  kind: Kind,
  { actionParams, response }: With<Page> & { response: Normalised },
): TalkState {
  const { conversation, limit, lastTimestamp, resetOnSuccess } = actionParams;
  const page = response.result;
  const state = mergeEntities(before, response.entities);
  const held = conversationIn(state, kind, conversation.id);
  const ids = held?.messages ?? [];
  const joined = joinMessages(state.messages, page, ids);
  if (lastTimestamp !== undefined) {
    return withConversation(state, kind, { id: conversation.id, ...held, messages: joined });
  }
  // Between a full page and messages of which it holds none there may be others.
  const hasGap = isFull(page, limit) && joined.length === page.length + ids.length;
  const messages =
    resetOnSuccess || hasGap
      ? joinMessages(state.messages, page, newerThan(state.messages, page, ids))
      : joined;
  const lastMessage = newestShown(state.messages, messages);
  const changed = { id: conversation.id, ...held, messages, lastMessage };
  return withoutSent(withConversation(state, kind, changed), kind, conversation.id);
}

function takeMessage(before: TalkState, payload: NewMessage): TalkState {
  const { isPrivateMessage, data, unreadCount } = payload;
  const { conversation, message } = data;
  const { id } = conversation;
  const kind = isPrivateMessage ? 'privateConversations' : 'groupConversations';
  const held = conversationIn(before, kind, id);
  const state = {
    ...before,
    messages: { ...before.messages, [message.id]: message },
    unreadMessagesCount: {
      ...before.unreadMessagesCount,
      [conversationKey(id, isPrivateMessage)]: unreadCount,
    },
    // What has waited for the user to sign in comes first, and the oldest of it first.
    readUntil: before.readUntil ?? (unreadCount > 0 ? Number(message.timestamp) - 1 : undefined),
  };
  const messages = addMessage(state.messages, message.id, held?.messages ?? []);
  return withConversation(state, kind, {
    ...held,
    ...conversation,
    ...(isPrivateMessage && { participant: id }),
    messages,
    lastMessage: newestShown(state.messages, messages),
  });
}

/** The archive has what the server had before the page was asked for. */
const withoutSent = (state: TalkState, kind: Kind, id: ChatId): TalkState => ({
  ...state,
  outgoing: state.outgoing.filter(
    ({ conversation, isPrivate, progress }) =>
      progress !== 'sent' ||
      isPrivate !== (kind === 'privateConversations') ||
      !isSameId(conversation.id, id),
  ),
});

function markDeleted(state: TalkState, { actionParams }: With<MessageAction>): TalkState {
  const { conversation, messageId, isPrivate } = actionParams;
  const kind = isPrivate ? 'privateConversations' : 'groupConversations';
  const removed = { ...state.messages[messageId]!, txt: REMOVED_TEXT, removedFromUser: true };
  const messages = { ...state.messages, [messageId]: removed };
  const held = conversationIn(state, kind, conversation.id);
  const lastMessage = newestShown(messages, held?.messages ?? []);
  const changed = { ...state, messages };
  return held ? withConversation(changed, kind, { ...held, lastMessage }) : changed;
}

/** Of a room the backend counts what is left, when it lists the rooms. */
function countLeft({ groupConversations, messages, ...state }: TalkState, id: string): number {
  const room = groupConversations[id];
  const newest = messages[room?.messages?.[0] ?? room?.lastMessage ?? ''];
  const isLeft = newest && timeOf(newest) > Number(state.lastMessagesSeen[id]);
  return isLeft ? (state.unreadMessagesCount[id] ?? 0) : 0;
}

function seeElsewhere(state: TalkState, [key, until]: [string, ChatId]): TalkState {
  const { lastMessagesSeen, unreadMessagesCount } = state;
  if (Number(until) <= Number(lastMessagesSeen[key] ?? 0)) return state;
  const seen = { ...state, lastMessagesSeen: { ...lastMessagesSeen, [key]: until } };
  const userId = userIdIn(key);
  const unread = userId ? countUnread(seen, userId) : countLeft(seen, key);
  return { ...seen, unreadMessagesCount: { ...unreadMessagesCount, [key]: unread } };
}

const PAGES = [
  {
    actions: LOAD_GROUP_CHAT_MESSAGES,
    kind: 'groupConversations',
    isPrivate: false,
    loading: 'isLoadingGroupChatMessages',
    error: 'loadGroupChatMessagesError',
  },
  {
    actions: LOAD_PRIVATE_CHAT_MESSAGES,
    kind: 'privateConversations',
    isPrivate: true,
    loading: 'isLoadingPrivateChatMessages',
    error: 'loadPrivateChatMessagesError',
  },
] as const;

const ACTIONS_ON_MESSAGES = [DELETE_MESSAGE, REPORT_MESSAGE];

const flagsOf = ({ deleteMessage }: MessageAction) =>
  deleteMessage
    ? (['isDeletingChatMessage', 'deleteChatMessageError'] as const)
    : (['isReportingChatMessage', 'reportChatMessageError'] as const);

const withRequests = (state: TalkState, id: ChatId, requests: ChatRequests): TalkState => ({
  ...state,
  api: { ...state.api, [id]: { ...state.api[id], ...requests } },
});

/** Drafts of thousands of messages would take longer than the work on them. */
const undrafted = (draft: TalkState): TalkState => original(draft) ?? draft;

const keyOfAction = ({ conversation, isPrivate = false }: MessageAction) =>
  conversationKey(conversation.id, isPrivate);

const changeRequests = (state: TalkState, params: MessageAction, changes: ChatRequests) => {
  const key = keyOfAction(params);
  state.api[key] = { ...state.api[key], ...changes };
};

const reduceOthers = createReducer(INITIAL_STATE, (builder) => {
  builder
    .addCase(UPDATE_PRIVATE_CONVERSATIONS.SUCCESS, (draft, { payload }) => {
      const state = mergeEntities(undrafted(draft), payload.privateConversations);
      const times = Object.values(payload.privateConversations.messages).map(timeOf);
      const readUntil = state.readUntil ?? Math.max(0, ...times);
      return { ...state, areBuddiesKnown: true, readUntil };
    })
    .addCase(UPDATE_PRIVATE_CONVERSATIONS.FAILURE, (state) => {
      state.areBuddiesKnown ??= false;
    })
    .addCase(LOAD_GROUP_CONVERSATIONS.REQUEST, ({ api }, { payload }) => {
      api[payload.actionParams.event] = {
        isLoadingGroupConversations: true,
        loadGroupConversationsError: null,
      };
    })
    .addCase(LOAD_GROUP_CONVERSATIONS.SUCCESS, (draft, { payload }) => {
      const state = mergeEntities(undrafted(draft), payload.groupConversations);
      const unreadMessagesCount = { ...state.unreadMessagesCount, ...payload.unreadMessagesCount };
      const requests = { isLoadingGroupConversations: false, loadGroupConversationsError: null };
      return withRequests({ ...state, unreadMessagesCount }, payload.actionParams.event, requests);
    })
    .addCase(LOAD_GROUP_CONVERSATIONS.FAILURE, ({ api }, { payload }) => {
      api[payload.actionParams.event] = {
        isLoadingGroupConversations: false,
        loadGroupConversationsError: payload.error,
      };
    })
    .addCase(LOAD_GROUP_CHAT_PARTICIPANTS.REQUEST, ({ api }, { payload }) => {
      api[payload.actionParams.conversationId!] = {
        isLoadingGroupChatParticipants: true,
        loadGroupChatParticipantsError: null,
      };
    })
    .addCase(LOAD_GROUP_CHAT_PARTICIPANTS.SUCCESS, (draft, { payload }) => {
      const { conversationId: id, roomId } = payload.actionParams;
      if (id === undefined) return draft;
      const state = mergeEntities(undrafted(draft), payload.response.entities);
      const held: Partial<GroupConversation> = state.groupConversations[id];
      const room = { id, roomId, ...held };
      const participants = payload.response.result;
      return withRequests(
        withConversation(state, 'groupConversations', { ...room, participants }),
        id,
        { isLoadingGroupChatParticipants: false },
      );
    })
    .addCase(LOAD_GROUP_CHAT_PARTICIPANTS.FAILURE, ({ api }, { payload }) => {
      const { conversationId } = payload.actionParams;
      if (conversationId === undefined) return;
      api[conversationId] = {
        isLoadingGroupChatParticipants: false,
        loadGroupChatParticipantsError: payload.error,
      };
    })
    .addCase(updateConversation, (state, { payload: { conversation } }) =>
      mergeConversations(undrafted(state), 'groupConversations', {
        [conversation.id]: conversation as GroupConversation,
      }),
    )
    .addCase(updateParticipant, (state, { payload }) => {
      state.participants = mergeRecords(undrafted(state).participants, payload);
    })
    .addCase(updateParticipantStatus, ({ participantStatus }, { payload }) => {
      participantStatus[payload.participantId] = payload.online;
    })
    .addCase(updateParticipantBlocked, ({ blockedParticipants }, { payload }) => {
      payload.blockedParticipantIds.forEach((id) => {
        blockedParticipants[id] = payload.blocked;
      });
    })
    .addCase(setLastSeenTimestamp, (state, { payload }) => {
      const key = conversationKey(payload.conversationId, payload.isPrivate);
      state.lastMessagesSeen[key] = payload.timestamp;
      state.unreadMessagesCount[key] = 0;
    })
    .addCase(seenElsewhere, (draft, { payload }) =>
      Object.entries(payload).reduce(seeElsewhere, undrafted(draft)),
    )
    .addCase(messagesCounted, (state, { payload: { conversationId: id } }) => {
      const talk = undrafted(state);
      const key = privateKey(id);
      const held = talk.unreadMessagesCount[key] ?? 0;
      const hasFailed = !!talk.api[key]?.loadPrivateChatMessagesError;
      const count = countUnread(talk, id);
      state.unreadMessagesCount[key] = hasFailed ? Math.max(held, count) : count;
    })
    .addCase(setJoinedRooms, (state, { payload }) => {
      state.joinedRooms = payload.joinedRooms;
    })
    .addCase(messageWritten, ({ outgoing }, { payload }) => void outgoing.push(payload))
    .addCase(messageProgressed, ({ outgoing }, { payload }) => {
      const message = outgoing.find(({ id }) => id === payload.id);
      if (message) Object.assign(message, payload);
    })
    .addCase(messageTakenOut, (state, { payload }) => {
      state.outgoing = state.outgoing.filter(({ id }) => id !== payload.id);
    })
    .addCase(draftChanged, ({ drafts }, { payload: { key, text } }) => {
      if (text) drafts[key] = text;
      else delete drafts[key];
    })
    .addCase(loggedOut, () => INITIAL_STATE);

  for (const { actions, kind, isPrivate, loading, error } of PAGES) {
    const keyOf = (id: ChatId) => conversationKey(id, isPrivate);
    builder
      .addCase(actions.REQUEST, ({ api }, { payload }) => {
        api[keyOf(payload.actionParams.conversation.id)] = { [loading]: true, [error]: null };
      })
      .addCase(actions.SUCCESS, (state, { payload }) => {
        const { conversation, limit } = payload.actionParams;
        const hasMore = isFull(payload.response.result, limit);
        const requests = { [loading]: false, hasMore };
        const taken = takePage(undrafted(state), kind, payload);
        return withRequests(taken, keyOf(conversation.id), requests);
      })
      .addCase(actions.FAILURE, ({ api }, { payload }) => {
        api[keyOf(payload.actionParams.conversation.id)] = {
          [loading]: false,
          [error]: payload.error,
        };
      });
  }
  for (const { REQUEST, SUCCESS, FAILURE } of ACTIONS_ON_MESSAGES) {
    builder
      .addCase(REQUEST, (state, { payload: { actionParams } }) => {
        const [flag, error] = flagsOf(actionParams);
        changeRequests(state, actionParams, { [flag]: actionParams.messageId, [error]: null });
      })
      .addCase(SUCCESS, (draft, { payload }) => {
        const { actionParams } = payload;
        const [flag, error] = flagsOf(actionParams);
        const key = keyOfAction(actionParams);
        const before = undrafted(draft);
        const state = actionParams.deleteMessage ? markDeleted(before, payload) : before;
        return withRequests(state, key, { [flag]: null, [error]: null });
      })
      .addCase(FAILURE, (state, { payload: { actionParams, error: failure } }) => {
        const [, error] = flagsOf(actionParams);
        changeRequests(state, actionParams, { [error]: failure });
      });
  }
});

/** Messages come often, and a draft of thousands of them takes longer than adding one. */
export const talkReducer = (state: TalkState | undefined, action: UnknownAction): TalkState =>
  state && newMessage.match(action)
    ? takeMessage(state, action.payload)
    : reduceOthers(state, action);

const NO_REQUESTS: ChatRequests = {};

export const getChatRequests = ({ talk }: WithTalk, id: ChatId, isPrivate: boolean) =>
  talk.api[conversationKey(id, isPrivate)] ?? NO_REQUESTS;

/** A room has its draft also before it is known whether it exists. */
export const draftKeyOf = (conversation: { id?: ChatId; roomId?: string }, isPrivate: boolean) =>
  isPrivate ? privateKey(conversation.id!) : `room/${conversation.roomId}`;

export const getDraft = ({ talk }: WithTalk, key: string): string => talk.drafts[key] ?? '';

/**
 * Under which a message goes out. Some archives keep what was refused: the next try must not be taken
 * for it.
 */
export const stanzaIdOf = ({ id, refusals }: OutgoingMessage) =>
  refusals ? `${id}~${refusals}` : id;

/** The message's id, whichever try this is. */
export const outgoingIdOf = (stanzaId: string) => stanzaId.replace(/~\d+$/, '');

export const getOutgoingMessages = ({ talk }: WithTalk) => talk.outgoing;

/** Whether a user is online in the chat. */
export const getParticipantStatus = (state: WithTalk, userId: ChatId) =>
  state.talk.participantStatus[userId] ?? false;
