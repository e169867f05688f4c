/*
 * Answers the requests of a session about contacts, blocked people, private notes and pings.
 * hearRequest makes a key of the child's name and namespace and looks it up among QUESTIONS for a
 * get or CHANGES for a set; notes take their own way through hearNote. Changes are written to
 * server.chat and pushed to the user's devices before the asking one gets its result. Whatever
 * fits nowhere is refused.
 */
import { HOST, readJid, userJid } from './addresses.ts';
import { jidOf, type ChatServer, type Session } from './ChatServer.ts';
import { contactOf, type Contact } from './chatState.ts';
import { childOf, xml, type Xml } from './xml.ts';

const ROSTER = 'jabber:iq:roster';
const BLOCKING = 'urn:xmpp:blocking';
const PRIVATE = 'jabber:iq:private';

function itemOf(userId: number, { to, from }: Contact): Xml {
  // Seen from the owner of the list: to alone means that the owner sees the contact, from alone
  // that the contact sees the owner.
  const subscription = to && from ? 'both' : to ? 'to' : from ? 'from' : 'none';
  return xml('item', { jid: userJid(userId), subscription });
}

/** Tells a user's devices of a changed contact. They owe an answer, which nobody reads. */
export function pushContact(server: ChatServer, userId: number, contactId: number): void {
  const item = itemOf(contactId, contactOf(server.chat, userId, contactId));
  for (const session of server.sessionsOf(userId))
    session.send(
      xml(
        'iq',
        { type: 'set', id: `push-${contactId}`, to: jidOf(session) },
        xml('query', { xmlns: ROSTER }, item),
      ),
    );
}

function readRoster({ chat }: ChatServer, { userId }: Session): Xml {
  const contacts = Object.entries(chat.rosters[userId] ?? {});
  // One who only asks is not in the list yet.
  const listed = contacts.filter(([, { to, from, asks }]) => to || from || !asks);
  // Object.entries gives the ids as strings.
  const items = listed.map(([id, contact]) => itemOf(Number(id), contact));
  return xml('query', { xmlns: ROSTER }, ...items);
}

/** The same for one whom the user has blocked or lets in again. */
function pushBlocking(server: ChatServer, own: number, name: 'block' | 'unblock', userId: number) {
  const item = xml('item', { jid: userJid(userId) });
  // Only devices that have fetched the list are told of changes to it; the blocklist question sets
  // this mark.
  for (const session of server.sessionsOf(own).filter(({ knowsBlocked }) => knowsBlocked))
    session.send(
      xml(
        'iq',
        { type: 'set', id: `push-${name}-${userId}`, to: jidOf(session) },
        xml(name, { xmlns: BLOCKING }, item),
      ),
    );
}

function block(server: ChatServer, session: Session, userId: number) {
  // Sent before the list changes, so that the blocked person still sees the user go offline.
  for (const own of server.availableOf(session.userId))
    server.carry(own, userId, xml('presence', { type: 'unavailable' }));
  const blocked = (server.chat.blocked[session.userId] ??= []);
  // Blocking somebody twice leaves one entry, but is pushed and answered again.
  if (!blocked.includes(userId)) blocked.push(userId);
  pushBlocking(server, session.userId, 'block', userId);
}

function unblock(server: ChatServer, session: Session, userId: number) {
  const { blocked } = server.chat;
  // Gives an empty or unchanged list when the person was not blocked, so that needs no special
  // case.
  blocked[session.userId] = (blocked[session.userId] ?? []).filter((id) => id !== userId);
  pushBlocking(server, session.userId, 'unblock', userId);
  // Only somebody who may see the user learns that the devices are there again.
  if (!contactOf(server.chat, session.userId, userId).from) return;
  for (const own of server.availableOf(session.userId)) server.carry(own, userId, xml('presence'));
}

/** By type, child and namespace. Changes name one person, whose id they get. */
type Change = (server: ChatServer, session: Session, userId: number) => void;
const CHANGES: Record<string, Change | undefined> = {
  [`query ${ROSTER}`]: (server, { userId }, otherId) => {
    contactOf(server.chat, userId, otherId);
    pushContact(server, userId, otherId);
  },
  [`block ${BLOCKING}`]: block,
  [`unblock ${BLOCKING}`]: unblock,
};

/**
 * An answer of undefined, as for a ping, still makes a result, just without a child; a missing
 * entry means that the question is unknown.
 */
const QUESTIONS: Record<
  string,
  ((server: ChatServer, session: Session) => Xml | undefined) | undefined
> = {
  [`query ${ROSTER}`]: readRoster,
  [`blocklist ${BLOCKING}`]: ({ chat }, session) => {
    // Asking has an effect: from now on this session gets the pushes of pushBlocking.
    session.knowsBlocked = true;
    const items = (chat.blocked[session.userId] ?? []).map((id) =>
      xml('item', { jid: userJid(id) }),
    );
    return xml('blocklist', { xmlns: BLOCKING }, ...items);
  },
  'ping urn:xmpp:ping': () => undefined,
};

/** Keeps the one element that the query holds, or answers what is kept under its name. */
function hearNote({ chat }: ChatServer, { userId }: Session, type: string, { children }: Xml) {
  const [note, ...more] = children;
  // Exactly one element with a namespace is accepted; text, nothing or several give undefined,
  // which the caller refuses.
  if (typeof note !== 'object' || !note.attrs.xmlns || more.length > 0) return undefined;
  const notes = (chat.notes[userId] ??= {});
  // For example "storage storage:bookmarks". The namespace belongs to the key because different
  // apps may use the same element name.
  const key = `${note.name} ${note.attrs.xmlns}`;
  if (type === 'set') notes[key] = note;
  // After a set this is the new note. For a get with nothing kept, the asked element itself goes
  // back.
  return xml('query', { xmlns: PRIVATE }, notes[key] ?? note);
}

export function hearRequest(server: ChatServer, session: Session, stanza: Xml): void {
  const { id, type, to } = stanza.attrs;
  // These are the devices' replies to pushes, and a reply must not be answered.
  if (type === 'result' || type === 'error') return;
  const [asked, ...more] = stanza.children;
  // Without an id no answer could be matched, and a request holds exactly one child.
  if (!id || typeof asked !== 'object' || more.length > 0)
    return server.refuse(session, stanza, 'bad-request', 'modify');
  const key = `${asked.name} ${asked.attrs.xmlns}`;
  const answer = (child?: Xml) =>
    session.send(xml('iq', { type: 'result', id, to: jidOf(session) }, child));

  // Ahead of the tables, because their functions do not get the child that holds the note.
  if (key === `query ${PRIVATE}` && !to) {
    const note = hearNote(server, session, type, asked);
    return note ? answer(note) : server.refuse(session, stanza, 'bad-request', 'modify');
  }
  // Questions may name the server as their address, while changes below must have none, as they
  // concern the user's own account.
  const question = type === 'get' && (!to || to === HOST) ? QUESTIONS[key] : undefined;
  if (question) return answer(question(server, session));
  const change = type === 'set' && !to ? CHANGES[key] : undefined;
  if (!change) return server.refuse(session, stanza, 'service-unavailable');
  const person = readJid(childOf(asked, 'item')?.attrs.jid);
  // An item that is missing or unreadable gives undefined and fails here too, as does the address
  // of a room.
  if (person?.host !== HOST) return server.refuse(session, stanza, 'bad-request', 'modify');
  change(server, session, person.id);
  answer();
}
