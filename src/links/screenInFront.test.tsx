/*
 * Checks where a late answer leads when the user has moved on while waiting. A small tree of real
 * navigators is rendered before each test, with empty screens under the app's route names. The
 * tests open a screen, take hold of it with screenInFront, make a move of the user and then answer
 * through the held screen. What counts is the list of open screens afterwards, or what the held
 * screen says of itself.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react-native';

import { AUTH_CONTEXT } from '../app/authSteps';
import { navigationRef, NavigationService } from '../app/NavigationService';
import { screenInFront, type OpenScreen } from '../app/screenInFront';
import { openAuthStep, openNextAuthStep } from './openAuthStep';

const Nothing = () => null;
const Root = createNativeStackNavigator();
const Modal = createNativeStackNavigator();

/**
 * Called once per stack at module level, so each navigator keeps one component identity; a
 * component made during render would be mounted anew each time and lose its state.
 */
const stackOf = (...names: string[]) =>
  function Stack() {
    return (
      <Modal.Navigator>
        {names.map((name) => (
          <Modal.Screen key={name} name={name} component={Nothing} />
        ))}
      </Modal.Navigator>
    );
  };
const CommonModalStack = stackOf('CommonModal');
const AuthMainScreenStack = stackOf('AuthMainScreen', 'ProfileEdit');

beforeEach(() =>
  render(
    <NavigationContainer ref={navigationRef}>
      <Root.Navigator>
        <Root.Screen name="Society" component={Nothing} />
        <Root.Screen name="CommonModalStack" component={CommonModalStack} />
        <Root.Screen name="AuthMainScreenStack" component={AuthMainScreenStack} />
      </Root.Navigator>
    </NavigationContainer>,
  ),
);

const { ENTER_EMAIL, ENTER_PASSWORD, FORGOT_PASSWORD } = AUTH_CONTEXT;

/** What the user does while a server is thinking. */
const MOVES = {
  waits: () => undefined,
  closes: () => NavigationService.pop(),
  'closes and comes again': () => {
    NavigationService.pop();
    // This opens a second sign-in at the same step, which an answer to the first must leave alone.
    openAuthStep(ENTER_EMAIL);
  },
  'reads the terms': () =>
    NavigationService.navigate({
      stackName: 'CommonModalStack',
      screenName: 'CommonModal',
    } as never),
  'edits the profile': () =>
    NavigationService.navigate({ stackName: 'AuthMainScreenStack', screenName: 'ProfileEdit' }),
  'goes back a step': () => openAuthStep(FORGOT_PASSWORD),
};

type Shown = { name: string; params?: { context?: string }; state?: { routes: Shown[] } };

/** The open screens from below; the sign-in by its step. */
const shown = () => {
  // A route with a nested state is replaced by the routes inside it, and a leaf gives its context
  // or else its name. A sign-in at the password step under the terms thus reads Society,
  // ENTER_PASSWORD, CommonModal.
  const namesIn = (routes: Shown[] = []): string[] =>
    routes.flatMap(({ name, params, state }) =>
      state ? namesIn(state.routes) : [params?.context ?? name],
    );
  return namesIn(NavigationService.getState()?.routes as Shown[]);
};

const close = (screen: OpenScreen) => void screen.close();
const goOn = (screen: OpenScreen) => openNextAuthStep(screen, ENTER_PASSWORD);

// Each row holds the move, the answer and the screens expected above Society. An answer reaches
// the waiting step even beneath another screen, as with the terms, but opens nothing once that
// step is closed.
test.each<[keyof typeof MOVES, (screen: OpenScreen) => void, string[]]>([
  ['waits', close, []],
  ['waits', goOn, [ENTER_PASSWORD]],
  ['closes', close, []],
  ['closes', goOn, []],
  ['closes and comes again', close, [ENTER_EMAIL]],
  ['closes and comes again', goOn, [ENTER_EMAIL]],
  ['reads the terms', close, ['CommonModal']],
  ['reads the terms', goOn, [ENTER_PASSWORD, 'CommonModal']],
  ['edits the profile', close, ['ProfileEdit']],
])('the sign-in waits for an answer, the user %s: %p', async (move, answer, expected) => {
  await act(() => openAuthStep(ENTER_EMAIL));
  // Held before the move, since afterwards another screen may be in front.
  const signIn = screenInFront();
  await act(MOVES[move]);
  await act(() => answer(signIn));
  expect(shown()).toEqual(['Society', ...expected]);
});

// Here the waiting screen is no sign-in, so the next step opens over it instead of changing it.
// With the profile already on top, no further step is added.
test.each<[keyof typeof MOVES, string[]]>([
  ['waits', ['CommonModal', ENTER_PASSWORD]],
  ['closes', []],
  ['edits the profile', ['CommonModal', 'ProfileEdit']],
])('an event waits for an answer, the user %s', async (move, expected) => {
  await act(MOVES['reads the terms']);
  const details = screenInFront();
  await act(MOVES[move]);
  await act(() => goOn(details));
  expect(shown()).toEqual(['Society', ...expected]);
});

test('a step that the user has left is not the one that asked', async () => {
  await act(() => openAuthStep(ENTER_EMAIL));
  const signIn = screenInFront();
  await act(MOVES['reads the terms']);
  // Being covered does not change a step; it is merely no longer in front.
  expect([signIn.isUnchanged(), signIn.isInFront()]).toEqual([true, false]);
  await act(MOVES.closes);
  await act(MOVES['goes back a step']);
  // The same sign-in is in front again but now shows FORGOT_PASSWORD, so being in front does not
  // prove that the step is still the one that asked.
  expect([signIn.isUnchanged(), signIn.isInFront()]).toEqual([false, true]);
});
