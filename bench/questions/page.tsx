// A page with the questions to a session, held in the store or drawn from an array.
import { registerRootComponent } from 'expo';
import { memo, useEffect, useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { Provider } from 'react-redux';

import { CUSTOMERS } from '../../gallery/customers';
import { SocketContext, type LiveSocket } from '../../src/app/requests/SocketProvider';
import { NavigationWithAnalytics } from '../../src/app/NavigationWithAnalytics';
import { ThemeProvider } from '../../src/components/theme/ThemeProvider';
import { setEventInfo } from '../../src/content/eventConfigurationState';
import { QA } from '../../src/live/questions/QA';
import { GET_VIRTUAL_EVENT_SESSION } from '../../src/live/virtualState';
import { createStack } from '../../src/navigation/createStack';
import { connectFeatures } from '../../src/root/connectFeatures';
import { createUnrestoredStore } from '../../src/root/createStore';

const store = createUnrestoredStore();
connectFeatures();

const { colors } = CUSTOMERS[1]!;
const Stack = createStack();

const SESSION = 'session';
const QUESTIONS = 1000;
const LIKES = 2000;
/** As many as the tab draws. */
const ROWS = 40;

/**
 * The wording matters: `isCounted` looks for 'Question 1:', where the colon keeps out question 10,
 * and `measure` counts the rows by the word 'Question '.
 */
const textOf = (id: number) => `Question ${id}: does the tide table on page ${id % 40} still hold?`;
const ids = Array.from({ length: QUESTIONS }, (_, index) => index + 1);

const updatedAt = '2027-03-04T09:21:00.000Z';
/**
 * Every question starts with one active like, the same count with which `Bare` starts.
 */
const asked = ids.map((id) => ({
  ...{ id, question: textOf(id), visible: true, order: id, updatedAt },
  QuestionLikes: [{ id, QuestionId: id, UserId: 6000, active: true, updatedAt }],
}));
const set = { id: 1, ExternalObjectId: 1, state: 'open', Questions: asked };
// Each opening loads the list as it was.
globalThis.fetch = async () => new Response(JSON.stringify([set]));

type Hear = (message: object) => void;
/**
 * One listener per event name is enough here: a second `on` replaces the first, and `off` removes
 * whichever is there.
 */
const listeners = new Map<string, Hear>();
const socket: LiveSocket = {
  connected: true,
  // Nothing that is sent goes anywhere; events come only from `like`, which calls the listener
  // itself.
  emit: () => undefined,
  on: (event, listener) => listeners.set(event, listener as Hear),
  off: (event) => listeners.delete(event),
  removeEventListener: () => undefined,
  removeAllListeners: () => undefined,
};
/**
 * Made once outside the components, so that the context value stays the same object and a render
 * of `App` does not make its readers render again.
 */
const live = { socket };

/**
 * Set by the effect of `Bare`, so it may be called only once that has been mounted.
 */
let likeInArray: (id: number) => void;

/**
 * Thanks to `memo` only the row whose count has changed renders again.
 */
const Row = memo(function Row({ text, likes }: { text: string; likes: number }) {
  return (
    <View style={{ flexDirection: 'row', padding: 16, gap: 8 }}>
      <Text>{likes}</Text>
      <Text>{text}</Text>
    </View>
  );
});

function Bare() {
  // The state is built anew at each mount, so every measurement starts with one like per question.
  const [questions, setQuestions] = useState(() =>
    ids.map((id) => ({ id, text: textOf(id), likes: 1 })),
  );
  useEffect(() => {
    // Starts from the latest state instead of the rendered one, so that likes which arrive before
    // the next render are all counted.
    likeInArray = (id) =>
      setQuestions((known) =>
        known.map((one) => (one.id === id ? { ...one, likes: one.likes + 1 } : one)),
      );
  }, []);
  return (
    <ScrollView>
      {questions.slice(0, ROWS).map(({ id, ...row }) => (
        <Row key={id} {...row} />
      ))}
    </ScrollView>
  );
}

type Kind = 'ours' | 'bare';
/**
 * The state setter of `Page`; without a kind it takes the questions off the screen.
 */
let show: (kind?: Kind) => void;

const channel = new MessageChannel();
/** Each like comes by itself, as from a socket. */
const nextTask = () =>
  new Promise((resolve) => {
    // The handler is replaced at every call, so only one caller may wait at a time. A message
    // comes as a task of its own, without the minimum delay that browsers give to nested timers.
    channel.port1.onmessage = resolve;
    channel.port2.postMessage(null);
  });

const drawn = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));

/**
 * Looks once per frame and gives up after 60 seconds, so that a list that never comes ends in an
 * error instead of a hang.
 */
async function until(isSo: () => boolean) {
  const end = performance.now() + 60_000;
  while (!isSo()) {
    if (performance.now() > end) throw new Error('The questions do not come');
    await drawn();
  }
}

/** The last like goes to the first question, whose count stands first on the page. */
const isCounted = (likes: number) =>
  new RegExp(`^\\D*${likes}Question 1:`).test(document.body.innerText.replace(/\s*\n\s*/g, ''));

function like(kind: Kind, index: number) {
  // Goes through the questions from last to first, again and again: index 0 is question 1000, 999
  // is question 1, 1000 is question 1000 again, and 1999 ends at question 1.
  const QuestionId = QUESTIONS - (index % QUESTIONS);
  if (kind === 'bare') return likeInArray(QuestionId);
  // The ids lie above those of the likes that were loaded, 1 to 1000, and each like has its own
  // user other than 6000, so none repeats another.
  const questionLike = { id: 10_000 + index, QuestionId, UserId: 7000 + index, active: true };
  listeners.get('updateQuestions')!({ action: 'addLike', questionLike });
}

async function measure(kind: Kind) {
  show(kind);
  // The count alone is not enough for the app's side: a like sent before there is a listener would
  // call undefined and throw.
  await until(() => isCounted(1) && (kind === 'bare' || listeners.has('updateQuestions')));
  // Lets work that the opening set off settle before the clock starts.
  await new Promise((resolve) => setTimeout(resolve, 300));

  const start = performance.now();
  for (let index = 0; index < LIKES; index++) {
    like(kind, index);
    await nextTask();
  }
  // 2,000 likes on 1,000 questions add 2 to each, so question 1 goes from 1 to 3. With line breaks
  // removed, the page then begins with '3Question 1:'. As this question gets the last like, its
  // count shows that the burst has been drawn.
  await until(() => isCounted(3));
  const burst = performance.now() - start;
  // Splitting at the word gives one piece more than there are questions.
  const rows = document.body.innerText.split('Question ').length - 1;
  // Unmounts the list, so that the next measurement opens it from the start.
  show(undefined);
  await drawn();
  return { burst, rows };
}

function Page() {
  const [kind, setKind] = useState<Kind>();
  useEffect(() => {
    show = setKind;
    store.dispatch(setEventInfo({ id: 'event', name: '' }));
    const session = { id: 1, showQA: true };
    // Uses the id that `QA` gets as `itemId`. The global `measure` is set after both dispatches,
    // so nobody can start before the store has the session.
    store.dispatch(GET_VIRTUAL_EVENT_SESSION.SUCCESS({ id: SESSION, session, order: 1 }));
    Object.assign(globalThis, { measure });
  }, []);
  return (
    <View style={{ height: innerHeight }}>
      {kind === 'ours' && <QA itemId={SESSION} />}
      {kind === 'bare' && <Bare />}
    </View>
  );
}

const App = () => (
  <Provider store={store}>
    <SocketContext value={live}>
      <ThemeProvider colors={colors}>
        <NavigationWithAnalytics>
          <Stack.Navigator screenOptions={{ headerShown: false }}>
            <Stack.Screen name="ModeratedSession" component={Page} />
          </Stack.Navigator>
        </NavigationWithAnalytics>
      </ThemeProvider>
    </SocketContext>
  </Provider>
);

registerRootComponent(App);
