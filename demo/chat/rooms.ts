/*
 * Lets sessions enter rooms, leave them and write to them. Membership is a matter of the session
 * and not of the user, so each device enters for itself and session.rooms decides whether it may
 * send. Everybody present is told of each change, and messages are archived before they go round.
 */
import { roomJid, type Address } from './addresses.ts';
import { jidOf, type ChatServer, type Session } from './ChatServer.ts';
import { keepMessage } from './chatState.ts';
import { childOf, textOf, xml, type Xml } from './xml.ts';

const MUC = 'http://jabber.org/protocol/muc';

/** Everybody's name in a room is the user id. */
const occupant = (roomId: number, { userId }: Session) => `${roomJid(roomId)}/${userId}`;

function presenceOf(roomId: number, about: Session, to: Session, type?: string): Xml {
  // Code 110 tells a device that this presence is its own.
  const status = about === to ? [xml('status', { code: '110' })] : [];
  const role = type === 'unavailable' ? 'none' : 'participant';
  const item = xml('item', { affiliation: 'none', role });
  return xml(
    'presence',
    { type, from: occupant(roomId, about), to: jidOf(to) },
    xml('x', { xmlns: `${MUC}#user` }, item, ...status),
  );
}

export function enterRoom(
  server: ChatServer,
  session: Session,
  stanza: Xml,
  { id, resource }: Address,
): void {
  if (!childOf(stanza, 'x', MUC)) return server.refuse(session, stanza, 'bad-request', 'modify');
  // The name must be the user id, since the number in the address is how others know who wrote.
  if (resource !== String(session.userId)) return server.refuse(session, stanza, 'not-acceptable');
  // Leaves out the session itself, which may be entering a second time.
  for (const other of server.inRoom(id).filter((one) => one !== session)) {
    session.send(presenceOf(id, other, session));
    other.send(presenceOf(id, session, other));
  }
  session.rooms.add(id);
  // The session's own presence comes last and so shows that the list of those present is complete.
  session.send(presenceOf(id, session, session));
}

export function leaveRoom(server: ChatServer, session: Session, roomId: number): void {
  if (!session.rooms.has(roomId)) return;
  // Told before the room is taken from the set, so that the leaving session gets its own notice as
  // well.
  for (const one of server.inRoom(roomId))
    one.send(presenceOf(roomId, session, one, 'unavailable'));
  session.rooms.delete(roomId);
}

export function sendToRoom(server: ChatServer, session: Session, stanza: Xml, to: number): void {
  if (!session.rooms.has(to)) return server.refuse(session, stanza, 'not-acceptable', 'modify');
  const txt = textOf(childOf(stanza, 'body'));
  const from = session.userId;
  // Kept first, because the timestamp from the archive becomes the stanza-id of every copy.
  const { timestamp } = keepMessage(server.chat, { from, to, inRoom: true, txt });
  const stamp = { xmlns: 'urn:xmpp:sid:0', by: roomJid(to), id: String(timestamp) };
  // The sender gets a copy too, and can match it with what it sent by the unchanged id.
  for (const one of server.inRoom(to))
    one.send(
      xml(
        'message',
        { type: 'groupchat', id: stanza.attrs.id, from: occupant(to, session), to: jidOf(one) },
        xml('body', {}, txt),
        xml('stanza-id', stamp),
      ),
    );
}
