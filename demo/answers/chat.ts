/*
 * Answers the chat's requests over HTTP: who is in a conversation, what was written, and removing
 * messages. Messages come from `readArchive` and become rows through `rowOf`, while rooms and
 * removals live in `state.chat`. A removal never touches the archive: it notes the message's
 * timestamp, and `rowOf` then shows a placeholder. The timestamp therefore serves as the identity
 * of a message throughout.
 */
import { done, json, problem, type Handler } from '../answer.ts';
import { readJid, userJid } from '../chat/addresses.ts';
import { readArchive } from '../chat/archive.ts';
import { FIRST_ROOM, type ArchivedMessage, type ChatState, type Room } from '../chat/chatState.ts';
import { passwordOf } from '../chat/logIn.ts';
import { toText, xml } from '../chat/xml.ts';
import type { Account } from '../society/accounts.ts';
import { findUser } from '../society/attendees.ts';
import type { DemoState } from '../state.ts';
import type { Conversation, Page } from '../chat/chatState.ts';

/** The archive's own numbers: they grow with time, too, but are none. */
const BEFORE_FIRST = 1_700_000_000_000_000;
/**
 * Timestamps are in microseconds: 1_700_000_000_000_123 gets the id 123.
 * `deletePrivateChatMessage` adds the same number back, so both must change together.
 */
const idOf = ({ timestamp }: ArchivedMessage) => timestamp - BEFORE_FIRST;

export const personOf = ({
  id,
  firstName,
  lastName,
  jobTitle,
  companyName,
  more = {},
}: Account) => ({
  ...{ id, firstName, lastName, jobTitle, companyName },
  title: (more.title as string) ?? null,
  imageUrl: (more.imageUrl as string) ?? null,
  color: (more.color as string) ?? '#0f6f73',
});

function rowOf({ removed }: ChatState, message: ArchivedMessage) {
  const { timestamp, from, to, inRoom, txt, stanzaId: id } = message;
  const isRemoved = removed.includes(timestamp);
  // The placeholder goes into the stanza as well; otherwise the removed text would still travel in
  // `xml`.
  const shown = isRemoved ? '__removed__' : txt;
  const stanza = xml(
    'message',
    { to: userJid(to), from: `${userJid(from)}/app`, type: 'chat', id },
    xml('body', {}, shown),
  );
  return {
    id: idOf(message),
    timestamp,
    txt: shown,
    created_at: new Date(timestamp / 1000).toISOString(),
    ...(inRoom ? { nick: String(from), removedFromUser: isRemoved } : { xml: toText(stanza, "'") }),
  };
}

async function rows(chat: ChatState, conversation: Conversation, page: Page) {
  const messages = await readArchive(chat, conversation, page);
  return messages.map((message) => rowOf(chat, message));
}

/**
 * Without `last_stamp` there is no upper bound, so the page isn't limited to older messages.
 */
const pageIn = ({ limit, last_stamp }: Record<string, string>): Page => ({
  limit: Number(limit),
  before: last_stamp ? Number(last_stamp) : undefined,
});

const membersOf = (state: DemoState, { id: ChatRoomId, members }: Room, server: string) =>
  members.flatMap(({ userId: UserId, since }) => {
    // Members whose account can't be found are left out instead of failing the whole list.
    const account = findUser(state, UserId, server);
    if (!account) return [];
    const times = { createdAt: since, updatedAt: since };
    return [{ ChatRoomId, UserId, active: true, ...times, User: personOf(account) }];
  });

/** Counts what others have written since the user last looked. */
async function lastMessageOf(
  { state, server }: { state: DemoState; server: string },
  room: Room,
  userId: number,
  seen = 0,
) {
  // Counting the unread needs the room's whole archive, hence no limit. The first entry is taken
  // as the latest, so this relies on the archive answering newest first.
  const messages = await readArchive(state.chat, { room: room.id }, { limit: Infinity });
  const [last] = messages;
  if (!last) return null;
  // The user's own messages never count. With `seen` at 200, others' messages at 100 and 300 give
  // one unread; with the default 0 both count.
  const unread = messages.filter(({ timestamp, from }) => timestamp > seen && from !== userId);
  const author = findUser(state, last.from, server);
  // An author without an account still appears, by id alone.
  const user = author ? personOf(author) : { id: last.from };
  return { ...rowOf(state.chat, last), full_count: unread.length, user };
}

export const chatAnswers: Record<string, Handler> = {
  registerChatUser: ({ user }) => json({ jid: userJid(user!.id), password: passwordOf(user!.id) }),
  getChatUsers: async ({ user, body, server }, state) => {
    // The set drops repeated addresses. An unreadable one becomes 0, and ids without an account
    // fall out in the next step.
    const ids = new Set<number>(body.jids.map((jid: string) => readJid(jid)?.id ?? 0));
    const accounts = [...ids].flatMap((id) => findUser(state, id, server) ?? []);
    const people = accounts.map(async (account) => {
      const conversation = { user: user!.id, peer: account.id };
      // One message is enough for the preview; a conversation without any gives null.
      const [lastMessage = null] = await rows(state.chat, conversation, { limit: 1 });
      const jid = userJid(account.id);
      return { ...personOf(account), jid, chatAvailable: true, lastMessage, pendingMessages: [] };
    });
    return json(await Promise.all(people));
  },
  getConversations: async ({ user, body, server }, state) => {
    // Only rooms of the asked event in which the user is a member are listed.
    const own = state.chat.rooms.filter(
      ({ eventId, members }) =>
        eventId === body.event && members.some(({ userId }) => userId === user!.id),
    );
    const answer = own.map(async (room) => ({
      id: room.id,
      ExternalObject: {
        reference: room.objectId,
        title: room.title,
        Event: { reference: room.eventId, icon: null },
      },
      ChatRoomUsers: membersOf(state, room, server),
      lastMessage: await lastMessageOf(
        { state, server },
        room,
        user!.id,
        body.lastTimestamps?.[room.id],
      ),
    }));
    return json(await Promise.all(answer));
  },
  getGroupChatParticipants: ({ body, server }, state) => {
    // A room that nobody has started yet has no participants, which is no error.
    const room = state.chat.rooms.find(({ objectId }) => objectId === body.objectId);
    return json(room ? membersOf(state, room, server) : []);
  },
  startGroupChat: ({ user, body, server }, state) => {
    const { rooms } = state.chat;
    // The first to join creates the room. Its id follows from the number of rooms: with two
    // present, the next gets `FIRST_ROOM + 2`. That stays unique as long as rooms are never taken
    // out of the list.
    let room = rooms.find(({ objectId }) => objectId === body.objectId);
    if (!room) {
      const { objectId, objectTitle: title = '', eventId } = body;
      room = { id: FIRST_ROOM + rooms.length, objectId, title, eventId, members: [] };
      rooms.push(room);
    }
    // Joining again changes nothing, so `since` keeps the first time.
    if (!room.members.some(({ userId }) => userId === user!.id))
      room.members.push({ userId: user!.id, since: new Date().toISOString() });
    return json(membersOf(state, room, server));
  },
  getGroupChatMessages: async ({ query }, { chat }) =>
    json(await rows(chat, { room: readJid(query.room)!.id }, pageIn(query))),
  // The query names the user as well, and it must be the one signed in; otherwise letters between
  // two others could be read.
  getPrivateChatMessages: async ({ user, query }, { chat }) =>
    Number(query.user) === user!.id
      ? json(await rows(chat, { user: user!.id, peer: readJid(query.peer)!.id }, pageIn(query)))
      : problem(403, 'These are the letters of others'),
  sendPushNotificationMessage: () => done,
  reportOrDeleteGroupChatMessage: async ({ user, body }, { chat }) => {
    const messages = await readArchive(chat, { room: body.chatRoomId }, { limit: Infinity });
    // A message is named either by the id that `rowOf` gave it or by its full timestamp.
    const message = messages.find((one) =>
      body.ejabberdId ? idOf(one) === body.ejabberdId : one.timestamp === Number(body.timestamp),
    );
    if (!message) return problem(404, 'No such message');
    // The caller must repeat the text and the time in milliseconds: `hi` at 1_700_000_000_000_123
    // is `hi@:1700000000000.123`. The archive's text is compared, not the placeholder.
    if (body.message !== `${message.txt}@:${message.timestamp / 1000}`)
      return problem(400, 'That is another message');
    // Anyone may report a message, and nothing is stored for it; only its author may go on to
    // delete it.
    if (!body.delete) return done;
    if (message.from !== user!.id) return problem(403, "Somebody else's message");
    chat.removed.push(message.timestamp);
    return done;
  },
  deletePrivateChatMessage: async ({ user, path }, { chat }) => {
    const timestamp = Number(path.messageId) + BEFORE_FIRST;
    // The path names just the message, so the search covers the user's letters without naming a
    // peer.
    const messages = await readArchive(chat, { user: user!.id }, { limit: Infinity });
    const message = messages.find((one) => one.timestamp === timestamp);
    if (!message) return problem(404, 'No such message');
    if (message.from !== user!.id) return problem(403, "Somebody else's message");
    chat.removed.push(timestamp);
    return done;
  },
};
