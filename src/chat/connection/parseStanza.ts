import { CHAT_HOST } from '../../app/build/properties';
import { bareJid, readRoomId, readUserId } from '../../app/chatAddresses';
import { toLocalIso } from '../../app/dates/toLocalIso';
import { childOf, childrenOf, textOf, type XmlElement } from '../../platform/chat/xmlElement';

/** A live message, private or of a room. */
export type IncomingChatMessage = {
  /** The sender's user id or the room's id, and its address. */
  conversation: { id: number; jid: string };
  message: {
    /** The time as a number: the archive later gives another one. */
    id: number;
    txt: string;
    /** Device time with its offset. */
    created_at: string;
    /** Microseconds since 1970. */
    timestamp: string;
    /** The sender's user id. */
    nick: string;
    participant: number;
    /** As the sender's device named it. */
    stanzaId?: string;
  };
};

export type Incoming =
  | { kind: 'roster' | 'blockList'; jids: string[] }
  | { kind: 'message'; data: IncomingChatMessage }
  | { kind: 'groupMessage'; data: IncomingChatMessage; occupantId?: string }
  | { kind: 'subscription'; from: string }
  /** Another device of the user has changed what `readSeen` answers. */
  | { kind: 'seen' }
  /** Another device of the user has blocked somebody, or lets them in again. */
  | { kind: 'blocked' }
  /** Somebody came to the room or left it. */
  | ({ kind: 'roomPresence' } & Occupant)
  /** The room or member doesn't take what the user sent under this id. */
  | { kind: 'refusal'; from: string; id?: string }
  /** One of the member's devices has come or gone. */
  | { kind: 'presence'; participantId: number; device: string; online: boolean };

export type Occupant = {
  room: string;
  /** Which they have chosen. */
  nick: string;
  isThere: boolean;
  /** The account behind it, where the room tells. */
  jid?: string;
  /** The same for one account in this room, always. */
  occupantId?: string;
};

const resourceOf = (jid: string) => jid.slice(bareJid(jid).length + 1);

/** Only the own account and the server itself may tell the user's lists. */
function isFromServer({ attrs: { from } }: XmlElement, ownJid: string): boolean {
  return !from || [bareJid(ownJid), CHAT_HOST].includes(bareJid(from));
}

function readIq(iq: XmlElement, ownJid: string): Incoming | undefined {
  if (!isFromServer(iq, ownJid)) return undefined;
  const { type } = iq.attrs;
  if (type === 'set' && (childOf(iq, 'block') ?? childOf(iq, 'unblock')))
    return { kind: 'blocked' };
  if (type !== 'result') return undefined;
  const listIn = (name: string) =>
    childrenOf(childOf(iq, name), 'item').flatMap(({ attrs }) => attrs.jid ?? []);
  if (iq.attrs.id === 'roster_1') return { kind: 'roster', jids: listIn('query') };
  return iq.attrs.id === 'blocklist_1'
    ? { kind: 'blockList', jids: listIn('blocklist') }
    : undefined;
}

let lastGuess = 0;

/** For a message without a stamp. Each one differs: it is the message's id, too. */
const guessTimestamp = () => String((lastGuess = Math.max(Date.now() * 1000, lastGuess + 1)));

/**
 * The archive's own stamp. Anybody can put others into a message, also in its name: some servers leave
 * them there, and add theirs at the end.
 */
function readTimestamp(message: XmlElement, archive: string): string {
  const stamps = childrenOf(message, 'stanza-id').filter(({ attrs }) => attrs.by === archive);
  const id = stamps.at(-1)?.attrs.id ?? '';
  return /^\d{16}$/.test(id) ? id : guessTimestamp();
}

const readRefusal = ({ attrs: { from = '', id } }: XmlElement): Incoming => ({
  kind: 'refusal',
  from: bareJid(from),
  id,
});

const readOccupantId = (stanza: XmlElement) => childOf(stanza, 'occupant-id')?.attrs.id;

function readMessage(message: XmlElement, ownJid: string): Incoming | undefined {
  const { type, from = '', id: stanzaId } = message.attrs;
  if (type === 'error') return readRefusal(message);
  if (bareJid(from) === bareJid(ownJid) && childOf(message, 'seen')) return { kind: 'seen' };
  const body = childOf(message, 'body');
  const isPrivate = type === 'chat';
  if (!body || (!isPrivate && type !== 'groupchat')) return undefined;
  // A room's history comes over the backend.
  if (!isPrivate && childOf(message, 'delay')) return undefined;

  const id = isPrivate ? readUserId(from) : readRoomId(from);
  const nick = isPrivate ? String(id) : resourceOf(from);
  if (id === undefined || !/^\d+$/.test(nick)) return undefined;
  const jid = bareJid(from);
  const timestamp = readTimestamp(message, isPrivate ? bareJid(ownJid) : jid);
  const data = {
    conversation: { id, jid },
    message: {
      id: Number(timestamp),
      txt: textOf(body),
      created_at: toLocalIso(new Date(Number(timestamp) / 1000)),
      timestamp,
      nick,
      participant: Number(nick),
      stanzaId,
    },
  };
  return isPrivate
    ? { kind: 'message', data }
    : { kind: 'groupMessage', data, occupantId: readOccupantId(message) };
}

function readOccupant(presence: XmlElement): Incoming {
  const { from = '', type } = presence.attrs;
  const list = childrenOf(presence, 'x').find(({ attrs }) => attrs.xmlns?.endsWith('muc#user'));
  return {
    kind: 'roomPresence',
    room: bareJid(from),
    nick: resourceOf(from),
    isThere: type !== 'unavailable',
    jid: childOf(list, 'item')?.attrs.jid,
    occupantId: readOccupantId(presence),
  };
}

function readPresence(presence: XmlElement): Incoming | undefined {
  const { from = '', to, type } = presence.attrs;
  if (from === to) return undefined;
  if (readRoomId(from) !== undefined) {
    return type === 'error' ? readRefusal(presence) : readOccupant(presence);
  }
  const participantId = readUserId(from);
  if (participantId === undefined) return undefined;
  if (type === 'subscribe') return { kind: 'subscription', from };
  // The others answer what the user has asked for.
  if (type && type !== 'unavailable') return undefined;
  return { kind: 'presence', participantId, device: resourceOf(from), online: !type };
}

const readers: Record<string, typeof readIq | undefined> = {
  iq: readIq,
  message: readMessage,
  presence: readPresence,
};

/** What a stanza tells the user `ownJid`; nothing when it is none of the chat's or not to be believed. */
export const parseStanza = (stanza: XmlElement, ownJid: string): Incoming | undefined =>
  readers[stanza.name]?.(stanza, ownJid);
