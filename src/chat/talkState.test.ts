/*
 * Runs actions through `talkReducer`, starting from `INITIAL_STATE`, and compares the state that
 * results, without a store or a network. Small builders make messages, live arrivals and archive
 * pages; `after` folds them in the order given, and `chatOf` picks the private conversation they
 * belong to. That order is part of what a case tests, such as a live message before the page that
 * repeats it. `mergeRecords`, which lays incoming records over held ones, is first checked by
 * itself.
 */
import type { AppState } from '../app/store';
import { loggedOut } from '../auth/authState';
import { mergeRecords } from './mergeRecords';
import { normalizeMessages, normalizeParticipants, type ChatMessage } from './chatRecords';
import { getLoadChatMessagesError } from './messageSelectors';
import {
  DELETE_MESSAGE,
  INITIAL_STATE,
  LOAD_GROUP_CHAT_MESSAGES,
  LOAD_GROUP_CHAT_PARTICIPANTS,
  LOAD_PRIVATE_CHAT_MESSAGES,
  newMessage,
  REPORT_MESSAGE,
  setLastSeenTimestamp,
  talkReducer,
  UPDATE_PRIVATE_CONVERSATIONS,
  updateConversation,
  updateParticipant,
  type ChatId,
  type TalkState,
} from './talkState';

/**
 * A date has no enumerable fields, so a merge that went into it as a record would lose its value.
 */
const sent = new Date(0);

test.each([
  ['a new record is added', { a: { x: 1 } }, { b: { x: 2 } }, { a: { x: 1 }, b: { x: 2 } }],
  [
    'fields merge, deeply',
    { a: { x: 1, in: { y: 1 } } },
    { a: { in: { z: 2 } } },
    { a: { x: 1, in: { y: 1, z: 2 } } },
  ],
  ['a shorter list keeps the end of the old one', { a: [1, 2, 3] }, { a: [9] }, { a: [9, 2, 3] }],
  ['null replaces a record', { a: { x: 1 } }, { a: null }, { a: null }],
  ['nothing replaces nothing', { a: { x: 1 } }, { a: undefined }, { a: { x: 1 } }],
  ['dates are values', { a: { x: 1 } }, { a: sent }, { a: sent }],
  ['a list replaces a record', { a: { x: 1 } }, { a: [1] }, { a: [1] }],
])('%s', (_, held, incoming, merged) => {
  // The reducer passes its current state as `held`, so a merge must not write to it. Comparing the
  // JSON shows a change at any depth.
  const before = JSON.stringify(held);
  expect(mergeRecords(held, incoming)).toEqual(merged);
  expect(JSON.stringify(held)).toBe(before);
});

test('names that every object has are fields like others', () => {
  // `JSON.parse` makes `__proto__` an ordinary own field; in an object literal it would set the
  // prototype instead, and nothing would be tested.
  const incoming = JSON.parse('{"__proto__":{"isAdmin":true},"constructor":{"x":1}}') as object;
  const merged = mergeRecords({}, incoming);
  expect(merged).toEqual({ constructor: { x: 1 } });
  // `in` also looks along the prototype chain: first from the merged object, then from a fresh
  // one, which would show a changed `Object.prototype`.
  expect('isAdmin' in merged || 'isAdmin' in {}).toBe(false);
});

/**
 * `message(7)` has id 7 and time '7', like a live message, which is named by its time. `message(1,
 * 7)` is the same moment under an id of the archive.
 */
const message = (id: ChatId, time = Number(id), txt = `text ${time}`): ChatMessage => ({
  id,
  txt,
  timestamp: String(time),
  nick: '42',
});

const conversation = { id: 42, jid: '42@chat' };
const live = (time: number, unreadCount = 0) =>
  newMessage({
    isPrivateMessage: true,
    data: { conversation, message: message(time) },
    unreadCount,
  });

/**
 * Rows go newest first. With the default limit of 25 a short list is no full page, so `takePage`
 * sees no gap unless a case lowers `limit`.
 */
const page = (
  rows: ChatMessage[],
  more: { limit?: number; lastTimestamp?: ChatId; resetOnSuccess?: boolean } = {},
) =>
  LOAD_PRIVATE_CHAT_MESSAGES.SUCCESS({
    actionParams: { conversation, limit: 25, ...more },
    response: normalizeMessages(rows as never),
  });

/**
 * All cases start from the same `INITIAL_STATE` object, so they stay independent as long as the
 * reducer never changes it in place.
 */
const after = (...actions: Parameters<typeof talkReducer>[1][]): TalkState =>
  actions.reduce<TalkState>(talkReducer, INITIAL_STATE);

const chatOf = ({ privateConversations }: TalkState) => privateConversations[42]!;

// Archive rows replace live messages of the same time: 8 and 7 become 2 and 1. A reset still keeps
// 9, as it is newer than the page. With `limit: 2` the page 9, 8 is full and shares nothing with
// the held 1, so others may lie between them and 1 is dropped.
test.each([
  [
    'a live message comes again from the archive',
    [live(7), live(8), page([message(2, 8), message(1, 7)])],
    [2, 1],
  ],
  [
    'so it does when the chat opens again',
    [live(7), live(8), page([message(2, 8), message(1, 7)], { resetOnSuccess: true })],
    [2, 1],
  ],
  [
    'a message comes while the page is on its way',
    [live(9), page([message(1, 7)], { resetOnSuccess: true })],
    [9, 1],
  ],
  [
    'an older page follows',
    [page([message(5), message(4)]), page([message(4), message(3)], { lastTimestamp: '4' })],
    [5, 4, 3],
  ],
  [
    'others wrote while the connection was gone',
    [live(1), page([message(9), message(8)], { limit: 2 })],
    [9, 8],
  ],
  ['a message comes twice, and late', [live(5), live(7), live(5), live(6)], [7, 6, 5]],
])('a list holds each message once, newest first: %s', (_, actions, ids) => {
  const state = after(...actions);
  expect(chatOf(state)).toMatchObject({ messages: ids, lastMessage: ids[0] });
});

// A page as long as its limit says that more may follow, even if it happens to be the last; a
// shorter or empty one says there is no more.
test.each([
  [25, 25, true],
  [24, 25, false],
  [0, 25, false],
  [2, 2, true],
])('%i rows of %i: more may follow: %s', (count, limit, hasMore) => {
  // Ids and times fall from `count` to 1: two rows are 2 and 1.
  const rows = Array.from({ length: count }, (_, row) => message(count - row));
  expect(after(page(rows, { limit })).api['private/42']).toEqual({
    isLoadingPrivateChatMessages: false,
    hasMore,
  });
});

test('the archive of a room does not change who was heard', () => {
  const room = { id: 87, jid: '87@conference' };
  const heard = { conversation: room, message: message(7) };
  // The archive row has id 1 but time 7, so `withKnownSpeakers` finds the live message under '7'
  // and puts its nick '42' in place of '43'. In the list, 1 then takes the place of 7.
  const state = after(
    newMessage({ isPrivateMessage: false, data: heard, unreadCount: 0 }),
    LOAD_GROUP_CHAT_MESSAGES.SUCCESS({
      actionParams: { conversation: room, limit: 25 },
      response: normalizeMessages([{ ...message(1, 7), nick: '43' }] as never),
    }),
  );
  expect(state.groupConversations[87]!.messages).toEqual([1]);
  expect(state.messages[1]).toMatchObject({ nick: '42', participant: 42 });
});

test('the last message is the newest one that nobody deleted', () => {
  const rows = [message(4), message(3, 3, '__removed__'), message(2)];
  const actionParams = { conversation, messageId: 4, deleteMessage: true, isPrivate: true };
  // Deleting 4 leaves its id in the list but replaces its text. `newestShown` then passes over 4
  // and 3, which was removed before, and arrives at 2.
  const state = after(page(rows), DELETE_MESSAGE.SUCCESS({ actionParams }));
  expect(chatOf(state).lastMessage).toBe(2);
  expect(state.messages[4]).toMatchObject({ txt: '__removed__', removedFromUser: true });
  expect(chatOf(after(page([message(3, 3, '__removed__')]))).lastMessage).toBeUndefined();
});

test('a login brings the last message of a conversation, and loses none of the others', () => {
  const { entities } = normalizeMessages([message(90, 9)] as never);
  const privateConversations = {
    ...entities,
    privateConversations: {
      42: { ...conversation, title: 'Ines', messages: [90], lastMessage: 90 },
    },
  };
  const answer = { actionParams: { jids: [] }, privateConversations };
  // The held list is 8, 7 and the incoming one is 90, with time 9. Merged by position, 90 would
  // overwrite 8; `mergeConversations` joins them by time instead.
  const state = after(live(7), live(8), UPDATE_PRIVATE_CONVERSATIONS.SUCCESS(answer));
  expect(chatOf(state)).toMatchObject({ title: 'Ines', messages: [90, 8, 7], lastMessage: 90 });
});

test('progress of a report stays beside others, a load starts afresh', () => {
  const actionParams = { conversation: { id: 87 }, messageId: 5, deleteMessage: false };
  const load = { conversation: { id: 87 }, limit: 25 };
  const failed = after(
    LOAD_GROUP_CHAT_MESSAGES.SUCCESS({ actionParams: load, response: normalizeMessages([]) }),
    REPORT_MESSAGE.REQUEST({ actionParams }),
    REPORT_MESSAGE.FAILURE({ actionParams, error: 'no' }),
  );
  // The failure sets just the error, so the message's id 5 stays in the flag and tells which
  // report failed. `hasMore` from the load is untouched.
  expect(failed.api[87]).toEqual({
    isLoadingGroupChatMessages: false,
    hasMore: false,
    isReportingChatMessage: 5,
    reportChatMessageError: 'no',
  });
  // A new load replaces the whole entry, so the report's outcome goes, and `hasMore` is missing
  // until the page arrives.
  expect(
    talkReducer(failed, LOAD_GROUP_CHAT_MESSAGES.REQUEST({ actionParams: load })).api[87],
  ).toEqual({
    isLoadingGroupChatMessages: true,
    loadGroupChatMessagesError: null,
  });
});

test('a room that has told of its members still lacks the messages that did not come', () => {
  const load = { conversation: { id: 87 }, limit: 25 };
  const members = { conversationId: 87, roomId: 'session' };
  // Both requests share the entry `api[87]`. The members' success is laid over it; replacing the
  // entry would wipe out the error of the messages.
  const state = after(
    LOAD_GROUP_CHAT_MESSAGES.FAILURE({ actionParams: load, error: 'no' }),
    LOAD_GROUP_CHAT_PARTICIPANTS.SUCCESS({
      actionParams: members,
      response: normalizeParticipants([{ id: 42 }]),
    }),
  );
  expect(getLoadChatMessagesError({ talk: state } as AppState, 87, false)).toBe('no');
});

test('what a room loses and keeps', () => {
  const externalObject = { id: 'a' };
  const state = after(
    updateConversation({ id: 87, participants: [1, 2, 3], externalObject }),
    updateConversation({ id: 87, participants: [9], externalObject: null, lastMessage: { id: 4 } }),
  );
  // Participants merge by position, so 9 replaces 1 while 2 and 3 stay. An explicit null clears
  // `externalObject`, and `lastMessage` given as a record is stored as its id.
  expect(state.groupConversations[87]).toEqual({
    id: 87,
    participants: [9, 2, 3],
    externalObject: null,
    lastMessage: 4,
  });
});

test('neither passwords nor tokens of the own profile reach the participants', () => {
  const user = { id: 1, firstName: 'Ines', chat: { jpassword: 'x' }, accessToken: 'y' };
  // The password goes because `chat` is left out as a whole. This happens while the action is
  // made, so its payload lacks the secrets too.
  expect(after(updateParticipant({ 1: user })).participants).toEqual({
    1: { id: 1, firstName: 'Ines' },
  });
});

test('seen messages are no longer unread; a sign-out leaves nothing', () => {
  const seen = { conversationId: 42, messageId: 7, timestamp: '7', isPrivate: true };
  const state = after(live(7, 3), setLastSeenTimestamp(seen));
  expect([state.unreadMessagesCount, state.lastMessagesSeen]).toEqual([
    { 'private/42': 0 },
    { 'private/42': '7' },
  ]);
  // The live message had also set `readUntil` to 6, just before its own time 7; a sign-out has to
  // forget that as well.
  expect(talkReducer(state, loggedOut())).toEqual(INITIAL_STATE);
});
