/*
 * Performs what a member can do in the app, one thing per test, and checks which achievement
 * reports the demo server receives for it. Each row of the table holds a name, a function that
 * acts and the reports expected; the single test at the end runs the function, fills its answer
 * into the reports and compares them with the recorded requests. Every test gets a new store,
 * refilled database records and a signed-in user. Rows act by dispatching to that store, by
 * calling a function directly, or by mounting a component through `show` and using it.
 */
import { demo, runDemoServer } from '../app/testing/demoServer';

import '@shopify/flash-list/jestSetup';

import { CommonActions, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { EventEmitter } from 'node:events';
import type { ComponentType } from 'react';
import { Provider } from 'react-redux';

import { getUserJid } from '../app/chatAddresses';
import { navigationRef } from '../app/NavigationService';
import { SocketContext, type LiveSocket } from '../app/requests/SocketProvider';
import { storeData } from '../app/storage/storage';
import type { AppStore } from '../app/store';
import { followSignIn } from '../chat/connection/connectionActions';
import { TalkManager } from '../chat/connection/TalkManager';
import { getConversationWithRoomId } from '../chat/conversationSelectors';
import { registerChatUser } from '../chat/loading/conversationActions';
import { sendPrivateMessage } from '../chat/sending/sendPrivateMessage';
import { ThemeProvider } from '../components/theme/ThemeProvider';
import { DatabaseManager } from '../content/DatabaseManager';
import { setEventInfo } from '../content/eventConfigurationState';
import { BusinessCardForm } from '../details/booth/BusinessCardForm';
import { ItemDetails } from '../details/item/ItemDetails';
import { enterVirtualRoom } from '../details/virtualRoom/enterVirtualRoom';
import { VirtualButton } from '../details/virtualRoom/VirtualButton';
import { loadIsGamificationEnabled } from '../gamification/gamificationActions';
import { trackMinute, trackVisit } from '../gamification/useTimeTracking';
import { Chat } from '../live/broadcast/Chat';
import { ModeratedSession } from '../live/broadcast/ModeratedSession';
import type { PollSet } from '../live/polls/voteApi';
import { VoteCard } from '../live/polls/VoteCard';
import { AskQuestionContainer } from '../live/questions/AskQuestionContainer';
import { useQA } from '../live/questions/useQA';
import { EvaluationCard } from '../live/rating/EvaluationCard';
import { setRating } from '../live/rating/ratingActions';
import { useExpertAchievementTimeTracking } from '../live/video/useExpertAchievementTimeTracking';
import { getVirtualEventSession } from '../live/virtualActions';
import { saveAppointment } from '../meetings/saveAppointment';
import { useViewedProfile } from '../people/profile/useViewedProfile';
import { getFriendship, getUser, sendFriendRequest } from '../people/usersActions';
import { toggleFavoriteItem } from '../personal/favoriteActions';
import { saveNote } from '../personal/noteEditor/noteActions';
import { loadSocietyData } from '../society/societyActions';
import { createPost, makeComment } from '../wall/sendToWall';
import { addLike, loadPosts } from '../wall/wallActions';
import { connectFeatures } from './connectFeatures';
import { createTestStore } from './testing/createTestStore';
import { signIn } from './testing/signIn';

runDemoServer();

const EVENT = '6a11c0a57e00000000000002';
const [INES, TOMAS] = [4711, 4712];
/**
 * This record and the next are written to the database before each test and also handed to actions
 * and components, so their ids are the ones that turn up in the expected reports, as in "favorite
 * talk".
 */
const talk = { id: 'talk', kind: 'Timeslot', name: 'Tides' };
const booth = { id: 'booth', kind: 'Institution', name: 'Wexmoor Rope & Net' };
/**
 * Two minutes long. The meeting takes it as its times, and the live session as its whole length.
 */
const past = { start: '2026-03-04T09:00:00.000Z', end: '2026-03-04T09:02:00.000Z' };

/**
 * Replaced before each test. The rows are built once, when the module loads, so they must read
 * this inside their functions and not while the table is being made.
 */
let store: AppStore;

const Nothing = () => null;
const Stack = createNativeStackNavigator<Record<string, object | undefined>>();

/**
 * Mounts an empty home screen and then navigates to the component, so that it gets its params from
 * the route as in the app. The navigator renders what is passed, so an inline function may call
 * hooks. `WebViewStack` is there to give navigation to that name a place to land.
 */
async function show(component: ComponentType, params?: object) {
  // A plain emitter accepts listeners as a socket does, but opens no connection.
  const socket = new EventEmitter() as unknown as LiveSocket;
  await render(
    <Provider store={store}>
      <SocketContext value={{ socket }}>
        <ThemeProvider colors={{ primary: '#0b7a75', contrast: '#0b7a75' } as never}>
          <NavigationContainer ref={navigationRef}>
            <Stack.Navigator>
              <Stack.Screen name="home" component={Nothing} />
              <Stack.Screen name="shown" component={component} />
              <Stack.Screen name="WebViewStack" component={Nothing} />
            </Stack.Navigator>
          </NavigationContainer>
        </ThemeProvider>
      </SocketContext>
    </Provider>,
  );
  // Has to follow the render, because the ref is attached only once the container is mounted. The
  // async `act` lets the effects of the new screen run before the row goes on.
  await act(async () => navigationRef.dispatch(CommonActions.navigate('shown', params)));
}

/**
 * Waits for the button to appear, so rows need no wait of their own for a screen that is still
 * loading.
 */
const press = async (name: string | RegExp) =>
  userEvent.press(await screen.findByRole('button', { name }));

/**
 * Both steps are awaited in this order, so a row can send a message as soon as this returns.
 * `afterEach` closes the connection again.
 */
async function connectChat() {
  await store.dispatch(registerChatUser());
  await store.dispatch(followSignIn(() => undefined));
}

const stage = async () => (await demo.rooms()).stage ?? '';

/**
 * Serves as both ids of the set on the server and as the `questionaireId` given to the screen, so
 * that both sides mean the same set.
 */
const SET = 7;

/** A session that nobody has asked anything yet. */
async function openQuestions() {
  const itemId = await stage();
  const set = { id: SET, ExternalObjectId: SET, state: 'open', Questions: [] };
  await demo.has({ questionSets: { [itemId]: set } });
  return itemId;
}

/** The newest post of the wall. */
async function findPost() {
  // The load must leave at least one post in the store. With none, the `!` only hides an undefined
  // value, and the row fails when it uses the post.
  await store.dispatch(loadPosts(true));
  return Object.values(store.getState().socialFeed.posts)[0]!;
}

beforeEach(async () => {
  store = createTestStore();
  connectFeatures();
  // The event is chosen before the instance is asked for, so the records below are written with
  // that event in place.
  await DatabaseManager.setEventId(EVENT);
  const database = await DatabaseManager.getInstance();
  database.write(() => {
    // The same two records are created before each test, so whatever an earlier one left is
    // cleared in the same write.
    database.removeAll();
    database.create('Timeslot', talk);
    database.create('Institution', { event: EVENT, ...booth });
  });
  store.dispatch(setEventInfo({ id: EVENT, name: 'Wetlands' }));
  // Ines is the acting member throughout: the friendships in the rows name her as one side, and
  // Tomas as the other.
  await signIn(INES);
  await store.dispatch(loadSocietyData());
  // Awaited here, so that the answer about gamification is in before any row acts.
  await store.dispatch(loadIsGamificationEnabled());
});
// Runs after every row, including those that never connected the chat.
afterEach(() => TalkManager.disconnect());

/**
 * What `does` answers matters only to rows with "ID" in their reports; for the others it is
 * ignored. The reports must be listed in alphabetical order, because the test sorts what it heard
 * but not this list.
 */
type Row = [feature: string, does: () => unknown, reports: string[]];

/** What the server hears of each thing that a member does. "ID" stands for what `does` answers. */
const ACTIONS: Row[] = [
  ['favourites', () => store.dispatch(toggleFavoriteItem({ item: talk })), ['favorite talk']],
  ['notes', () => saveNote(talk, '<p>Rope</p>'), ['note talk']],
  [
    'meetings',
    () => store.dispatch(saveAppointment({ id: 'ap-1', title: 'Lunch', ...past } as never)),
    ['appointment ap-1'],
  ],
  ['ratings', () => store.dispatch(setRating('talk', 4)), ['rate talk']],
  [
    'contact requests',
    () => store.dispatch(sendFriendRequest(TOMAS)),
    [`send-contact-request ${TOMAS}`],
  ],
  [
    'a profile',
    async () => {
      // Tomas is the asker, so for Ines this is a request she received. That gives the first
      // report, and looking at his profile gives the second.
      await demo.has({ friendships: [{ id: 1, users: [INES, TOMAS], status: 0, asker: TOMAS }] });
      // The comma expression calls the hook for its effects and then renders nothing.
      await show(() => (useViewedProfile(TOMAS), null));
    },
    [`receive-contact-request ${TOMAS}`, `view-user-profile ${TOMAS}`],
  ],
  [
    'a session',
    () => show(() => <ItemDetails item={talk as never} isLoading={false} />),
    ['view-schedule-item talk'],
  ],
  [
    'an exhibitor',
    () => show(() => <ItemDetails item={booth as never} isLoading={false} />),
    ['view-exhibitor booth'],
  ],
  [
    'a business card',
    async () => {
      await show(() => <BusinessCardForm exhibitor={booth as never} />);
      await press('Send');
    },
    ['business-card'],
  ],
  [
    'chat',
    async () => {
      await connectChat();
      const conversation = { id: TOMAS, jid: getUserJid(TOMAS) };
      await store.dispatch(sendPrivateMessage({ conversation, message: 'Coffee?' }));
    },
    ['chat'],
  ],
  [
    'chat with a contact',
    async () => {
      // The message is the same as in the row before. What adds `chat-contact` is this friendship,
      // which is put on the server first and loaded into the store before the message is sent.
      await demo.has({ friendships: [{ id: 1, users: [INES, TOMAS], status: 1, asker: TOMAS }] });
      await connectChat();
      await store.dispatch(getUser(TOMAS));
      await store.dispatch(getFriendship(TOMAS));
      const conversation = { id: TOMAS, jid: getUserJid(TOMAS) };
      await store.dispatch(sendPrivateMessage({ conversation, message: 'Coffee?' }));
    },
    ['chat', 'chat-contact'],
  ],
  ['wall', () => store.dispatch(createPost({ message: 'Hi', image: null })), ['social-post']],
  [
    'wall, with a picture',
    () => store.dispatch(createPost({ message: 'Hi', image: `${demo.url}/a.png` })),
    ['social-post-with-photo'],
  ],
  [
    'a like',
    async () => {
      // Takes a post that is already on the wall, since creating one here would add `social-post`
      // to the reports.
      const post = await findPost();
      await store.dispatch(addLike(post));
      return post.id;
    },
    ['like-social-post ID'],
  ],
  [
    'the first comment',
    async () => {
      // A post made just now has no comments yet, so the next one is its first. Making it also
      // accounts for `social-post` in the list.
      await store.dispatch(createPost({ message: 'Hi', image: null }));
      const post = await findPost();
      await store.dispatch(makeComment(post, 'Ho'));
      return post.id;
    },
    ['comment-social-post ID', 'first-comment-social-post ID', 'social-post'],
  ],
  [
    'a poll',
    async () => {
      const itemId = await stage();
      await show(() => <VoteCard itemId={itemId} itemName="" itemType="Timeslot" />);
      // An answer has to be chosen before the vote is sent. The query waits until the card has
      // loaded its options.
      await userEvent.press((await screen.findAllByRole('radio'))[0]!);
      // The id is taken from the server's own state. The vote is expected under the id of the
      // first poll, not under that of the session.
      const { pollSets } = (await demo.state()) as { pollSets: Record<string, PollSet> };
      await press('Vote');
      return pollSets[itemId]!.Polls[0]!.id;
    },
    ['vote ID'],
  ],
  [
    'the first question',
    async () => {
      const itemId = await openQuestions();
      let ask: ReturnType<typeof useQA>['askQuestion'];
      // Each render hands the hook's current function out to the row, so a later call uses the
      // newest one.
      await show(() => ((ask = useQA({ itemId }).askQuestion), null));
      // Asks again until the answer is true, since the hook may not be ready at the first call. It
      // stops at the first success.
      await waitFor(async () => expect(await ask('Why?')).toBe(true));
    },
    ['first-question', 'question'],
  ],
  [
    'a question',
    async () => {
      const itemId = await openQuestions();
      // The container is passed as it is, so the item and the set reach it as route params.
      await show(AskQuestionContainer, { itemId, questionaireId: SET });
      await fireEvent.changeText(await screen.findByPlaceholderText(/^Got a question/), 'Why?');
      await press('Send');
    },
    ['question'],
  ],
  [
    'an evaluation',
    async () => {
      const data = { id: 'evaluations', typeId: 'form', name: '', filled: true } as const;
      const form = { itemId: 'talk', itemName: 'Tides', itemType: 'Timeslot' };
      await show(() => <EvaluationCard {...form} data={data} timeslotName="talk" />);
      // Opening the evaluation is enough for the report; the row submits no form.
      await press('Start evaluation');
    },
    ['evaluate talk'],
  ],
  [
    'the chat of a live room',
    async () => {
      await connectChat();
      await show(() => <Chat itemId="talk" fallbackConversation={{ roomId: 'talk' }} />);
      // A function and not a value, because the conversation changes in the store while the row
      // runs and each use needs the current one.
      const room = () => getConversationWithRoomId(store.getState(), 'talk');
      // The room's address arrives after the chat has mounted, so the row types only once it is
      // known.
      await waitFor(() => expect(room()?.jid).toBeTruthy());
      await fireEvent.changeText(await screen.findByPlaceholderText(/Write/), 'Hello');
      await press('Send');
      return room()?.id;
    },
    ['chat', 'chat-virtual-session ID'],
  ],
  ['a broadcast', () => show(ModeratedSession, { itemId: 'talk' }), ['join-virtual-session talk']],
  [
    'the whole of a live session',
    async () => {
      // Must be in place before the component mounts, or the timer that the hook sets would not be
      // recorded.
      const timers = jest.spyOn(globalThis, 'setInterval');
      await show(() => (useExpertAchievementTimeTracking({ id: 'talk', ...past }), null));
      // Calls each recorded one-minute callback by hand, so the test need not wait for real
      // minutes. The check on the delay leaves other timers alone.
      for (const [pass, delay] of timers.mock.calls) if (delay === 60_000) pass();
      timers.mockRestore();
    },
    ['complete-virtual-session talk'],
  ],
  [
    'a closed room',
    async () => {
      await store.dispatch(getVirtualEventSession(talk.id));
      await show(() => <VirtualButton item={talk} params={{ virtualSession: 'virtual' }} />);
      // The name has to match, so this also checks that the button shows the room as closed.
      await press(/Virtual room is closed/);
    },
    ['click-closed-room-button talk'],
  ],
  [
    'a full round table',
    async () => {
      // The server says which table is full, and the row answers with that id to fill in the
      // report.
      const id = (await demo.rooms()).fullTable ?? '';
      const params = { virtualSession: 'virtual', roomType: 'roundTable' };
      await store.dispatch(enterVirtualRoom({ item: { id }, params, isStillWanted: () => true }));
      return id;
    },
    ['enter-full-capacity-room ID'],
  ],
  ['a new day', () => trackVisit({ userId: INES, eventId: EVENT }, Date.now()), ['days-in-a-row']],
  [
    'an hour',
    async () => {
      // With 60 already stored, a single tracked minute is enough to bring the report.
      await storeData('TIME_ON_PLATFORM', '60');
      await trackMinute();
    },
    ['time-on-platform'],
  ],
];

// For a row that answers 12, "like-social-post ID" becomes "like-social-post 12". A report without
// an item is its type alone, as `filter(Boolean)` drops the missing id.
test.each(ACTIONS)('%s', async (_, does, reports) => {
  const id = await does();
  const expected = reports.map((report) => report.replace('ID', String(id)));
  const heard = async () =>
    (await demo.requests())
      .filter(({ path }) => path === '/api/entities/achievementUser/add')
      .map(({ body }) => body as { type: string; itemId?: string })
      .map(({ type, itemId }) => [type, itemId].filter(Boolean).join(' '));
  // Reports may arrive after the action has finished and in any order, hence the retry and the
  // sort. The lists must match in full, so a surplus or doubled report fails as a missing one
  // does.
  await waitFor(async () => expect((await heard()).sort()).toEqual(expected));
});
