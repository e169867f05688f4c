import type { AppState } from '../app/store';
import { createTestStore } from '../root/testing/createTestStore';
import { PRAVIK_LOGIN } from '../auth/authState';
import { setEventInfo } from '../content/eventConfigurationState';
import { SOCIETY_DATA_LOAD } from '../society/societyState';
import { getConversations, getUnreadMessagesCount } from './conversationSelectors';
import { getUserChatCardLastMessages } from './cards/cardSelectors';
import { getPrivateMessagesHistory } from './messageSelectors';
import {
  messageWritten,
  newMessage,
  setLastSeenTimestamp,
  updateConversation,
  updateParticipant,
} from './talkState';

const PEER = 42;
const OWN = 7;

let store = createTestStore();

beforeEach(() => {
  store = createTestStore();
  store.dispatch(PRAVIK_LOGIN.SUCCESS({ data: { id: OWN, firstName: 'Ines' } }));
  store.dispatch(updateParticipant({ [PEER]: { id: PEER, firstName: 'Tomas' } }));
});

let time = 1_800_000_000_000_000;

function say(txt: string, nick = PEER) {
  time += 1_000_000;
  const message = { id: time, txt, timestamp: String(time), nick: String(nick) };
  const data = { conversation: { id: PEER, jid: `${PEER}@chat` }, message };
  store.dispatch(newMessage({ isPrivateMessage: true, data, unreadCount: 1 }));
}

const notice = (data: object) => JSON.stringify({ type: 'appointment', data });
const history = () => getPrivateMessagesHistory(store.getState(), PEER);

const INVITATION = {
  pravikId: 5,
  creator: PEER,
  name: 'Coffee',
  action: 'scheduled',
  start: 0,
  end: 1800,
};

test("a message waits neither for its sender's profile nor for a name in it", () => {
  store = createTestStore();
  say('Hello');
  expect(history()).toMatchObject([{ text: 'Hello', user: { _id: PEER, name: '' } }]);
  store.dispatch(updateParticipant({ [PEER]: { id: PEER, firstName: '', lastName: null } }));
  expect(history()).toMatchObject([{ text: 'Hello', user: { name: 'Member' } }]);
  expect(getConversations(store.getState())).toMatchObject([{ title: 'Member' }]);
});

test.each([
  'null',
  '5',
  '{"type":"appointment"}',
  '{"type":"appointment","data":null}',
  '{"type":"appointment","data":[]}',
  '{',
  '{"__proto__":{"type":"appointment"}}',
])('what somebody types is shown as typed: %s', (text) => {
  say(text);
  const state = store.getState();
  expect(history()).toMatchObject([{ text }]);
  expect(getConversations(state)).toMatchObject([{ lastMessage: { txt: text } }]);
  expect(getUserChatCardLastMessages(state, PEER)).toMatchObject([{ lastMessage: { txt: text } }]);
});

test('odd members of a notice are left out', () => {
  say(notice({ name: { a: 1 }, start: 'soon', location: ['x'], action: 9, creator: null }));
  const [{ text, quickReplies }] = history();
  expect(text).toBe('Tomas Scheduled an appointment');
  expect(quickReplies?.data).toMatchObject({
    title: undefined,
    duration: '',
    needsResponse: false,
  });
});

test('an answered invitation shows its answer, and keeps its own words', () => {
  say(notice(INVITATION));
  expect(history()[0].quickReplies?.data).toMatchObject({ needsResponse: true, duration: '30m' });
  say(notice({ ...INVITATION, action: 'accepted' }), OWN);
  const [answer, invitation] = history();
  expect(answer).toMatchObject({ text: 'Ines Accepted the appointment', user: { _id: OWN } });
  expect(invitation).toMatchObject({
    text: 'Tomas Scheduled an appointment',
    quickReplies: {
      data: {
        ...{ action: 'accepted', status: 1, needsResponse: true },
        participants: [{ subNameList: 'Organiser' }, { subNameList: 'Accepted' }],
      },
    },
  });
});

test('notices of unknown meetings have nothing to do with each other', () => {
  const unknown = { ...INVITATION, pravikId: undefined };
  say(notice(unknown));
  say(notice({ ...unknown, action: 'deleted' }));
  expect(history().map(({ quickReplies }) => quickReplies?.data.action)).toEqual([
    'deleted',
    'scheduled',
  ]);
});

test('the list tells of what nobody got, once the messages of the other one are read', () => {
  const listed = () =>
    getConversations(store.getState()).map(({ title, lastMessage }) => [title, lastMessage?.txt]);
  const write = (id: number, title?: string) =>
    store.dispatch(
      messageWritten({
        ...{ id: `${id}`, isPrivate: true, conversation: { id, jid: `${id}@chat`, title } },
        ...{ messageType: 'chat', text: 'Coffee?', time: time / 1000 + id, progress: 'failed' },
      }),
    );
  write(43, 'Noor');
  expect(listed()).toEqual([['Noor', 'Not sent: Coffee?']]);
  say('Hi');
  write(PEER);
  expect(listed()).toContainEqual(['Tomas', 'Hi']);
  const seen = { conversationId: PEER, messageId: time, timestamp: time, isPrivate: true };
  store.dispatch(setLastSeenTimestamp(seen));
  expect(listed()).toContainEqual(['Tomas', 'Not sent: Coffee?']);
});

test('an event lists its own rooms, and counts what it lists', () => {
  const { settings } = store.getState().society;
  const society = { events: [], settings: { ...settings, parentId: 'society' } };
  store.dispatch(SOCIETY_DATA_LOAD.SUCCESS(society));
  const rooms = { 1: 'event', 2: 'other', 3: 'society' };
  for (const [id, eventId] of Object.entries(rooms)) {
    const message = { id: Number(id), txt: 'Hello', timestamp: id, nick: String(PEER) };
    const data = { conversation: { id: Number(id), jid: `${id}@conference` }, message };
    store.dispatch(newMessage({ isPrivateMessage: false, data, unreadCount: 1 }));
    store.dispatch(updateConversation({ id: Number(id), eventId }));
  }
  say('Hi');
  const idsOf = (state: AppState) => getConversations(state).map(({ id }) => id);
  store.dispatch(setEventInfo({ id: 'event', name: 'Event' }));
  expect(idsOf(store.getState())).toEqual([PEER, 1]);
  expect(getUnreadMessagesCount(store.getState())).toBe(2);
});
