/*
 * Runs the whole programme screen on a test store and an imported event whose two days lie on
 * either side of a clock change. `openEvent` writes the sessions in one of two time formats and
 * `show` renders them in a given layout; most tests then move the faked date, the device's zone or
 * the clock setting and look at what is on screen. Zone and date have to be set before the screen
 * is rendered. Both outlive a single test, so hooks put them back.
 */
import '@shopify/flash-list/jestSetup';

import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';
import { runInThisContext } from 'node:vm';
import type { ReactNode } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';
import { Provider } from 'react-redux';
import { navigationRef } from '../app/NavigationService';
import type { AppStore } from '../app/store';
import { storeData } from '../app/storage/storage';
import { storeTimezoneSettings } from '../app/uiState';
import type { HeaderParams } from '../components/header/headerOptions';
import { ThemeProvider } from '../components/theme/ThemeProvider';
import { DatabaseManager } from '../content/DatabaseManager';
import { setEventInfo, updateFinished } from '../content/eventConfigurationState';
import type { Page } from '../content/schemas';
import { importText, textOf } from '../content/testing/importText';
import { createTestStore } from '../root/testing/createTestStore';
import { DailyProgram } from './DailyProgram';
import { VIEW_TYPE_KEY } from './viewType';

const EVENT = 'programme-event';
const Stack = createNativeStackNavigator();

/** Jest gives tests a copy of the environment; the engine follows the real one. */
const realEnvironment = runInThisContext('process.env') as NodeJS.ProcessEnv;
/**
 * Read while the module loads, before a test sets another zone.
 */
const ownZone = realEnvironment.TZ;
afterAll(() => {
  // Assigning undefined to an environment variable would store the text "undefined", so a zone
  // that was not set is deleted instead.
  if (ownZone) realEnvironment.TZ = ownZone;
  else delete realEnvironment.TZ;
});

/** All but the date. */
const REAL_TIMERS: FakeableAPI[] = [
  'setTimeout',
  'clearTimeout',
  'setInterval',
  'setImmediate',
  'nextTick',
  'queueMicrotask',
  'performance',
];

/**
 * The id serves as the name too, which lets the tests find a session by its text. `more` is spread
 * last and says where the timeslot belongs.
 */
const timeslot = (_id: string, start: string, end: string, more: object) => ({
  _id,
  op: 'create' as const,
  objectClass: 'Timeslot',
  data: { event: EVENT, name: _id, start, end, ...more },
});

/**
 * Amsterdam's offset from UTC on each day; summer time begins on the 29th, between them.
 */
const DAYS = { '2026-03-28': '+01:00', '2026-03-30': '+02:00' };
type Day = keyof typeof DAYS;

type Options = {
  /**
   * True: times are stored as real instants. False: the wall time is stored as if it were UTC.
   */
  storesInstants: boolean;
  /**
   * Show times by the device's clock instead of the event's.
   */
  isLocal: boolean;
  /** The days hold their sessions themselves. */
  hasNoParts?: boolean;
};

/** An event in Amsterdam with a session from 10:00 to 11:00 on both sides of a clock change. */
async function openEvent({ storesInstants, isLocal, hasNoParts }: Options) {
  // 10:00 on 28 March becomes 09:00Z as an instant and 10:00Z as a wall time; on 30 March the
  // instant is 08:00Z.
  const stored = (day: string, time: string) =>
    new Date(`${day}T${time}:00${storesInstants ? DAYS[day as Day] : 'Z'}`).toISOString();
  const sessions = Object.keys(DAYS).flatMap((day) => {
    const [start, end] = [stored(day, '10:00'), stored(day, '11:00')];
    // With instants a session names its schedule and has no parent, so `hasNoParts` makes no
    // difference here.
    if (storesInstants) return timeslot(`Talk of ${day}`, start, end, { schedule: 'days' });
    // With wall times, day, part and session form a tree. `hasNoParts` hangs the session on the
    // day itself; the part is still created, but stays empty.
    return [
      timeslot(day, stored(day, '00:00'), stored(day, '23:59'), { type: 'days' }),
      timeslot(`part ${day}`, stored(day, '06:00'), stored(day, '12:00'), { parent: day }),
      timeslot(`Talk of ${day}`, start, end, { parent: hasNoParts ? day : `part ${day}` }),
    ];
  });
  await DatabaseManager.setEventId(EVENT);
  await importText(await DatabaseManager.getInstance(), textOf(sessions));
  const store = createTestStore();
  // The flag has to agree with the format in which the times above were written.
  store.dispatch(setEventInfo({ id: EVENT, hasStudioReleases: storesInstants }));
  const config = { settings: { timezone: 'Europe/Amsterdam' }, tabBarNav: [] };
  store.dispatch(updateFinished({ config, eventId: EVENT, currentRelease: 1 }));
  store.dispatch(storeTimezoneSettings({ eventId: EVENT, useLocalTimezone: isLocal }));
  return store;
}

async function show(store: AppStore, layout: string, more = {}) {
  // The layout reaches the screen through storage, not through a prop, so it must be there before
  // rendering.
  await storeData(VIEW_TYPE_KEY(EVENT), JSON.stringify(layout));
  const params = { filter: { typeId: 'days' }, groupedByTimeframe: 'yes', ...more };
  const page = { params } as unknown as Page;
  await render(
    <Provider store={store}>
      <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>
        <NavigationContainer ref={navigationRef}>
          <Stack.Navigator>
            <Stack.Screen name="Programme">{() => <DailyProgram pageData={page} />}</Stack.Screen>
            <Stack.Screen name="CommonModalStack">
              {({ route }) => (route.params as { params: { children: ReactNode } }).params.children}
            </Stack.Screen>
          </Stack.Navigator>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  // Waits for the content to be read. `findByText` rejects several matches, so this also requires
  // that only one day's talk is on screen.
  await screen.findByText(/Talk of/);
}

const styleOf = (element: { props: { style?: unknown } }) =>
  StyleSheet.flatten(element.props.style as ViewStyle) as { left: number; width: number };

/** The time at a place in the grid, by the labels above it. */
function timeAt(left: number) {
  const labels = screen.getAllByText(/^\d+:00$/);
  const width = styleOf(labels[0]).width;
  // The first hour begins half a label's width from the left. With labels 100 wide, 250 gives 2,
  // the full hour of the third label, and 300 gives 2.5, half an hour later.
  const hours = left / width - 0.5;
  const [label] = labels[Math.floor(hours)].children as string[];
  // Whatever is not a full hour reads as half past, so this only suits places on a full or half
  // hour.
  return `${label.replace(':00', '').padStart(2, '0')}:${hours % 1 ? '30' : '00'}`;
}

// The last column is the hour at which the 10:00 session starts on the device. On 28 March that is
// 09:00 UTC, hence 18 in Tokyo and 05 in New York; on 30 March it is 08:00 UTC, hence 17 and 04.
describe.each([
  ['2026-03-28', 'Sat 28', 'Asia/Tokyo', '18'],
  ['2026-03-30', 'Mon 30', 'Asia/Tokyo', '17'],
  ['2026-03-28', 'Sat 28', 'America/New_York', '05'],
  ['2026-03-30', 'Mon 30', 'America/New_York', '04'],
] as const)('on %s, %s, on a device in %s', (day, tab, zone, localHour) => {
  beforeEach(() => {
    // Halfway through the session by Amsterdam's clock.
    const now = new Date(`${day}T10:30:00${DAYS[day]}`);
    // Only the date is faked: the `findBy` queries and the screen go on with real timers.
    jest.useFakeTimers({ now, doNotFake: REAL_TIMERS });
    realEnvironment.TZ = zone;
  });
  afterEach(() => jest.useRealTimers());

  it.each([
    ['wall times', 'the event’s', { storesInstants: false, isLocal: false }],
    ['wall times', 'the device’s', { storesInstants: false, isLocal: true }],
    ['instants', 'the event’s', { storesInstants: true, isLocal: false }],
    ['instants', 'the device’s', { storesInstants: true, isLocal: true }],
  ])('day, rows and grid of an event with %s follow %s clock', async (_, __, options) => {
    const hour = options.isLocal ? localHour : '10';
    const store = await openEvent(options);
    await show(store, 'list');
    expect(screen.getByRole('tab', { selected: true })).toHaveAccessibleName(tab);
    expect(screen.getByText(`${hour}:00`)).toBeOnTheScreen();
    expect(screen.getByText('NOW')).toBeOnTheScreen();

    // The second `show` has to mount the screen afresh to take up the other layout; the store
    // stays the same.
    await screen.unmount();
    await show(store, 'horizontalTimetable');
    const box = styleOf(screen.getByRole('button', { name: /Talk of/ }));
    // The box is expected 2 points to the right of its hour; without subtracting them, `timeAt`
    // would read half past.
    expect(timeAt(box.left - 2)).toBe(`${hour}:00`);
    expect(timeAt(styleOf(screen.getByTestId('now')).left)).toBe(`${hour}:30`);

    // Today stays today by the other clock.
    const { isLocal } = options;
    // Half past ten in Amsterdam falls on the same date in Tokyo and in New York.
    const other = storeTimezoneSettings({ eventId: EVENT, useLocalTimezone: !isLocal });
    await act(() => void store.dispatch(other));
    expect(screen.getByTestId('now')).toBeOnTheScreen();

    // The mark of the present time belongs to today's grid alone.
    const otherDay = tab === 'Sat 28' ? 'Mon 30' : 'Sat 28';
    await userEvent.press(screen.getByRole('tab', { name: otherDay }));
    expect(screen.queryByTestId('now')).toBeNull();
  });
});

describe('while the programme stays open', () => {
  const chosen = () => screen.getByRole('tab', { selected: true });
  const openAt = async (now: string, options: Options) => {
    // Unlike above, timeouts are faked too, so that `waitUntil` can make the screen's own timers
    // run.
    const doNotFake: FakeableAPI[] = ['setImmediate', 'nextTick', 'queueMicrotask'];
    jest.useFakeTimers({ now: new Date(now), doNotFake });
    const store = await openEvent(options);
    await show(store, 'list');
    return store;
  };
  // Setting the date fires no timer. The minute that follows runs those due within it, so the
  // clock ends one minute after `now`.
  const waitUntil = async (now: string) => {
    jest.setSystemTime(new Date(now));
    await act(() => jest.advanceTimersByTimeAsync(60_000));
  };
  const searchFor = async (text: string) => {
    // The filter button is found in the params of the current route, so the programme itself must
    // be in front when this is called.
    const { headerRightIcons } = navigationRef.getCurrentRoute()!.params as HeaderParams;
    const openFilters = headerRightIcons![0].props!.onPress as () => void;
    await act(openFilters);
    await fireEvent.changeText(await screen.findByPlaceholderText('Search'), text);
    await fireEvent.press(screen.getByText('Show results'));
  };
  const wallTimes = { storesInstants: false, isLocal: false };
  afterEach(() => jest.useRealTimers());

  test('who comes back two days later finds that day, filtered as before', async () => {
    await openAt('2026-03-28T10:30:00Z', wallTimes);
    expect(chosen()).toHaveAccessibleName('Sat 28');
    await searchFor('talk');
    // 10:00 in Amsterdam two days later; the keyword has to survive the change of day.
    await waitUntil('2026-03-30T08:00:00Z');
    expect(await screen.findByText(/Talk of 2026-03-30/)).toBeOnTheScreen();
    expect(chosen()).toHaveAccessibleName('Mon 30');
    expect(screen.getByText('Keyword: talk')).toBeOnTheScreen();
  });

  test.each(['list', 'horizontalTimetable'])(
    'a day without parts shows its sessions to who searches, as %s',
    async (layout) => {
      const store = await openEvent({ ...wallTimes, hasNoParts: true });
      await show(store, layout, { skipTimeframes: true });
      await searchFor('talk');
      expect(await screen.findByText('Keyword: talk')).toBeOnTheScreen();
      expect(await screen.findByText(/Talk of/)).toBeOnTheScreen();
    },
  );

  test('who is reading while a day begins reads on, and finds it after half an hour', async () => {
    await openAt('2026-03-28T10:30:00Z', wallTimes);
    jest.setSystemTime(new Date('2026-03-30T00:00:00Z'));
    // The new day has begun in Amsterdam, but no timer has run yet. The touch rises to the handler
    // of the collapsing top, which reports that the programme is in use.
    await fireEvent(screen.getByText(/Talk of/), 'touchStart');
    await waitUntil('2026-03-30T00:01:00Z');
    expect(chosen()).toHaveAccessibleName('Sat 28');
    // More than 30 minutes after the touch, so the reader no longer holds the day back.
    await waitUntil('2026-03-30T00:31:00Z');
    expect(await screen.findByText(/Talk of 2026-03-30/)).toBeOnTheScreen();
  });

  test('who looks at another day when one ends stays there', async () => {
    // 23:59 in Amsterdam, the last minute of the 28th.
    await openAt('2026-03-28T22:59:00Z', wallTimes);
    await fireEvent.press(screen.getByRole('tab', { name: 'Mon 30' }));
    await waitUntil('2026-03-30T08:00:00Z');
    await waitUntil('2026-03-31T08:00:00Z');
    expect(chosen()).toHaveAccessibleName('Mon 30');
  });

  test('another clock, by which it is another day, changes no day', async () => {
    realEnvironment.TZ = 'America/New_York';
    // 01:30 on the 30th in Amsterdam, but still 19:30 on the 29th in New York.
    const store = await openAt('2026-03-29T23:30:00Z', { storesInstants: true, isLocal: false });
    expect(chosen()).toHaveAccessibleName('Mon 30');
    const other = storeTimezoneSettings({ eventId: EVENT, useLocalTimezone: true });
    await act(() => void store.dispatch(other));
    await waitUntil('2026-03-29T23:40:00Z');
    expect(chosen()).toHaveAccessibleName('Mon 30');
  });

  test('another clock cuts the day anew, at once', async () => {
    realEnvironment.TZ = 'Pacific/Auckland';
    // The talk at 10:00 in Amsterdam starts at 09:00 UTC, which is 22:00 on the same date in
    // Auckland. It therefore moves from the morning to the evening without changing its day.
    const store = await openAt('2026-03-20T08:30:00Z', { storesInstants: true, isLocal: false });
    expect(screen.getByText('Morning')).toBeOnTheScreen();
    const other = storeTimezoneSettings({ eventId: EVENT, useLocalTimezone: true });
    await act(() => void store.dispatch(other));
    expect(await screen.findByText('Evening')).toBeOnTheScreen();
    expect(screen.getByText('22:00')).toBeOnTheScreen();
    expect(screen.queryByText('Morning')).toBeNull();
  });
});

test('a part of the day whose start is no time begins at its usual one', async () => {
  const store = await openEvent({ storesInstants: true, isLocal: false });
  // The name is taken over although `8h` cannot be used, and the session at 10:00 must still fall
  // into this part.
  await show(store, 'list', { timeframes: { morning: { name: 'Before lunch', start: '8h' } } });
  expect(screen.getByText('Before lunch')).toBeOnTheScreen();
});
