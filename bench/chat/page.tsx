// A page with one conversation, held in the store or drawn from an array.
import { registerRootComponent } from 'expo';
import { useEffect, useState } from 'react';
import { flushSync } from 'react-dom';
import { View } from 'react-native';
import { Provider, useSelector } from 'react-redux';

import { CUSTOMERS } from '../../gallery/customers';
import { NavigationWithAnalytics } from '../../src/app/NavigationWithAnalytics';
import type { AppState } from '../../src/app/store';
import { PRAVIK_LOGIN } from '../../src/auth/authState';
import { normalizeMessages } from '../../src/chat/chatRecords';
import { getPrivateMessagesHistory, type ParsedChatMessage } from '../../src/chat/messageSelectors';
import { ChatContainer } from '../../src/chat/messages/ChatContainer';
import { MessageRow } from '../../src/chat/messages/MessageRow';
import {
  LOAD_PRIVATE_CHAT_MESSAGES,
  newMessage,
  updateParticipant,
  type ChatMessage,
} from '../../src/chat/talkState';
import { ThemeProvider } from '../../src/components/theme/ThemeProvider';
import { createStack } from '../../src/navigation/createStack';
import { connectFeatures } from '../../src/root/connectFeatures';
import { createUnrestoredStore } from '../../src/root/createStore';

/**
 * One store for the whole page: Provider hands it to the components, while fillStore and receive
 * dispatch to it from outside React.
 */
const store = createUnrestoredStore();
connectFeatures();

const { colors } = CUSTOMERS[1]!;
const Stack = createStack();

const OWN = 7;
const PEER = 42;
const HELD = 5000;
const BURST = 500;
/** As many as the conversation draws. */
const ROWS = 25;

/**
 * In microseconds, so a minute is 60,000,000; parsed divides by 1000 to get the milliseconds that
 * Date takes.
 */
const START = 1_790_000_000_000_000;
const MINUTE = 60_000_000;

/**
 * Places 0, 3 and 6 come from OWN, the others from PEER. The id is the place itself, so ids and
 * times rise together.
 */
const messageAt = (place: number): ChatMessage => ({
  id: place,
  txt: `Message ${place}: is the key on page ${place % 40}, or beside the table of heights?`,
  timestamp: START + place * MINUTE,
  nick: String(place % 3 ? PEER : OWN),
});

/**
 * Gives Bare the same text, time and sender as the store gets for that place, already in the shape
 * that MessageRow takes.
 */
const parsed = (place: number): ParsedChatMessage => {
  const { id, txt, timestamp, nick } = messageAt(place);
  const user = { _id: Number(nick), name: 'Tomas Keane', firstName: 'Tomas', lastName: 'Keane' };
  const createdAt = new Date(Number(timestamp) / 1000);
  return { _id: id, text: txt, timestamp, createdAt, user };
};

/**
 * The history goes in newest first: index 0 holds place 4999, the last index place 0. Page calls
 * this once, before measure can be reached.
 */
function fillStore() {
  const conversation = { id: PEER };
  const messages = Array.from({ length: HELD }, (_, place) => messageAt(HELD - 1 - place));
  const peer = { id: PEER, firstName: 'Tomas', lastName: 'Keane' };
  store.dispatch(PRAVIK_LOGIN.SUCCESS({ data: { id: OWN, firstName: 'Ines' } }));
  store.dispatch(updateParticipant({ [PEER]: peer }));
  store.dispatch(
    LOAD_PRIVATE_CHAT_MESSAGES.SUCCESS({
      actionParams: { conversation, limit: HELD, resetOnSuccess: true },
      response: normalizeMessages(messages as never),
    }),
  );
}

function receive(place: number) {
  const data = { conversation: { id: PEER, jid: '42@chat' }, message: messageAt(place) };
  store.dispatch(newMessage({ isPrivateMessage: true, data, unreadCount: 0 }));
}

const nothing = () => undefined;

function Held() {
  const messages = useSelector((state: AppState) => getPrivateMessagesHistory(state, PEER));
  return (
    <ChatContainer
      isPrivate
      conversation={{ id: PEER }}
      messages={messages}
      isLoading={false}
      hasMore={false}
      onLoadMore={nothing}
      onSendMessage={nothing}
    />
  );
}

/**
 * Set by Bare's effect, so it may be called only after Bare is mounted; each new mount puts its
 * own setter here.
 */
let append: (message: ParsedChatMessage) => void;

/** The newest rows of an array that grows. */
function Bare() {
  // Each mount starts again with places 0 to 4999, whatever earlier runs have appended.
  const [messages, setMessages] = useState(() =>
    Array.from({ length: HELD }, (_, place) => parsed(place)),
  );
  useEffect(() => {
    // The update builds on the latest array, so messages that arrive before the next render are
    // not lost.
    append = (message) => setMessages((known) => [...known, message]);
  }, []);
  const shown = messages.slice(-ROWS);
  return shown.map((message, place) => (
    <MessageRow
      key={message._id}
      message={message}
      before={shown[place - 1]}
      after={shown[place + 1]}
      ownId={OWN}
      timeFormat="HH:mm"
      withNames={false}
      onLongPress={nothing}
      onRetry={nothing}
    />
  ));
}

type Kind = 'ours' | 'bare';
/**
 * Set by Page's effect. Called without a kind it takes both lists off the page.
 */
let show: (kind?: Kind) => void;

/** After the frame that is being made. */
const drawn = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));

/**
 * The colon ends the number: without it, place 50 would also be found in "Message 500".
 */
const isShown = (place: number) => document.body.textContent!.includes(`Message ${place}:`);

/**
 * Looks again after each frame and has no limit: it waits forever if the message is never drawn.
 */
async function until(place: number) {
  while (!isShown(place)) await drawn();
}

/**
 * A posted message starts a new task without the least delay that browsers put on nested timers,
 * which would otherwise count in the burst.
 */
const channel = new MessageChannel();
/** Each message comes by itself, as from a socket. */
const nextTask = () =>
  new Promise((resolve) => {
    // Each wait replaces the handler, so only one may be under way at a time.
    channel.port1.onmessage = resolve;
    channel.port2.postMessage(null);
  });

/**
 * What the store holds, which outlives the mounting: 5000 at first, 5500 after one run of ours.
 * The next run has to go on from there, or its ids would repeat.
 */
let count = HELD;

async function measure(kind: Kind) {
  const opening = performance.now();
  // Renders before it returns; a plain call would only schedule the render, and the time taken
  // below would miss it.
  flushSync(() => show(kind));
  // With the browser's own part of it.
  document.body.getBoundingClientRect();
  const opened = performance.now();
  if (!isShown(kind === 'ours' ? count - 1 : HELD - 1)) throw new Error('The newest is missing');
  // Lets work that follows the opening settle, so that it does not count in the burst.
  await new Promise((resolve) => setTimeout(resolve, 300));

  const first = kind === 'ours' ? count : HELD;
  const start = performance.now();
  for (let place = first; place < first + BURST; place++) {
    if (kind === 'ours') receive(place);
    else append(parsed(place));
    await nextTask();
  }
  // The burst ends when its last message is on the page, not when it is handed over: place 5499 in
  // a first run.
  await until(first + BURST - 1);
  const burst = performance.now() - start;
  if (kind === 'ours') count += BURST;
  const rows = document.querySelectorAll('[role=log] > div').length;
  // Leaves the page empty for the next run, so that its opening mounts everything anew. The rows
  // had to be counted before this.
  show(undefined);
  await drawn();
  return { open: opened - opening, burst, rows };
}

function Page() {
  const [kind, setKind] = useState<Kind>();
  // Runs once. The global measure comes last, as whoever waits for it may call it at once and
  // needs show and a filled store.
  useEffect(() => {
    show = setKind;
    fillStore();
    Object.assign(globalThis, { measure });
  }, []);
  return (
    <View style={{ height: innerHeight }}>
      {kind === 'ours' && <Held />}
      {kind === 'bare' && <Bare />}
    </View>
  );
}

const App = () => (
  <Provider store={store}>
    <ThemeProvider colors={colors}>
      <NavigationWithAnalytics>
        <Stack.Navigator>
          <Stack.Screen name="PrivateChat" component={Page} />
        </Stack.Navigator>
      </NavigationWithAnalytics>
    </ThemeProvider>
  </Provider>
);

registerRootComponent(App);
