import { createSelector } from '@reduxjs/toolkit';

import { getCurrentEvent, getSocietyId } from '../app/selectors';
import type { AppState } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import { getCurrentUser } from '../auth/authState';
import { getSocietyTopicalChat } from '../society/societySelectors';
import { getAppointmentMessageText, readNotice } from './appointmentNotice';
import { conversationKey } from './conversationKey';
import { getMemberName } from './getMemberName';
import { isRemoved } from './messageOrder';
import {
  draftKeyOf,
  getChatRequests,
  getOutgoingMessages,
  type ChatId,
  type ChatMessage,
  type ChatParticipant,
  type GroupConversation,
  type PrivateConversation,
} from './talkState';

const CONVERSATION = { PRIVATE: 'chat', ROOM: 'groupchat' } as const;

/** Who takes part in a private conversation. */
export type Buddy = ChatParticipant & { online: boolean; blocked: boolean; showStatus: true };

type LastMessage = Omit<ChatMessage, 'participant'> & { participant?: ChatParticipant };

/** A private conversation as lists and screens take it. */
export type ListedPrivateConversation = Omit<PrivateConversation, 'participant' | 'lastMessage'> & {
  participant: Buddy;
  lastMessage?: LastMessage;
};

/** The same of a room. */
export type ListedRoom = Omit<GroupConversation, 'participants' | 'lastMessage'> & {
  /** The society has closed its topic. */
  inactive: boolean;
  participants: ChatParticipant[];
  lastMessage?: LastMessage;
};

export type ListedConversation =
  | (ListedPrivateConversation & { kind: 'chat'; unreadCount: number })
  | (ListedRoom & { kind: 'groupchat'; unreadCount: number });

const getTalk = ({ talk }: AppState) => talk;

/** All that the list form of a conversation depends on. */
const getSources = createSelector(
  [
    (state: AppState) => getTalk(state).messages,
    (state: AppState) => getTalk(state).participants,
    (state: AppState) => getTalk(state).participantStatus,
    (state: AppState) => getTalk(state).blockedParticipants,
    getCurrentUser,
    getSocietyTopicalChat,
  ],
  (messages, participants, participantStatus, blockedParticipants, user, topicalChat) => ({
    messages,
    participants,
    participantStatus,
    blockedParticipants,
    user,
    topicalChat,
  }),
);
type Sources = ReturnType<typeof getSources>;

const nobody = {} as ChatParticipant;

/** The user is known to be themselves before their profile has come. */
function senderOf({ nick }: ChatMessage, { participants, user }: Sources) {
  const id = Number(nick);
  return id === user.id ? { id, firstName: user.firstName } : participants[id];
}

function readLastMessage(message: ChatMessage, sources: Sources): LastMessage {
  const participant = senderOf(message, sources);
  const notice = readNotice(message.txt);
  const text = notice && `${participant?.firstName ?? ''} ${getAppointmentMessageText(notice)}`;
  const txt = isRemoved(message)
    ? translate('groupChatDeleteMessageRemoved')
    : (text?.trim() ?? message.txt);
  return { ...message, txt, participant };
}

function lastMessageOf(id: ChatId | null | undefined, sources: Sources): LastMessage | undefined {
  const message = sources.messages[id ?? ''];
  return message && readLastMessage(message, sources);
}

function parsePrivateConversation(
  conversation: PrivateConversation,
  sources: Sources,
): ListedPrivateConversation {
  const { participants, participantStatus, blockedParticipants } = sources;
  const { id } = conversation;
  const participant: Buddy = {
    ...(participants[conversation.participant ?? id] ?? nobody),
    online: participantStatus[id] ?? false,
    blocked: blockedParticipants[id] ?? false,
    showStatus: true,
  };
  return {
    ...conversation,
    // A conversation that a live message began has none yet.
    title: conversation.title || getMemberName(participant),
    participant,
    lastMessage: lastMessageOf(conversation.lastMessage, sources),
  };
}

function parseGroupConversation(conversation: GroupConversation, sources: Sources): ListedRoom {
  const topic = sources.topicalChat?.topics?.find(({ _id }) => _id === conversation.roomId);
  return {
    ...conversation,
    inactive: !!topic?.deleted,
    participants: (conversation.participants ?? []).map((id) => sources.participants[id] ?? nobody),
    lastMessage: lastMessageOf(conversation.lastMessage, sources),
  };
}

/** The newest message of each conversation that is on its way; it says when it has failed. */
const getUnsent = createSelector([getOutgoingMessages, getSources], (outgoing, sources) => {
  const entries = outgoing.map(({ id, isPrivate, conversation, text, time, progress }) => {
    const nick = String(sources.user.id);
    const message = { id, txt: text, timestamp: time * 1000, nick };
    const { txt, ...shown } = readLastMessage(message, sources);
    const said = progress === 'failed' ? `${translate('talkNotSent')}: ${txt}` : txt;
    const lastMessage: LastMessage = { ...shown, txt: said };
    return [draftKeyOf(conversation, isPrivate), { isPrivate, conversation, lastMessage }] as const;
  });
  return new Map(entries);
});

const getPrivateConversations = (state: AppState) => getTalk(state).privateConversations;
export const getGroupConversationsSelector = (state: AppState) => getTalk(state).groupConversations;
export const getUnreadMessagesCountSelector = (state: AppState) =>
  getTalk(state).unreadMessagesCount;

/** The rooms of the open event, or else of the society, are listed under this id. */
export const getChatLevelId = (state: AppState): string =>
  getCurrentEvent(state).id || getSocietyId(state) || '';

const timeOf = ({ lastMessage }: ListedConversation) => Number(lastMessage?.timestamp);

/**
 * Private conversations and the current level's rooms with a last message, the newest first. What the
 * user has written and nobody got stands there, too, once the others' messages are read.
 */
export const getConversations = createSelector(
  [
    getPrivateConversations,
    getGroupConversationsSelector,
    getUnreadMessagesCountSelector,
    getChatLevelId,
    getSources,
    getUnsent,
  ],
  (privateOnes, rooms, unread, levelId, sources, unsent): ListedConversation[] => {
    const begun = [...unsent.values()]
      .filter(({ isPrivate, conversation }) => isPrivate && !privateOnes[conversation.id!])
      .map(({ conversation }) => conversation as PrivateConversation);
    const buddies = [...Object.values(privateOnes), ...begun].map((conversation) => ({
      ...parsePrivateConversation(conversation, sources),
      kind: CONVERSATION.PRIVATE,
    }));
    const groups = Object.values(rooms)
      .filter(({ eventId }) => eventId === levelId)
      .map((room) => ({ ...parseGroupConversation(room, sources), kind: CONVERSATION.ROOM }));
    return [...buddies, ...groups]
      .map((conversation) => {
        const isPrivate = conversation.kind === CONVERSATION.PRIVATE;
        const unreadCount = unread[conversationKey(conversation.id, isPrivate)] ?? 0;
        const own = unsent.get(draftKeyOf(conversation, isPrivate));
        const lastMessage = (!unreadCount && own?.lastMessage) || conversation.lastMessage;
        return { ...conversation, unreadCount, lastMessage };
      })
      .filter(({ lastMessage }) => lastMessage)
      .sort((one, other) => timeOf(other) - timeOf(one));
  },
);

export const getPrivateConversationWithId = createSelector(
  [(state: AppState, userId: ChatId) => getPrivateConversations(state)[userId], getSources],
  (conversation, sources) =>
    conversation ? parsePrivateConversation(conversation, sources) : null,
);

/** The room of a content object. */
export const getConversationWithRoomId = createSelector(
  [getGroupConversationsSelector, (_: AppState, roomId?: string | null) => roomId, getSources],
  (rooms, roomId, sources) => {
    const room = roomId && Object.values(rooms).find((one) => one.roomId === roomId);
    return room ? parseGroupConversation(room, sources) : null;
  },
);

export const getPrivateConversationIds = createSelector([getPrivateConversations], Object.keys);

/** By user id. */
export const getPrivateConversationParticipants = createSelector(
  [getPrivateConversations, (state: AppState) => getTalk(state).participants],
  (conversations, participants): Record<string, ChatParticipant> =>
    Object.fromEntries(
      Object.values(conversations).flatMap(({ participant = '' }) =>
        participants[participant] ? [[participant, participants[participant]]] : [],
      ),
    ),
);

export const getJoinedRooms = (state: AppState) => getTalk(state).joinedRooms;

export const getJoinedGroupRooms = createSelector([getJoinedRooms], (addresses) =>
  addresses.filter((jid) => jid.includes('@conference')),
);

export const getIsLoadingConversations = (state: AppState, eventId?: string): boolean =>
  getChatRequests(state, eventId ?? getChatLevelId(state), false).isLoadingGroupConversations ??
  false;

/** What to say of a list without conversations. */
export const getConversationsProgress = (state: AppState): 'loading' | 'failed' | 'loaded' => {
  if (getIsLoadingConversations(state)) return 'loading';
  const { loadGroupConversationsError } = getChatRequests(state, getChatLevelId(state), false);
  const { areBuddiesKnown } = getTalk(state);
  if (loadGroupConversationsError || areBuddiesKnown === false) return 'failed';
  const hasAccount = !!getCurrentUser(state).chat?.jid;
  return hasAccount && !areBuddiesKnown ? 'loading' : 'loaded';
};

/** Of the conversations that are listed. */
export const getUnreadMessagesCount = createSelector([getConversations], (conversations): number =>
  conversations.reduce((sum, { unreadCount }) => sum + unreadCount, 0),
);
