/** What the `talk` slice holds, and the records that the chat's servers answer. */

export type ChatId = number | string;

export type ChatParticipant = {
  id: number;
  firstName?: string | null;
  lastName?: string | null;
  title?: string | null;
  displayName?: string | null;
  imageUrl?: string | null;
  color?: string | null;
  jobTitle?: string | null;
  companyName?: string | null;
};

export type ChatMessage = {
  /** The archive's own number; of a message that came live, its time. */
  id: ChatId;
  txt: string;
  created_at?: string;
  /** Microseconds since 1970. */
  timestamp: ChatId;
  /** The sender's user id. */
  nick: string;
  participant?: ChatId;
  /** As the sender's device named it; the archive of rooms doesn't tell. */
  stanzaId?: string;
  removedFromUser?: boolean | null;
  removedFromModerator?: boolean | null;
};

export type PrivateConversation = {
  /** The other one's user id. */
  id: ChatId;
  jid: string;
  title?: string;
  image?: string | null;
  participant?: ChatId;
  lastMessage?: ChatId | null;
  pendingMessages?: ChatId[];
  messages?: ChatId[];
};

/** The content object that a room belongs to. */
export type RoomObject = {
  id?: string | null;
  name?: string | null;
  kind?: string | null;
  event?: string | null;
  image?: string | null;
  representatives?: { userId?: ChatId | null }[];
};

export type GroupConversation = {
  id: ChatId;
  jid: string;
  title?: string;
  image?: string | null;
  /** Of the content object. */
  roomId: string;
  externalObject?: RoomObject | null;
  /** The society's id for its own rooms. */
  eventId?: string;
  participants?: ChatId[];
  lastMessage?: ChatId | null;
  unreadCount?: number;
  messages?: ChatId[];
};

/** Outbox entry: a message on its way, which the archive has not given back yet. */
export type OutgoingMessage = {
  id: string;
  isPrivate: boolean;
  /** A room that nobody has started yet has neither `id` nor `jid`. */
  conversation: { id?: ChatId; jid?: string; title?: string | null; roomId?: string };
  messageType: 'chat' | 'appointment';
  text: string;
  /** In which it was written, without an id at the society's level. Another may be open by now. */
  event?: { id: string; name: string; counts: boolean };
  /** Milliseconds since 1970. */
  time: number;
  /** "sent": the server has it. */
  progress: 'sending' | 'sent' | 'failed';
  /** How often it has gone out. */
  tries?: number;
  /** How often the other one's side has refused it. */
  refusals?: number;
  /** The conversation's newest time stamp before the first try. */
  after?: ChatId;
};

/** Conversations and messages with whole records where the slice holds their ids. */
export type NestedMessage = Omit<ChatMessage, 'participant'> & { participant?: ChatParticipant };
type Nested<Conversation> = Omit<
  Conversation,
  'participant' | 'participants' | 'lastMessage' | 'pendingMessages'
> & { lastMessage?: NestedMessage | null };
export type NestedPrivateConversation = Nested<PrivateConversation> & {
  participant: ChatParticipant;
  pendingMessages?: NestedMessage[] | null;
};
export type NestedGroupConversation = Nested<GroupConversation> & {
  participants: ChatParticipant[];
};

type ById<Item> = Record<string, Item>;

/** Records by the part of the slice that they go to. */
export type ChatEntities = {
  participants: ById<ChatParticipant>;
  messages: ById<ChatMessage>;
  privateConversations: ById<PrivateConversation>;
  groupConversations: ById<GroupConversation>;
};

/** `result` keeps the order of the list. */
export type Normalised = { result: ChatId[]; entities: ChatEntities };

function normalise<Item>(
  items: readonly Item[],
  take: (item: Item, entities: ChatEntities) => ChatId,
): Normalised {
  const entities: ChatEntities = {
    participants: {},
    messages: {},
    privateConversations: {},
    groupConversations: {},
  };
  return { result: items.map((item) => take(item, entities)), entities };
}

/** Of a message often only the sender's id is known. */
function takeParticipant(participant: ChatParticipant, { participants }: ChatEntities): number {
  participants[participant.id] = { ...participants[participant.id], ...participant };
  return participant.id;
}

function takeMessage({ participant, ...message }: NestedMessage, entities: ChatEntities): ChatId {
  entities.messages[message.id] = {
    ...message,
    ...(participant && { participant: takeParticipant(participant, entities) }),
  };
  return message.id;
}

export const normalizeMessages = (messages: readonly NestedMessage[]) =>
  normalise(messages, takeMessage);

export const normalizeParticipants = (participants: readonly ChatParticipant[]) =>
  normalise(participants, takeParticipant);

export const normalizePrivateConversations = (rows: readonly NestedPrivateConversation[]) =>
  normalise(rows, ({ participant, lastMessage, pendingMessages, ...conversation }, entities) => {
    entities.privateConversations[conversation.id] = {
      ...conversation,
      participant: takeParticipant(participant, entities),
      lastMessage: lastMessage && takeMessage(lastMessage, entities),
      pendingMessages: pendingMessages?.map((message) => takeMessage(message, entities)),
    };
    return conversation.id;
  });

export const normalizeGroupConversations = (rows: readonly NestedGroupConversation[]) =>
  normalise(rows, ({ participants, lastMessage, ...conversation }, entities) => {
    entities.groupConversations[conversation.id] = {
      ...conversation,
      participants: participants.map((participant) => takeParticipant(participant, entities)),
      lastMessage: lastMessage && takeMessage(lastMessage, entities),
    };
    return conversation.id;
  });
