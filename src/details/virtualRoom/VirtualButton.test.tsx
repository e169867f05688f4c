/*
 * Presses the button to a session's room and checks where the user ends up: on a room's screen, at
 * the login, before an alert or still on the details. `show` mounts the button with a store, a
 * socket and a navigator of empty screens, and returns once the session has loaded. `press` then
 * acts and `whereabouts` observes. The alert queue outlives a single test, so the alert in front
 * is removed after each.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { PRAVIK_SOCKET_URL } from '../../app/build/properties';
import { navigationRef, NavigationService } from '../../app/NavigationService';
import { SocketProvider } from '../../app/requests/SocketProvider';
import { registerRoomVideo } from '../../live/leaveVirtualRoom';
import { useLiveSession } from '../../live/useLiveSession';
import { dialogQueue } from '../../platform/dialogs/dialogQueue';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { VirtualButton, type VirtualButtonProps } from './VirtualButton';

runDemoServer();

type Shown = Partial<VirtualButtonProps> & { room?: string; signedOut?: boolean };

const MODERATED = { virtualSession: 'virtual', roomType: 'moderated' };
const TABLE = { virtualSession: 'virtual', roomType: 'roundTable' };
const RECORDING = { virtualSession: 'on-demand' };

const Stack = createNativeStackNavigator();
/**
 * Draws nothing, since the tests look only at the name of the route reached.
 */
const Room = () => null;

async function show({ room = 'planned', signedOut = false, ...props }: Shown) {
  const store = createTestStore();
  connectFeatures();
  if (!signedOut) await signIn();
  const id = (await demo.rooms())[room] ?? '';
  // The button merely reads the session from the store, so the screen around it has to load it
  // with `useLiveSession`. The case's props are spread last and override the defaults.
  const Details = () => {
    useLiveSession({ id });
    return <VirtualButton item={{ id, name: 'Tides' }} params={MODERATED} {...props} />;
  };
  await render(
    <Provider store={store}>
      <SocketProvider url={PRAVIK_SOCKET_URL}>
        <NavigationContainer ref={navigationRef}>
          <Stack.Navigator>
            <Stack.Screen name="details" component={Details} />
            {['ModeratedSession', 'RoundTable', 'ViewRecording', 'AuthMainScreenStack'].map(
              (name) => (
                <Stack.Screen key={name} name={name} component={Room} />
              ),
            )}
          </Stack.Navigator>
        </NavigationContainer>
      </SocketProvider>
    </Provider>,
  );
  // Compared with `false` itself: until the session is in the store the value is undefined, and
  // the wait goes on.
  const loaded = () => store.getState().virtual.virtualSessions[id]?.loading === false;
  await waitFor(() => expect(loaded()).toBe(true));
  return id;
}

const press = () => userEvent.press(screen.getByRole('button'));

/** The screen or the alert that is in front. */
const whereabouts = () =>
  dialogQueue.first()?.title ?? NavigationService.getCurrentRoute()?.name ?? '';

const closeAlert = () => {
  const alert = dialogQueue.first();
  if (alert) dialogQueue.remove(alert.id);
};
// `whereabouts` puts an alert before the route, so one left open would hide where the next test
// leads.
afterEach(closeAlert);

const ENTER = 'Enter virtual room';
const CLOSED = 'Virtual room is closed';

/**
 * Each case gives the props, the button's text and the place reached; 'details' means that the
 * press led nowhere. A signed-in user outside group 99 is refused, while a signed-out one facing
 * -1 is sent to the login.
 */
const CASES: [shown: Shown, title: string, end: string][] = [
  [{ room: 'stage' }, ENTER, 'ModeratedSession'],
  [{ room: 'stage', signedOut: true }, ENTER, 'AuthMainScreenStack'],
  [{ room: 'stage', restrictedGroup: '99' }, ENTER, 'No permission'],
  [{ room: 'closedStage' }, CLOSED, 'details'],
  [{ room: 'ownStage' }, ENTER, 'Cannot enter room'],
  [{ room: 'ownTable', params: TABLE }, ENTER, 'Cannot enter room'],
  [{ room: 'fullTable', params: TABLE }, ENTER, 'You cannot join this room'],
  [{ params: { virtualSession: 'virtual' } }, CLOSED, 'details'],
  [{ params: RECORDING }, 'View recording', 'ViewRecording'],
  [
    { params: RECORDING, restrictedGroup: -1, signedOut: true },
    'View recording',
    'AuthMainScreenStack',
  ],
];

test.each(CASES)('%j reads "%s" and leads to %s', async (shown, title, end) => {
  await show(shown);
  expect(screen.getByText(title)).toBeVisible();
  await press();
  await waitFor(() => expect(whereabouts()).toBe(end));
  // Lets pending work finish and looks again, so that a late navigation or alert is caught. Cases
  // that end on 'details' need this most, because their first check passes at once.
  await act(async () => undefined);
  expect(whereabouts()).toBe(end);
});

test('a room that closes while its session is open lets nobody in', async () => {
  const id = await show({ room: 'stage' });
  // The connection may still be opening.
  await waitFor(async () => {
    // Sent anew with every attempt, as a change made before the socket is connected may not reach
    // the app.
    await demo.changeSession(id, { status: 'closed' });
    expect(screen.getByText(CLOSED)).toBeVisible();
  });
  await press();
  expect(whereabouts()).toBe('details');
});

test('only who is in the room at the press counts, and the press of who has left does not', async () => {
  const id = await show({ room: 'table', params: TABLE });
  // Fifteen users, as many as `SEATS` allows, so the table is full by the time of the press
  // although it wasn't when the screen loaded.
  const VirtualEventUsers = Array.from({ length: 15 }, (_, seat) => ({ id: seat, UserId: seat }));
  const session = { id: 1, videoUrls: [], VirtualEventUsers };
  await act(() => demo.has({ virtualSessions: { [id]: session } }));
  // The delay keeps the first press under way while the second arrives.
  await act(() => demo.misbehave({ path: id, delay: 300 }));
  await press();
  await press();
  await waitFor(() => expect(whereabouts()).toBe('You cannot join this room'));
  closeAlert();
  // Had the second press counted too, another alert would now be waiting behind the closed one.
  expect(dialogQueue.first()).toBeUndefined();

  await press();
  await act(async () => navigationRef.navigate('ViewRecording' as never));
  // 400 ms outlast the delay of 300, so the answer is in by now and must not bring up an alert
  // over the other screen.
  await act(() => new Promise((wait) => setTimeout(wait, 400)));
  expect(whereabouts()).toBe('ViewRecording');
});

test.each([
  ['another room', { room: 'stage' }],
  ['a recording', { params: RECORDING }],
])('whose camera is on in a room below is asked before %s opens', async (_, shown) => {
  await show(shown);
  // Stands in for a camera that is on in another room; `forget` takes the registration back so
  // that it doesn't reach later tests.
  const forget = registerRoomVideo(async () => undefined);
  await press();
  await waitFor(() => expect(whereabouts()).toBe('Leave room'));
  expect(NavigationService.getCurrentRoute()?.name).toBe('details');
  forget();
});
