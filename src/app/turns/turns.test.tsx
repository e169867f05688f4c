/*
 * Checks when things that come by themselves get their turn, with real navigation, the store and
 * fake timers. A small tree of empty screens stands in for the app; `open` resets it to a given
 * stack, `expectTurn` queues a kind and `came` records the order in which turns arrive. The queue
 * lives in `turns.ts` at module level and outlasts a test, so every turn asked for has to be ended
 * afterwards.
 */
import { CommonActions, type NavigationState, type PartialState } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { setIntroPagesVisibility } from '../../content/eventConfigurationState';
import { dialogQueue } from '../../platform/dialogs/dialogQueue';
import { createTestStore } from '../../root/testing/createTestStore';
import { navigationRef, NavigationService } from '../NavigationService';
import { NavigationWithAnalytics } from '../NavigationWithAnalytics';
import { store } from '../store';
import { awaitTurn, holdTurnsUntil, type Kind } from './turns';

const Nothing = () => null;

/** Screens within screens, as the app has them. */
function makeScreen(within: Record<string, string[]>, name: string) {
  // A name without an entry of its own, such as `tab0` or `VirtualRoomStack`, is a leaf and
  // renders nothing.
  const names = within[name];
  if (!names) return Nothing;
  // Created once per name, outside the returned component: a navigator made during rendering would
  // be a new type each time and lose its state.
  const Stack = createNativeStackNavigator();
  const screens = names.map((one) => (
    <Stack.Screen key={one} name={one} component={makeScreen(within, one)} />
  ));
  return () => <Stack.Navigator>{screens}</Stack.Navigator>;
}

/**
 * `turns.ts` decides by these route names, so they must match its lists and its pattern for the
 * start of an event (`tab` and one digit).
 */
const App = makeScreen(
  {
    app: ['MainStack', 'AskQuestionStack', 'AuthMainScreenStack', 'NotesStack', 'VirtualRoomStack'],
    MainStack: ['Society', 'Event', 'RoundTable'],
    Event: ['tab0', 'tab1', 'detail', 'GroupChat'],
    AuthMainScreenStack: ['AuthMainScreen', 'ProfileEdit'],
    NotesStack: ['NotesEditor'],
  },
  'app',
);

/** Opens the screens on top of each other: "MainStack/Event/tab0" names one with those around it. */
function open(...paths: string[]) {
  // The key equals the name, which lets a test pass 'tab1' as the `routeKey` of a turn.
  const stateOf = ([name = '', ...inner]: string[]): PartialState<NavigationState> => ({
    routes: [{ name, key: name, state: inner.length ? stateOf(inner) : undefined }],
  });
  // Each path gives one root route, and the last of them is in front: two paths make two routes
  // and index 1.
  const routes = paths.flatMap((path) => stateOf(path.split('/')).routes);
  return act(() =>
    navigationRef.dispatch(CommonActions.reset({ index: routes.length - 1, routes })),
  );
}

/**
 * Exactly the reverse of the ranking in `turns.ts`, so the expected order can't come from the
 * order of asking.
 */
const ALL: Kind[] = [
  'achievement',
  'hint',
  'profile',
  'visibility',
  'timezone',
  'welcome',
  'endedSignIn',
  'policy',
];

let came: Kind[] = [];
let ends: (() => void)[] = [];

/** The list of members is in the second tab. */
const expectTurn = (kind: Kind, routeKey = kind === 'visibility' ? 'tab1' : undefined) => {
  // Only a turn that begins is recorded; the false for a screen that has gone is ignored here.
  const end = awaitTurn({ kind, routeKey, onTurn: (hasTurn) => hasTurn && came.push(kind) });
  ends.push(end);
  return end;
};

/**
 * The async variant also lets promises settle between timers, as the end of a held journey needs.
 */
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

beforeEach(async () => {
  jest.useFakeTimers();
  createTestStore();
  came = [];
  await render(
    <NavigationWithAnalytics>
      <App />
    </NavigationWithAnalytics>,
  );
});
// Ending one turn can start the timer for those still waiting, so this runs before the real timers
// return.
afterEach(() => {
  ends.forEach((end) => end());
  ends = [];
  jest.useRealTimers();
});

/**
 * Kinds tied neither to the start of an event nor to a screen. Where something is being written,
 * the achievement drops out.
 */
const EVERYWHERE = ['policy', 'endedSignIn', 'hint', 'achievement'];

test.each<[string, string[], string[]]>([
  ["the society's home", ['MainStack/Society'], EVERYWHERE],
  [
    'the start of an event',
    ['MainStack/Event/tab0'],
    ['policy', 'endedSignIn', 'welcome', 'timezone', 'profile', 'hint', 'achievement'],
  ],
  [
    'its list of members',
    ['MainStack/Event/tab1'],
    [
      'policy',
      'endedSignIn',
      'welcome',
      'timezone',
      'visibility',
      'profile',
      'hint',
      'achievement',
    ],
  ],
  ['a session that a message named', ['MainStack/Event/detail'], EVERYWHERE],
  ['a chat', ['MainStack/Event/GroupChat'], ['policy', 'endedSignIn', 'hint']],
  [
    'a note',
    ['MainStack/Event/detail', 'NotesStack/NotesEditor'],
    ['policy', 'endedSignIn', 'hint'],
  ],
  ['a step of the sign-in', ['MainStack/Event/tab0', 'AuthMainScreenStack/AuthMainScreen'], []],
  ['the profile within it', ['MainStack/Event/tab0', 'AuthMainScreenStack/ProfileEdit'], []],
  ['a live room', ['MainStack/Event/tab0', 'VirtualRoomStack'], []],
  ['a question for the live room below', ['VirtualRoomStack', 'AskQuestionStack'], []],
  ['a round table', ['MainStack/RoundTable'], []],
])('on %s comes what makes sense there, the weightiest first', async (_, screens, expected) => {
  // The screens open first, so that every kind is judged against the same state.
  await open(...screens);
  const endOf = new Map(ALL.map((kind) => [kind, expectTurn(kind)]));
  // As many rounds as kinds are enough, since an ended turn leaves the queue. On a live room all
  // of them pass with `came` still empty.
  for (let left = ALL.length; left; left--) {
    // Well over the 600 ms of stillness that a turn waits for.
    await pass(2000);
    // One at a time: the next only comes once this one has ended.
    const last = came.at(-1);
    // Once nothing more fits, this ends the same turn again, which changes nothing.
    if (last) endOf.get(last)!();
  }
  expect(came).toEqual(expected);
});

// Each entry starts a disturbance and returns the function that ends it.
test.each<[string, () => () => void]>([
  [
    'the pictures of an event play',
    () => {
      store.dispatch(setIntroPagesVisibility(true));
      return () => store.dispatch(setIntroPagesVisibility(false));
    },
  ],
  [
    'a question is open',
    () => {
      const id = dialogQueue.add({ kind: 'alert', title: 'Leave?', buttons: [] });
      return () => dialogQueue.remove(id);
    },
  ],
  [
    'the app is in the background',
    () => {
      const { currentState } = AppState;
      AppState.currentState = 'background';
      return () => void (AppState.currentState = currentState);
    },
  ],
  [
    'a link leads on',
    () => {
      // The promise runs its callback at once, so `arrive` is already the resolver when it is
      // returned.
      let arrive = () => {};
      holdTurnsUntil(new Promise<void>((resolve) => (arrive = resolve)));
      return () => arrive();
    },
  ],
])('while %s nothing comes by itself', async (_, begin) => {
  await open('MainStack/Event/tab0');
  const end = begin();
  expectTurn('timezone');
  // The timer fires about every 600 ms, finds the app busy and starts again, some eight times
  // here. This repetition is why the end of a disturbance needs no signal.
  await pass(5000);
  expect(came).toEqual([]);
  end();
  await pass(2000);
  expect(came).toEqual(['timezone']);
});

test('what is not answered leaves with its screen, and comes again there', async () => {
  const heard: boolean[] = [];
  await open('MainStack/Event/tab0');
  ends.push(awaitTurn({ kind: 'timezone', onTurn: (hasTurn) => heard.push(hasTurn) }));
  await pass(2000);
  await open('MainStack/Society');
  // No time passes between the move and this check: the false comes from the navigation listener,
  // not from the timer.
  expect(heard).toEqual([true, false]);
  await pass(2000);
  await open('MainStack/Event/tab0');
  await pass(2000);
  // The turn was never ended, so it stayed in the queue, and coming back to `tab0` starts the wait
  // anew.
  expect(heard).toEqual([true, false, true]);
  expect(NavigationService.getCurrentRouteName()).toBe('tab0');
});
