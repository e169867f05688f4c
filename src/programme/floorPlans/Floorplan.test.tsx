/*
 * Runs the floor plan page against a real import of a small event and presses its pins the way a
 * user would. Before each test the records are imported, the page is rendered inside a navigator,
 * and its areas are given a size by hand. The tests then check the details for each kind of place,
 * the following of links, and which day counts as today.
 */
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { getAppColors } from '../../app/selectors';
import { store as openStore } from '../../app/store';
import { ThemeProvider } from '../../components/theme/ThemeProvider';
import { DatabaseManager } from '../../content/DatabaseManager';
import { setEventInfo, updateFinished } from '../../content/eventConfigurationState';
import { importText, textOf } from '../../content/testing/importText';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { Floorplan } from './Floorplan';

const event = 'floor-plans';

/**
 * These stay real while the date is faked; otherwise findBy and the components would wait for
 * timers that nobody moves on.
 */
const ALL_BUT_DATE: FakeableAPI[] = [
  'setTimeout',
  'clearTimeout',
  'setInterval',
  'clearInterval',
  'setImmediate',
  'nextTick',
  'queueMicrotask',
  'performance',
];

/**
 * The id doubles as the name unless data brings another, so tests can look records up on the
 * screen by their id.
 */
const line = (objectClass: string, _id: string, data: object = {}) =>
  ({ _id, op: 'create', objectClass, data: { event, name: _id, ...data } }) as const;

/**
 * Without a kind the type has no placeType, which is the case of the stairs.
 */
const placeType = (id: string, kind?: string) =>
  line('Type', id, { target: 'Place', params: { placeType: kind } });

/**
 * All places share the middle of one floor. That does no harm, as the tests press pins by name and
 * not by position.
 */
const place = (name: string, type: string, more = {}) =>
  line('Place', name, { type, floorplan: 'ground', positionX: 0.5, positionY: 0.5, ...more });

const TYPES = ['room', 'stand', 'facility', 'stairs'];
/**
 * Has the id of the imported Page record, through which the floors are read. With pinsVisible the
 * pins can be pressed before a place is chosen.
 */
const page = { id: 'plans', params: { pinsVisible: true } };

type Params = { plans: { otherProps?: object } | undefined };
/**
 * Lets a test navigate from outside the components, as a link does.
 */
const navigation = createNavigationContainerRef<Params>();

beforeEach(async () => {
  const store = createTestStore();
  connectFeatures();
  await DatabaseManager.setEventId(event);
  // The stands cover an exhibitor that exists, none at all, and an id without a record; the
  // facilities come with and without a description.
  const lines = [
    placeType('room', 'list_of_sessions'),
    placeType('stand', 'institution_profile'),
    placeType('facility', 'description'),
    placeType('stairs'),
    line('Page', 'plans', { params: { sections: TYPES.map((typeId) => ({ typeId })) } }),
    line('Floorplan', 'ground', { type: 'floor' }),
    line('Institution', 'Buoys Ltd'),
    place('Hall', 'room'),
    line('Timeslot', 'Breakfast', {
      start: '2027-03-05T08:00:00.000Z',
      end: '2027-03-05T09:00:00.000Z',
      locations: [{ _id: 'Hall' }],
    }),
    place('Stand 1', 'stand', { exhibitorId: 'Buoys Ltd' }),
    place('Stand 2', 'stand'),
    place('Stand 3', 'stand', { exhibitorId: 'gone' }),
    place('Lockers', 'facility'),
    place('Bar', 'facility', { params: { description: '<p>Free tea</p>' } }),
    place('Stairs', 'stairs'),
  ];
  // The import has to be finished before the render, because the page reads its floors once for
  // each page id.
  await importText(await DatabaseManager.getInstance(), textOf(lines));
  const Stack = createNativeStackNavigator<Params>();
  await render(
    <Provider store={store}>
      <ThemeProvider colors={getAppColors(store.getState())}>
        <NavigationContainer ref={navigation}>
          <Stack.Navigator>
            <Stack.Screen name="plans">
              {({ route }) => <Floorplan data={page as never} {...route.params?.otherProps} />}
            </Stack.Screen>
          </Stack.Navigator>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  // The floor's name appears when the floors are loaded; before that, the areas to be measured are
  // not there.
  await screen.findByText('ground');
  // Nothing is laid out in a test renderer, so the layout event is sent to each view that listens
  // for it.
  const areas = screen.container.queryAll(({ props }) => !!props.onLayout);
  const layout = { x: 0, y: 0, width: 390, height: 600 };
  for (const area of areas) await fireEvent(area, 'layout', { nativeEvent: { layout } });
});

test('every kind of place says what is known about it', async () => {
  for (const [name, details] of [
    ['Hall', 'Nothing scheduled here today.'],
    ['Stand 1', 'Buoys Ltd'],
    ['Stand 2', 'No additional information available.'],
    ['Stand 3', 'No additional information available.'],
    ['Lockers', 'No additional information available.'],
    ['Bar', 'Free tea'],
  ] as const) {
    // The previous place stays open, so this also checks that choosing another one replaces its
    // details.
    await userEvent.press(screen.getByRole('button', { name }));
    expect(await screen.findByText(details)).toBeOnTheScreen();
  }
  // Stairs have no details to wait for, so their heading is checked, and that closing takes it
  // away.
  await userEvent.press(screen.getByRole('button', { name: 'Stairs' }));
  expect(screen.getByRole('heading', { name: 'Stairs' })).toBeOnTheScreen();
  await userEvent.press(screen.getByRole('button', { name: 'Close' }));
  expect(screen.queryByRole('heading', { name: 'Stairs' })).toBeNull();
});

test('a link shows its place, also when another one was chosen since it last did', async () => {
  // Each call creates a new otherProps object with the same id. The second follow works because
  // the page compares the objects, not the ids.
  const follow = () =>
    act(() => navigation.navigate('plans', { otherProps: { initialSelectedPlaceId: 'Hall' } }));
  await follow();
  expect(screen.getByRole('heading', { name: 'Hall' })).toBeOnTheScreen();
  await userEvent.press(screen.getByRole('button', { name: 'Bar' }));
  expect(screen.queryByRole('heading', { name: 'Hall' })).toBeNull();
  await follow();
  expect(screen.getByRole('heading', { name: 'Hall' })).toBeOnTheScreen();
});

test('today begins in a room when it begins in the event', async () => {
  // 18:30 UTC on 4 March is 07:30 on 5 March in Auckland, 13 hours ahead. Breakfast at 08:00 UTC
  // on 5 March is 21:00 on that same day there, so it belongs to today; counted in UTC it would be
  // tomorrow.
  jest.useFakeTimers({ now: new Date('2027-03-04T18:30:00Z'), doNotFake: ALL_BUT_DATE });
  const config = { settings: { timezone: 'Pacific/Auckland' }, tabBarNav: [] };
  await act(() => {
    openStore.dispatch(setEventInfo({ id: event }));
    openStore.dispatch(updateFinished({ config, eventId: event, currentRelease: 1 }));
  });
  await userEvent.press(screen.getByRole('button', { name: 'Hall' }));
  expect(await screen.findByRole('button', { name: /Breakfast/ })).toBeOnTheScreen();
  jest.useRealTimers();
});
