// A page with one conversation, from the store and from a plain array.
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { registerRootComponent } from 'expo';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Provider, useSelector } from 'react-redux';

import { CUSTOMERS } from '../../gallery/customers';
import { createGalleryStore } from '../../gallery/store';
import type { AppState } from '../../src/app/store';
import { loggedOut, PRAVIK_LOGIN } from '../../src/auth/authState';
import { inBatches } from '../../src/chat/connection/inBatches';
import { addNewMessage } from '../../src/chat/loading/conversationActions';
import { ChatContainer } from '../../src/chat/messages/ChatContainer';
import { MessageRow } from '../../src/chat/messages/MessageRow';
import type { ShownMessage } from '../../src/chat/messages/shownMessage';
import { getPrivateMessagesHistory } from '../../src/chat/messageSelectors';
import { normalizeMessages } from '../../src/chat/chatRecords';
import {
  LOAD_PRIVATE_CHAT_MESSAGES,
  updateParticipant,
  type ChatMessage,
} from '../../src/chat/talkState';
import { ThemeProvider } from '../../src/components/theme/ThemeProvider';

const HELD = 5000;
const BURST = 500;
const OWN = 7;
const OTHER = { id: 8, firstName: 'Inés', lastName: 'Moreau' };
const CONVERSATION = { id: OTHER.id, jid: '8@localhost' };
const START = Date.UTC(2026, 11, 1) * 1000;

const { colors } = CUSTOMERS[1]!;
const store = createGalleryStore(colors);
const dispatch = store.dispatch as (action: unknown) => void;

const textOf = (place: number) => `Is the key on page ${place}? It must be in one of the tables.`;

const messageAt = (place: number): ChatMessage => {
  const timestamp = START + place * 60_000_000;
  const nick = String(place % 3 ? OTHER.id : OWN);
  return { id: timestamp, timestamp, txt: textOf(place), nick, participant: Number(nick) };
};

const shownAt = (place: number): ShownMessage => {
  const { id, timestamp, txt, participant } = messageAt(place);
  const user = { _id: participant!, name: 'Inés Moreau' };
  return {
    _id: id,
    text: txt,
    createdAt: new Date(START / 1000 + place * 60_000),
    timestamp,
    user,
  };
};

const nothing = () => undefined;

function OpenChat() {
  const messages = useSelector((state: AppState) => getPrivateMessagesHistory(state, OTHER.id));
  return (
    <ChatContainer
      conversation={CONVERSATION}
      isPrivate
      messages={messages}
      isLoading={false}
      hasMore={false}
      onLoadMore={nothing}
      onSendMessage={nothing}
    />
  );
}

/** As many rows as the app draws, and nothing else. */
function BareRows({ messages }: { messages: ShownMessage[] }) {
  return (
    <ScrollView style={styles.fromBelow}>
      <View>
        {messages.map((message, index) => (
          <MessageRow
            key={message._id}
            {...{ message, before: messages[index - 1], after: messages[index + 1] }}
            ownId={OWN}
            timeFormat="HH:mm"
            withNames={false}
            onLongPress={nothing}
            onRetry={nothing}
          />
        ))}
      </View>
    </ScrollView>
  );
}

type Shown = 'chat' | ShownMessage[] | undefined;
let show: (shown: Shown) => void;

function Screen() {
  const [shown, setShown] = useState<Shown>();
  useEffect(() => {
    show = setShown;
    Object.assign(globalThis, { measureChat });
  }, []);
  if (!shown) return null;
  return shown === 'chat' ? <OpenChat /> : <BareRows messages={shown} />;
}

/** After the frame that is being made. */
const drawn = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
/** Each message comes in a task of its own. */
const nextTask = () =>
  new Promise((resolve) => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = resolve;
    port2.postMessage(0);
  });

const isDrawn = (place: number) => document.body.textContent?.includes(textOf(place)) ?? false;
const countRows = () => document.body.textContent?.split('Is the key').length! - 1;

/** Until this message is on the screen. */
async function timeOf(work: () => Promise<void> | void, place: number): Promise<number> {
  const start = performance.now();
  await work();
  do await drawn();
  while (!isDrawn(place));
  return performance.now() - start;
}

const all = Array.from({ length: HELD + BURST + 1 }, (_, place) => shownAt(place));
const last = (place: number, count: number) => all.slice(place + 1 - count, place + 1);

function fill() {
  dispatch(loggedOut());
  dispatch(PRAVIK_LOGIN.SUCCESS({ data: { id: OWN } }));
  const rows = Array.from({ length: HELD }, (_, index) => messageAt(HELD - index));
  const response = normalizeMessages(rows.map(({ participant, ...message }) => message));
  dispatch(updateParticipant({ [OTHER.id]: OTHER }));
  const actionParams = { conversation: { id: OTHER.id }, limit: HELD, resetOnSuccess: true };
  dispatch(LOAD_PRIVATE_CHAT_MESSAGES.SUCCESS({ actionParams, response } as never));
}

const receive = inBatches((place: number) => {
  const data = { conversation: CONVERSATION, message: messageAt(place) };
  dispatch(addNewMessage({ data, incrementUnreadCount: false }));
});

/** Opens the conversation, lets messages pour in, and does both with a plain array. */
async function measureChat() {
  fill();
  const opening = await timeOf(() => show('chat'), HELD);
  const rows = countRows();
  const burst = await timeOf(async () => {
    for (let count = 1; count <= BURST; count++) {
      receive(HELD + count);
      await nextTask();
    }
  }, HELD + BURST);
  show(undefined);
  await drawn();

  const bareOpening = await timeOf(() => show(last(HELD, rows)), HELD);
  const bareBurst = await timeOf(async () => {
    for (let count = 1; count <= BURST; count++) {
      show(last(HELD + count, rows));
      await nextTask();
    }
  }, HELD + BURST);
  show(undefined);
  await drawn();
  return { opening, bareOpening, burst, bareBurst, rows };
}

const Stack = createNativeStackNavigator();

registerRootComponent(() => (
  <Provider store={store}>
    <ThemeProvider colors={colors}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="Chat" component={Screen} />
        </Stack.Navigator>
      </NavigationContainer>
    </ThemeProvider>
  </Provider>
));

const styles = StyleSheet.create({ fromBelow: { flexDirection: 'column-reverse' } });
