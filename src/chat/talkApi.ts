import { callApi, callForAnswer, type ApiCall } from '../app/requests/callApi';
import type { UserData } from '../auth/authState';
import type { ChatMessage } from './talkState';

/** A message of the archive. */
export type ArchivedChatMessage = {
  /** The archive's own number; not the time. */
  id: number;
  /** Microseconds since 1970. */
  timestamp: number | string;
  /** "__removed__" for a deleted message. */
  txt: string;
  created_at: string;
  /** In rooms: the sender's user id. */
  nick?: string;
  /** In private conversations: the stanza, which `readArchivedStanza` reads. */
  xml?: string;
  bare_peer?: string;
  removedFromUser?: boolean | null;
  removedFromModerator?: boolean | null;
};

type Profile = Partial<UserData> & { id: number };

export type ChatRoomUser = {
  ChatRoomId: number;
  UserId: number;
  active?: boolean;
  createdAt?: string;
  updatedAt?: string;
  User: Profile;
};

export type ChatRoom = {
  id: number;
  /** What the room belongs to; its event's `reference` is the society's id outside events. */
  ExternalObject: {
    reference: string;
    title: string;
    Event: { reference: string; icon?: string | null };
  };
  ChatRoomUsers: ChatRoomUser[];
  /** `full_count` is the number of unread messages. */
  lastMessage?: (ArchivedChatMessage & { full_count: number | string; user?: Profile }) | null;
};

/** The person behind a chat address. */
export type ChatUser = Profile & {
  jid: string;
  /** The newest message between this person and the user. */
  lastMessage?: ArchivedChatMessage | null;
  pendingMessages?: ArchivedChatMessage[];
};

export type ChatPush = {
  configuratorUrl: string;
  /** The recipient's user id. */
  to: string;
  /** Only for a meeting's notice, as `data`. */
  event: string | null;
  message: string;
  data?: { objectId: string; pravikId: number; creator: number; from: string };
  type: 'chat' | 'appointment';
};

type Page = { limit: number; lastTimestamp?: number | string };
type Objection = {
  message: ChatMessage;
  conversationId: number | string;
  deleteMessage?: boolean;
};

/** Without a network each screen says by itself what it lacks. */
const callOf = (method: string, url: string, data?: object): ApiCall => ({
  apiConfig: { method, url, data },
  restrictions: { needsAuthenticatedUser: true },
  hideAlert: true,
});

const signedIn = <Answer>(method: string, url: string, data?: object) =>
  callForAnswer<Answer>(callOf(method, url, data));

const post = <Answer>(url: string, data?: object) => signedIn<Answer>('POST', url, data);

/** Addresses go as they are: the service doesn't take an encoded "@". */
const pageOf = ({ limit, lastTimestamp }: Page) =>
  `limit=${limit}${lastTimestamp ? `&last_stamp=${lastTimestamp}` : ''}`;

/** Only messages from the archive have an id of their own: a live one is named by its time. */
const archiveId = ({ id, timestamp }: ChatMessage) =>
  String(id) === String(timestamp) ? {} : { ejabberdId: Number(id) };

/** The chat's archive, rooms and accounts on the backend. */
export const talkApi = {
  getPravikInfoWithJid: ({ jids }: { jids: string[] }) =>
    post<ChatUser[]>('/api/entities/chatRooms/chatUsers', { jids }),

  /** `lastTimestamps`: the newest message seen, by conversation. */
  getConversations: ({
    data,
  }: {
    data: { event: string; lastTimestamps?: Record<string, number> };
  }) => post<ChatRoom[]>('api/entities/chatRooms/findRoomsPerUser', data),

  /** Newest first, older than `lastTimestamp`. */
  getGroupChatMessages: ({ room, ...page }: Page & { room: string }) =>
    signedIn<ArchivedChatMessage[]>(
      'GET',
      `api/services/chat/getgroupmessages?room=${room}&${pageOf(page)}`,
    ),

  /** Nobody when the object has no room. */
  getGroupChatParticipants: ({ data }: { data: { objectId: string } }) =>
    post<ChatRoomUser[]>('api/entities/chatRooms/roomUsers', data),

  /** Newest first, older than `lastTimestamp`. `from` is the other one's address. */
  getPrivateChatMessages: ({
    userId,
    from,
    ...page
  }: Page & { userId: number | string; from: string }) =>
    signedIn<ArchivedChatMessage[]>(
      'GET',
      `api/services/chat/getmessages?user=${userId}&peer=${from}&${pageOf(page)}`,
    ),

  /** Makes the user a member of the object's room, and the room when there is none. */
  startGroupChat: ({
    data,
  }: {
    data: { objectId: string; objectTitle?: string; eventId: string; eventTitle?: string };
  }) => post<ChatRoomUser[]>('api/entities/chatRooms/enter', data),

  registerChatUser: () => post<{ jid: string; password: string }>('api/services/chat/register'),

  reportOrDeleteGroupChatMessage: ({ message, conversationId, deleteMessage = false }: Objection) =>
    callApi(
      callOf('POST', 'api/entities/chatObjections', {
        ...archiveId(message),
        reason: deleteMessage ? 'User deleted' : 'Bad content',
        chatRoomId: Number(conversationId),
        from: message.nick,
        message: `${message.txt}@:${Number(message.timestamp) / 1000}`,
        timestamp: message.timestamp,
        delete: deleteMessage,
      }),
    ),

  sendPushNotificationMessage: ({ data }: { data: ChatPush }) =>
    callApi(callOf('POST', 'api/services/chat/pushNotify', data)),

  deletePrivateChatMessage: ({ messageId }: { messageId: number | string }) =>
    callApi(
      callOf('DELETE', `api/services/chat/deletePrivateMessage/${encodeURIComponent(messageId)}`),
    ),
};

/** Who wrote a private message, and how their device named it. */
export function readArchivedStanza({ xml = '' }: ArchivedChatMessage) {
  // Senders may add attributes with names of their own.
  const [start] = /<message\s[^>]*/.exec(xml) ?? [''];
  const [, nick] = /\sfrom='(\d+)@/.exec(start) ?? [];
  const [, stanzaId] = /\sid='([^']+)'/.exec(start) ?? [];
  return { nick, stanzaId };
}
