import { readJid, ROOMS_HOST, userJid } from './addresses.ts';
import { jidOf, type ChatServer, type Session } from './ChatServer.ts';
import { isCutOff, keepMessage, type ArchivedMessage } from './chatState.ts';
import { sendToRoom } from './rooms.ts';
import { childOf, textOf, xml, type Xml } from './xml.ts';

/** As the recipient gets it. */
export const stampedMessage = ({ timestamp, from, to, txt }: ArchivedMessage, sender: string) =>
  xml(
    'message',
    { type: 'chat', from: sender, to: userJid(to) },
    xml('body', {}, txt),
    xml('stanza-id', { xmlns: 'urn:xmpp:sid:0', by: userJid(to), id: String(timestamp) }),
  );

function sendPrivately(server: ChatServer, session: Session, userId: number, txt: string) {
  const { chat } = server;
  const message = keepMessage(chat, { from: session.userId, to: userId, inRoom: false, txt });
  const devices = server.availableOf(userId);
  if (devices.length === 0) (chat.waiting[userId] ??= []).push(message.timestamp);
  for (const device of devices) device.send(stampedMessage(message, jidOf(session)));
}

export function deliverWaiting({ chat }: ChatServer, session: Session): void {
  const stamps = chat.waiting[session.userId] ?? [];
  chat.waiting[session.userId] = [];
  for (const message of chat.archive.filter(({ timestamp }) => stamps.includes(timestamp))) {
    const stanza = stampedMessage(message, userJid(message.from));
    const stamp = new Date(message.timestamp / 1000).toISOString();
    stanza.children.push(xml('delay', { xmlns: 'urn:xmpp:delay', stamp }));
    session.send(stanza);
  }
}

export function hearMessage(server: ChatServer, session: Session, stanza: Xml): void {
  const { to, type } = stanza.attrs;
  const address = readJid(to);
  const body = childOf(stanza, 'body');
  if (!address) return server.refuse(session, stanza, 'jid-malformed', 'modify');
  if (!body || type === 'error') return;
  const isForRoom = address.host === ROOMS_HOST;
  if (isForRoom !== (type === 'groupchat'))
    return server.refuse(session, stanza, 'bad-request', 'modify');
  if (isForRoom) return sendToRoom(server, session, stanza, address.id);
  if (!server.isUser(address.id) || isCutOff(server.chat, session.userId, address.id))
    return server.refuse(session, stanza, 'service-unavailable');
  sendPrivately(server, session, address.id, textOf(body));
}
