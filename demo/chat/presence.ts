/*
 * Keeps track of who is online and who may see it. A session's own presence goes to announce, and
 * on the first time also to catchUp, which brings it up to date; presence with an address goes to
 * a room or changes a subscription. Each subscription stands in two rosters, as from with the one
 * who is seen and as to with the one who sees, and grant sets both.
 */
import { readJid, ROOMS_HOST, userJid } from './addresses.ts';
import { jidOf, type ChatServer, type Session } from './ChatServer.ts';
import { contactOf, isCutOff } from './chatState.ts';
import { deliverWaiting } from './messages.ts';
import { pushContact } from './requests.ts';
import { enterRoom, leaveRoom } from './rooms.ts';
import { xml, type Xml } from './xml.ts';

const contactsOf = (server: ChatServer, userId: number) =>
  Object.entries(server.chat.rosters[userId] ?? {}).map(([id, contact]) => ({
    id: Number(id),
    ...contact,
  }));

/** Tells everybody who may know, and the user's own devices, this one too. */
function announce(server: ChatServer, session: Session, type?: string) {
  // A contact with from may see this user; those who are only seen by the user, or only ask, are
  // told nothing.
  const audience = contactsOf(server, session.userId).filter(({ from }) => from);
  const presence = xml('presence', { type });
  for (const { id } of audience) server.carry(session, id, presence);
  for (const own of server.availableOf(session.userId)) {
    own.send(xml('presence', { type, from: jidOf(session), to: jidOf(own) }));
  }
}

/** Those who are there already, and what has waited for the user. */
function catchUp(server: ChatServer, session: Session) {
  for (const { id, to, from, asks } of contactsOf(server, session.userId)) {
    if (isCutOff(server.chat, id, session.userId)) continue;
    const there = to ? server.availableOf(id) : [];
    for (const other of there)
      session.send(xml('presence', { from: jidOf(other), to: jidOf(session) }));
    // An open request is kept in the roster and shown again at every fresh start of a device,
    // until it is granted.
    if (asks && !from)
      session.send(
        xml('presence', { type: 'subscribe', from: userJid(id), to: userJid(session.userId) }),
      );
  }
  deliverWaiting(server, session);
}

function becomeAvailable(server: ChatServer, session: Session) {
  // Read before the flag changes: an available session that sends presence again is announced, but
  // does not get the whole catch-up twice.
  const isNew = !session.isAvailable;
  session.isAvailable = true;
  announce(server, session);
  if (isNew) catchUp(server, session);
}

export function becomeUnavailable(server: ChatServer, session: Session): void {
  // Before the check below, since a session can be in rooms without ever having announced itself.
  // leaveRoom deletes from this very set, which a JavaScript Set allows during iteration.
  for (const room of session.rooms) leaveRoom(server, session, room);
  if (!session.isAvailable) return;
  announce(server, session, 'unavailable');
  // Only after announce, which sends to the user's available devices and should still reach this
  // one.
  session.isAvailable = false;
}

function ask(server: ChatServer, session: Session, userId: number) {
  // The asker's entry in the other person's roster, not the asker's own.
  const theirs = contactOf(server.chat, userId, session.userId);
  // Already allowed: the grant is simply repeated, without bothering the other person.
  if (theirs.from) return grant(server, userId, session.userId);
  theirs.asks = true;
  server.carry(session.userId, userId, xml('presence', { type: 'subscribe' }));
}

function grant(server: ChatServer, userId: number, askerId: number) {
  const granted = contactOf(server.chat, userId, askerId);
  // Nobody can be made a contact by a grant they have not asked for.
  if (!granted.asks && !granted.from) return;
  // When 7 lets 9 in, 9's entry in the roster of 7 gets from, and 7's entry in the roster of 9
  // gets to.
  Object.assign(granted, { from: true, asks: false });
  contactOf(server.chat, askerId, userId).to = true;
  pushContact(server, askerId, userId);
  pushContact(server, userId, askerId);
  server.carry(userId, askerId, xml('presence', { type: 'subscribed' }));
  // Without this the asker would see the new contact as offline until its next presence.
  for (const session of server.availableOf(userId)) server.carry(session, askerId, xml('presence'));
}

export function hearPresence(server: ChatServer, session: Session, stanza: Xml): void {
  const { to, type } = stanza.attrs;
  if (!to && type === 'unavailable') return becomeUnavailable(server, session);
  if (!to) return becomeAvailable(server, session);
  const address = readJid(to);
  if (!address) return server.refuse(session, stanza, 'jid-malformed', 'modify');
  if (address.host === ROOMS_HOST) {
    if (type === 'unavailable') return leaveRoom(server, session, address.id);
    return enterRoom(server, session, stanza, address);
  }
  if (!server.isUser(address.id)) return server.refuse(session, stanza, 'item-not-found');
  if (type === 'subscribe') return ask(server, session, address.id);
  if (type === 'subscribed') return grant(server, session.userId, address.id);
  server.carry(session, address.id, xml('presence', { type }));
}
