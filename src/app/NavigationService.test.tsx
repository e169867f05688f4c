/*
 * Mounts a small app, one root stack with the event's tabs and a modal stack, before each test,
 * and drives the real `NavigationService` through it. Calls run inside `act`, so the container has
 * rendered the new state before a test reads it. What is compared are the names of the modal's
 * routes and of the focused route, which tells a screen that was added from one that was returned
 * to.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { act, render } from '@testing-library/react-native';
import { getRouteId, NavigationService } from './NavigationService';
import { NavigationWithAnalytics, setScreenRecorder } from './NavigationWithAnalytics';

const Nothing = () => null;
const Root = createNativeStackNavigator();
const Modal = createNativeStackNavigator();
const Tabs = createBottomTabNavigator();

const Event = () => (
  <Tabs.Navigator screenOptions={{ animation: 'none' }}>
    <Tabs.Screen name="tab0" component={Nothing} />
    <Tabs.Screen name="tab3" component={Nothing} />
  </Tabs.Navigator>
);
/**
 * `getRouteId` lets a stack hold two screens of one name as long as their `routeKey` differs.
 * `CommonModal` goes without it.
 */
const ModalStack = () => (
  <Modal.Navigator>
    <Modal.Screen name="CommonModal" component={Nothing} />
    <Modal.Screen name="detail" component={Nothing} getId={getRouteId} />
    <Modal.Screen name="UserDetails" component={Nothing} getId={getRouteId} />
    <Modal.Screen name="AppointmentDetails" component={Nothing} getId={getRouteId} />
    <Modal.Screen name="PrivateChat" component={Nothing} getId={getRouteId} />
    <Modal.Screen name="GroupChat" component={Nothing} getId={getRouteId} />
  </Modal.Navigator>
);

beforeEach(() =>
  render(
    <NavigationWithAnalytics>
      <Root.Navigator>
        <Root.Screen name="Event" component={Event} />
        <Root.Screen name="CommonModalStack" component={ModalStack} />
      </Root.Navigator>
    </NavigationWithAnalytics>,
  ),
);

/**
 * The methods can be taken off the object because they reach each other through the constant
 * `NavigationService`. One that used `this` would fail here.
 */
const { navigate, popToTop, pop, dismissEntireStack, reset } = NavigationService;
const stackName = 'CommonModalStack';

const open = (screenName: 'CommonModal' | 'detail', key?: string) =>
  act(() => navigate({ stackName, screenName, key }));

/** The names of the open modal's screens, then what has the focus. */
const shown = () => {
  // The event is route 0 of the root, so a modal is route 1; once it is closed there is none, and
  // `shown` begins with undefined.
  const modal = NavigationService.getState()?.routes[1];
  return [modal?.state?.routes.map(({ name }) => name), NavigationService.getCurrentRouteName()];
};

test('screens of a stack open on top; one that is open comes back by its key', async () => {
  await open('CommonModal');
  await open('detail', 'Person: 1');
  await open('detail', 'Person: 2');
  expect(shown()).toEqual([['CommonModal', 'detail', 'detail'], 'detail']);
  // Without `stackName` the service looks for an open navigator that knows `detail`. Returning to
  // "Person: 1" drops "Person: 2" from above it and hands the old screen the new parameters.
  await act(() => navigate({ screenName: 'detail', key: 'Person: 1', params: { title: 'new' } }));
  expect(shown()).toEqual([['CommonModal', 'detail'], 'detail']);
  expect(NavigationService.getCurrentRoute()?.params).toMatchObject({ title: 'new' });
});

test('going back to the first screen closes a modal that has only this one', async () => {
  await open('CommonModal');
  await open('detail', 'a');
  await open('detail', 'b');
  await act(pop);
  expect(shown()).toEqual([['CommonModal', 'detail'], 'detail']);
  await act(popToTop);
  expect(shown()).toEqual([['CommonModal'], 'CommonModal']);
  // One screen is left in the modal and the root's index is 1, so `popToTop` goes back instead and
  // the modal closes. The call after that finds tabs, which are no stack, and changes nothing.
  await act(popToTop);
  expect(shown()).toEqual([undefined, 'tab0']);
  await act(popToTop);
  expect(shown()).toEqual([undefined, 'tab0']);
});

test.each([true, false])('a modal closes whole, with more screens: %s', async (hasMore) => {
  await open('CommonModal');
  if (hasMore) await open('detail');
  await act(dismissEntireStack);
  expect(shown()).toEqual([undefined, 'tab0']);
});

test('tabs tell their index and start again', async () => {
  // The index is the digit in the name, not the position: `tab3` is the second of two tabs here
  // and still gives 3.
  await act(() => navigate({ screenName: 'tab3' }));
  expect(NavigationService.getActiveTabIndex()).toBe(3);
  await act(() => reset('tab0'));
  expect(NavigationService.getActiveTabIndex()).toBe(0);
  await open('CommonModal');
  expect(NavigationService.getActiveTabIndex()).toBeNull();
});

test('a screen counts as seen when it opens, not when the app steps back over it', async () => {
  const seen: string[] = [];
  setScreenRecorder(({ name }) => seen.push(name));
  await open('CommonModal');
  await open('detail');
  // Stepping back to `CommonModal` is not recorded but is remembered as the last screen, so the
  // next `detail` counts again. In the same way `tab0` is missing from the list after the modal
  // closes.
  await act(pop);
  await open('detail');
  await act(dismissEntireStack);
  await act(() => navigate({ screenName: 'tab3' }));
  expect(seen).toEqual(['CommonModal', 'detail', 'detail', 'tab3']);
});

test('a text, a session that it names, and the text of that session lie on each other', async () => {
  await open('CommonModal');
  await open('detail', 'a');
  await open('CommonModal');
  expect(shown()).toEqual([['CommonModal', 'detail', 'CommonModal'], 'CommonModal']);
});

test.each([
  ['UserDetails', (id: number) => ({ id })],
  ['AppointmentDetails', (pravikId: number) => ({ appointment: { pravikId } })],
  ['PrivateChat', (id: number) => ({ conversation: { id } })],
  ['GroupChat', (roomId: number) => ({ conversation: { roomId } })],
] as const)('from one %s to another, over others, the way leads back', async (name, paramsOf) => {
  // No key is given, so the service derives one from the parameters, such as "UserDetails: 1". The
  // third opening therefore finds the first screen and drops the two above it.
  const openOne = (id: number) =>
    act(() => navigate({ stackName, screenName: name, params: paramsOf(id) } as never));
  await openOne(1);
  await open('detail', 'a session');
  await openOne(2);
  expect(shown()[0]).toEqual([name, 'detail', name]);
  await openOne(1);
  expect(shown()[0]).toEqual([name]);
});
