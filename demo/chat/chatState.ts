import type { Xml } from './xml.ts';

/** A room, or what a user has with another one, or with everybody. */
export type Conversation = { room: number } | { user: number; peer?: number };

export type Page = { limit: number; before?: number };

/** Newest first. */
export type ReadArchive = (conversation: Conversation, page: Page) => Promise<ArchivedMessage[]>;

/** What the chat's server and its REST service remember. */
export type ChatState = {
  /** Private messages and those of rooms, oldest first. */
  archive: ArchivedMessage[];
  /** For the archive of another chat server. */
  readElsewhere?: ReadArchive;
  /** Members whom nobody plays answer. */
  isLively?: boolean;
  /** Time stamps of deleted messages. */
  removed: number[];
  rooms: Room[];
  /** Who sees whose presence: by user id, then by the other one's. */
  rosters: Record<number, Record<number, Contact>>;
  blocked: Record<number, number[]>;
  /** Time stamps of messages that wait for a user to come online. */
  waiting: Record<number, number[]>;
  /** What the apps of a user keep here for themselves, by name and namespace. */
  notes: Record<number, Record<string, Xml>>;
};

export type ArchivedMessage = {
  /** Microseconds since 1970; no two messages share one. */
  timestamp: number;
  /** User id. */
  from: number;
  /** Id of a user or of a room. */
  to: number;
  inRoom: boolean;
  txt: string;
  /** As its sender's device named it. */
  stanzaId?: string;
};

/** A session's, exhibitor's or topic's room. */
export type Room = {
  id: number;
  objectId: string;
  title: string;
  eventId: string;
  members: { userId: number; since: string }[];
};

export type Contact = {
  /** The user sees the other one's presence. */
  to?: boolean;
  /** The other one sees the user's presence. */
  from?: boolean;
  /** The other one has asked to see it. */
  asks?: boolean;
};

export const createChat = (
  options: Pick<ChatState, 'readElsewhere' | 'isLively'> = {},
): ChatState => ({
  ...options,
  archive: [],
  removed: [],
  rooms: [],
  rosters: {},
  blocked: {},
  waiting: {},
  notes: {},
});

/** Unlike any user's id: the app counts unread messages by the number alone. */
export const FIRST_ROOM = 900_001;

export function keepMessage(
  { archive }: ChatState,
  message: Omit<ArchivedMessage, 'timestamp'>,
): ArchivedMessage {
  const timestamp = Math.max(Date.now() * 1000, (archive.at(-1)?.timestamp ?? 0) + 1);
  const kept = { timestamp, ...message };
  archive.push(kept);
  return kept;
}

export const contactOf = ({ rosters }: ChatState, userId: number, otherId: number): Contact =>
  ((rosters[userId] ??= {})[otherId] ??= {});

/** Nothing passes between two people when either has blocked the other. */
export const isCutOff = ({ blocked }: ChatState, one: number, other: number) =>
  Boolean(blocked[one]?.includes(other) || blocked[other]?.includes(one));
