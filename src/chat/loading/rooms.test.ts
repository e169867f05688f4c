import { demo, runDemoServer } from '../../app/testing/demoServer';

import { getUserJid } from '../../app/chatAddresses';
import type { AppStore } from '../../app/store';
import { setEventInfo } from '../../content/eventConfigurationState';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { getTimeslotChatCardLastMessages } from '../cards/cardSelectors';
import { getConversations, getConversationWithRoomId } from '../conversationSelectors';
import { checkShouldStartConversation } from '../sending/startRoom';
import { setLastSeenTimestamp } from '../talkState';
import { INES, TOMAS } from '../testing/Phone';
import { addNewMessage, loadGroupConversations } from './conversationActions';
import { loadTimeslotChatCardLastMessages } from './historyActions';

runDemoServer();

const EVENT = 'event';
const ROOM = 900001;
const FIRST = 1_790_000_000_000_000;

let store: AppStore;

/** A room in which Tomás has written twelve times, and Inés perhaps last. */
async function openRoom({ lastFrom = TOMAS, id = ROOM } = {}) {
  const members = [INES, TOMAS].map((userId) => ({ userId, since: '2026-01-01T00:00:00.000Z' }));
  const archive = Array.from({ length: 12 }, (_, place) => ({
    timestamp: FIRST + place,
    from: place === 11 ? lastFrom : TOMAS,
    to: id,
    inRoom: true,
    txt: `Message ${place}`,
  }));
  const rooms = [{ id, objectId: 'session', title: 'Mosses', eventId: EVENT, members }];
  const { chat } = await demo.state();
  await demo.has({ chat: { ...(chat as object), archive, rooms } });
}

beforeEach(async () => {
  store = createTestStore();
  await signIn(INES);
  store.dispatch(setEventInfo({ id: EVENT, name: 'Event' }));
});

test('a session shows its two newest messages, and counts none of them', async () => {
  await openRoom();
  await store.dispatch(loadTimeslotChatCardLastMessages('session'));
  const state = store.getState();
  expect(getConversationWithRoomId(state, 'session')?.lastMessage?.txt).toBe('Message 11');
  expect(getTimeslotChatCardLastMessages(state, ROOM)).toMatchObject([
    { title: 'Tomás Keane', lastMessage: { txt: 'Message 11' } },
    { title: 'Tomás Keane', lastMessage: { txt: 'Message 10' } },
  ]);
  expect(state.talk.unreadMessagesCount).toEqual({});
});

test('rooms count what came since the user has looked or written', async () => {
  const unread = async () => {
    await store.dispatch(loadGroupConversations());
    return getConversations(store.getState()).map(({ title, unreadCount }) => [title, unreadCount]);
  };
  await openRoom();
  expect(await unread()).toEqual([['Mosses', 12]]);
  const seen = { conversationId: ROOM, messageId: 1, isPrivate: false };
  store.dispatch(setLastSeenTimestamp({ ...seen, timestamp: String(FIRST + 8) }));
  expect(await unread()).toEqual([['Mosses', 3]]);
  await openRoom({ lastFrom: INES });
  expect(await unread()).toEqual([['Mosses', 0]]);
});

test('a room is not taken for the member of the same number', async () => {
  const jid = getUserJid(TOMAS);
  const message = { id: FIRST, txt: 'Hello', timestamp: String(FIRST), nick: String(TOMAS) };
  const unread = () =>
    getConversations(store.getState()).map(({ kind, unreadCount }) => [kind, unreadCount]);
  store.dispatch(addNewMessage({ data: { conversation: { id: TOMAS, jid }, message } }));
  await openRoom({ id: TOMAS });
  await store.dispatch(loadGroupConversations());
  expect(unread()).toEqual([
    ['groupchat', 12],
    ['chat', 1],
  ]);
  const seen = { conversationId: TOMAS, messageId: 1, timestamp: String(FIRST + 11) };
  store.dispatch(setLastSeenTimestamp({ ...seen, isPrivate: false }));
  expect(unread()).toEqual([
    ['groupchat', 0],
    ['chat', 1],
  ]);
});

test('who has left before the answer is neither put into a room nor asked to start one', async () => {
  await openRoom();
  for (const roomId of ['session', 'another']) {
    await store.dispatch(
      checkShouldStartConversation(
        { roomId },
        () => undefined,
        false,
        () => false,
      ),
    );
  }
  expect(store.getState().talk.joinedRooms).toEqual([]);
});
