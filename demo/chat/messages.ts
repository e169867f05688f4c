/*
 * Takes in chat messages, keeps them and passes them on to the recipients. hearMessage checks a
 * stanza and hands it to sendToRoom or sendPrivately; the latter archives first, because the
 * archive gives the timestamp that the outgoing stanza bears as its id. Whoever has no available
 * device gets that timestamp put in chat.waiting, and deliverWaiting later looks the messages up
 * by it.
 */
import { pick } from '../content/random.ts';
import { readJid, ROOMS_HOST, userJid } from './addresses.ts';
import { jidOf, type ChatServer, type Session } from './ChatServer.ts';
import { isCutOff, keepMessage, type ArchivedMessage } from './chatState.ts';
import { sendToRoom } from './rooms.ts';
import { childOf, textOf, xml, type Xml } from './xml.ts';

/** As the recipient gets it. */
export const stampedMessage = (
  { timestamp, from, to, txt, stanzaId: id }: ArchivedMessage,
  sender: string,
) =>
  xml(
    'message',
    { type: 'chat', id, from: sender, to: userJid(to) },
    xml('body', {}, txt),
    xml('stanza-id', { xmlns: 'urn:xmpp:sid:0', by: userJid(to), id: String(timestamp) }),
  );

type Written = Pick<ArchivedMessage, 'from' | 'to' | 'txt' | 'stanzaId'>;

function sendPrivately(server: ChatServer, written: Written, sender = userJid(written.from)) {
  const { chat } = server;
  const { to } = written;
  const message = keepMessage(chat, { ...written, inRoom: false });
  const devices = server.availableOf(to);
  if (devices.length === 0) (chat.waiting[to] ??= []).push(message.timestamp);
  for (const device of devices) device.send(stampedMessage(message, sender));
}

const ANSWERS = [
  'Good to hear from you! I am in the hall until five.',
  'Thank you. Shall we talk about it over coffee?',
  'I will have a look and write back tonight.',
  'Yes, gladly.',
];

/** So that somebody who tries the app alone has company. */
function answerSoon(server: ChatServer, from: number, to: number) {
  const { archive } = server.chat;
  // The message being answered is in the archive already, so it counts too, and the number grows
  // with each one sent to this user.
  const txt = pick(ANSWERS, archive.filter((message) => message.to === from).length);
  setTimeout(() => sendPrivately(server, { from, to, txt }), 2500);
}

export function deliverWaiting({ chat }: ChatServer, session: Session): void {
  const stamps = chat.waiting[session.userId] ?? [];
  // Emptied before sending, so a second device that comes online later does not get the same
  // messages again.
  chat.waiting[session.userId] = [];
  for (const message of chat.archive.filter(({ timestamp }) => stamps.includes(timestamp))) {
    const stanza = stampedMessage(message, userJid(message.from));
    // Timestamps are in microseconds and Date takes milliseconds: 5000000 becomes 5000, five
    // seconds after the epoch.
    const stamp = new Date(message.timestamp / 1000).toISOString();
    stanza.children.push(xml('delay', { xmlns: 'urn:xmpp:delay', stamp }));
    session.send(stanza);
  }
}

export function hearMessage(server: ChatServer, session: Session, stanza: Xml): void {
  const { to, type, id: stanzaId } = stanza.attrs;
  const address = readJid(to);
  const body = childOf(stanza, 'body');
  if (!address) return server.refuse(session, stanza, 'jid-malformed', 'modify');
  // An error never gets an answer, or two sides could go on refusing each other's errors.
  if (type === 'error') return;
  const isForRoom = address.host === ROOMS_HOST;
  // Such as a receipt: nobody keeps it.
  if (!body) return isForRoom ? undefined : server.carry(session, address.id, stanza);
  // Rooms take only groupchat, and people take anything but groupchat.
  if (isForRoom !== (type === 'groupchat'))
    return server.refuse(session, stanza, 'bad-request', 'modify');
  if (isForRoom) return sendToRoom(server, session, stanza, address.id);
  // An unknown number and a blocked conversation give the sender the same answer.
  if (!server.isUser(address.id) || isCutOff(server.chat, session.userId, address.id))
    return server.refuse(session, stanza, 'service-unavailable');
  const written = { from: session.userId, to: address.id, txt: textOf(body), stanzaId };
  sendPrivately(server, written, jidOf(session));
  if (server.chat.isLively && !server.isPlayed(address.id))
    answerSoon(server, address.id, session.userId);
}
