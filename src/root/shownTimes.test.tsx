/*
 * Checks that a talk and a meeting show the right time in lists, notes, headers, chat, shared
 * text, calendar entries and reminders, on devices in four time zones. `openEvent` fills database
 * and store for one way of storing times and one choice of zone, `draw` puts a view on the screen,
 * and `shown` works out the expected texts with `Intl`, apart from the app's own date code. One
 * test draws the views in turn, and `screen` speaks of the latest. At its end another event is
 * opened, whose settings must not change the result.
 */
import '@shopify/flash-list/jestSetup';

import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { cleanup, render, screen } from '@testing-library/react-native';
import * as ExpoCalendar from 'expo-calendar';
import { runInThisContext } from 'node:vm';
import type { ReactElement } from 'react';
import { Provider } from 'react-redux';

import { store as openStore, type AppStore } from '../app/store';
import { storeTimezoneSettings } from '../app/uiState';
import { AppointmentCard } from '../chat/messages/AppointmentCard';
import { GeneralList } from '../components/lists/GeneralList';
import { ThemeProvider } from '../components/theme/ThemeProvider';
import { DatabaseManager } from '../content/DatabaseManager';
import { INSTALL_EVENT, setEventInfo, updateFinished } from '../content/eventConfigurationState';
import type { Page } from '../content/schemas';
import { VirtualHeader } from '../details/headers/VirtualHeader';
import { NotificationModal } from '../news/banner/NotificationModal';
import { HappeningNowNext } from '../pages/happening/HappeningNowNext';
import { MyNotesContainer } from '../personal/lists/MyNotesContainer';
import { MyProgrammeContainer } from '../personal/lists/MyProgrammeContainer';
import { loadMyProgrammeScreenData } from '../personal/personalLists';
import { getMyProgrammeSharingMessage } from '../personal/sharing/sharingMessages';
import { toSharedText } from '../personal/sharing/sharedText';
import { DailyProgram } from '../programme/DailyProgram';
import { saveItemToCalendar } from '../reminders/deviceCalendar';
import { getWaiting } from '../platform/services/waitingReminders';
import { addReminder, removeAllReminders } from '../reminders/reminderActions';
import { SOCIETY_DATA_LOAD } from '../society/societyState';
import { createTestStore } from './testing/createTestStore';

const EVENT = 'shown-times';
const EVENT_ZONE = 'Europe/Amsterdam';
const SETTINGS = { timezone: EVENT_ZONE };
const Stack = createNativeStackNavigator();

/** Jest gives tests a copy of the environment; the engine follows the real one. */
const environment = runInThisContext('process.env') as NodeJS.ProcessEnv;
const { TZ } = environment;
afterAll(() => {
  // Assigning undefined would leave the text 'undefined' in the environment, so a zone that wasn't
  // set is deleted.
  if (TZ) environment.TZ = TZ;
  else delete environment.TZ;
});

/** The day before. In the night to come the event's clocks change. */
const NOW = new Date('2026-03-28T12:00:00Z');
/**
 * 14:00 in Amsterdam, where summer time has begun by then, 08:00 in New York, 21:00 in Tokyo and
 * 01:00 on Monday the 30th in Auckland.
 */
const TALK = new Date('2026-03-29T12:00:00Z');
/** An event with wall times stores the same text for it as for the talk, two hours before. */
const MEETING = new Date('2026-03-29T14:00:00Z');

const { entries } = ExpoCalendar as unknown as { entries: Map<string, { startDate: Date }> };
const tenMinutesBefore = (date: Date) => new Date(date.getTime() - 600_000);
const anHourAfter = (date: Date) => new Date(date.getTime() + 3_600_000);
/**
 * Gives the parts by name: for the talk in Auckland weekday 'Mon', day '30', month 'Mar', hour
 * '01', minute '00'. With `h23` midnight is '00', never '24'.
 */
const partsIn = (timeZone: string, date: Date) =>
  Object.fromEntries(
    new Intl.DateTimeFormat('en-GB', {
      ...{ timeZone, hourCycle: 'h23', weekday: 'short', day: 'numeric', month: 'short' },
      ...{ hour: '2-digit', minute: '2-digit' },
    } as Intl.DateTimeFormatOptions)
      .formatToParts(date)
      .map(({ type, value }) => [type, value]),
  );

/**
 * `storesInstants` tells how the talk's times are written down, `isLocal` whose zone they are
 * shown in. Neither may change the moment itself.
 */
type Options = { storesInstants: boolean; isLocal: boolean };

async function openEvent({ storesInstants, isLocal }: Options) {
  // An instant is kept as it is: 12:00Z for the talk. As a wall time its 14:00 in Amsterdam is
  // written with a Z that doesn't mean UTC. The date can be fixed, as the talk starts and ends on
  // the 29th there.
  const stored = (date: Date) => {
    const { hour, minute } = partsIn(EVENT_ZONE, date);
    return storesInstants ? date.toISOString() : `2026-03-29T${hour}:${minute}:00.000Z`;
  };
  const talk = {
    ...{
      id: 'talk',
      kind: 'Timeslot',
      event: EVENT,
      name: 'Tides',
      type: 'talk',
      isFavorite: true,
    },
    ...{ start: stored(TALK), end: stored(anHourAfter(TALK)) },
  };
  // Appointments are stored as real instants with either kind of event, so this one must not be
  // shifted along with the talk.
  const meeting = {
    ...{ id: 'meeting', kind: 'Appointment', event: EVENT, title: 'Tea' },
    ...{ start: MEETING.toISOString(), end: anHourAfter(MEETING).toISOString() },
  };
  await DatabaseManager.setEventId(EVENT);
  const database = await DatabaseManager.getInstance();
  const day = { kind: 'Timeslot', event: EVENT, name: 'Sunday', start: '2026-03-29T00:00:00.000Z' };
  database.write(() => {
    // All cases share one event id, so what the last one wrote has to go first.
    database.removeAll();
    database.create('Type', { id: 'talk', event: EVENT, plural: 'Talks', singular: 'Talk' });
    // With instants the talk names its schedule directly. With wall times it hangs below a part,
    // and that below a day of type 'days'. The filter for 'days' further down has to find it both
    // ways.
    if (storesInstants) database.create('Timeslot', { ...talk, schedule: 'days' });
    else {
      database.create('Timeslot', { ...day, id: 'day', type: 'days', end: day.start });
      database.create('Timeslot', { ...day, id: 'part', parent: 'day', end: day.start });
      database.create('Timeslot', { ...talk, parent: 'part' });
    }
    database.create('Appointment', meeting);
    // The zone goes into the database as well as into the store. The store gets another event's
    // settings at the end of the test, while this entry stays.
    const value = JSON.stringify({ [EVENT]: { argument: { all: SETTINGS } } });
    database.create('Configuration', { id: 'zone', name: 'zone', event: EVENT, value });
    const note = { objectId: 'talk', contentKind: 'Timeslot', type: 'talk', title: 'Tides' };
    // The note takes its date in the talk's stored form, so it has to be read by the same rule as
    // the talk.
    database.create('Notes', { ...note, event: EVENT, content: 'Boots', date: talk.start });
  });
  const store = createTestStore();
  // The flag goes with the way the times are stored. It is set here for the event in the society's
  // list and again below for the open event, and the two have to agree.
  const tile = { id: EVENT, hasStudioReleases: storesInstants, timezoneSelection: 'choice' };
  const { settings } = store.getState().society;
  store.dispatch(SOCIETY_DATA_LOAD.SUCCESS({ events: [tile], settings }));
  store.dispatch(INSTALL_EVENT.SUCCESS({ eventId: EVENT }));
  store.dispatch(setEventInfo({ id: EVENT, hasStudioReleases: storesInstants }));
  const config = { settings: SETTINGS, tabBarNav: [] };
  store.dispatch(updateFinished({ config, eventId: EVENT, currentRelease: 1 }));
  store.dispatch(storeTimezoneSettings({ eventId: EVENT, useLocalTimezone: isLocal }));
  return { store, talk, meeting };
}

/**
 * The views need store, theme and navigation around them. `params` become the route's own, which
 * is how the notification gets its message.
 */
const draw = (store: AppStore, element: ReactElement, params?: object) =>
  render(
    <Provider store={store}>
      <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>
        <NavigationContainer>
          <Stack.Navigator>
            <Stack.Screen name="Screen" initialParams={params}>
              {() => element}
            </Stack.Screen>
          </Stack.Navigator>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );

const page = (params: object) => ({ params }) as unknown as Page;

// The event's own zone, one behind it and two ahead. Only in Auckland does the talk fall on
// another day than in Amsterdam, which is where headings and rows can part.
describe.each([EVENT_ZONE, 'America/New_York', 'Asia/Tokyo', 'Pacific/Auckland'])(
  'on a device in %s',
  (zone) => {
    beforeEach(() => {
      environment.TZ = zone;
      // A faked `setTimeout` would fire only when the test moves the clock, and nothing here does.
      // So these run on while the date stands at `NOW`.
      const doNotFake: FakeableAPI[] = ['setImmediate', 'nextTick', 'queueMicrotask', 'setTimeout'];
      jest.useFakeTimers({ now: NOW, doNotFake });
    });
    afterEach(async () => {
      // The next case compares the whole list of rings, so none may be left over from this one.
      openStore.dispatch(removeAllReminders());
      await getWaiting();
      jest.useRealTimers();
    });

    test.each([
      ['wall times', 'the event’s', { storesInstants: false, isLocal: false }],
      ['wall times', 'the device’s', { storesInstants: false, isLocal: true }],
      ['instants', 'the event’s', { storesInstants: true, isLocal: false }],
      ['instants', 'the device’s', { storesInstants: true, isLocal: true }],
    ])('an event with %s shows %s time everywhere', async (_, __, options) => {
      const { store, talk, meeting } = await openEvent(options);
      // For the talk in the event's zone: tab 'Sun 29', date '29 Mar', time '14:00'.
      const shown = (date: Date) => {
        const parts = partsIn(options.isLocal ? zone : EVENT_ZONE, date);
        const { weekday, day, month, hour, minute } = parts;
        return { tab: `${weekday} ${day}`, date: `${day} ${month}`, time: `${hour}:${minute}` };
      };
      const { tab, date, time } = shown(TALK);
      const times = `${time} - ${shown(anHourAfter(TALK)).time}`;
      /** The days of a programme with wall times stay the event's. */
      const heading = options.storesInstants ? tab : 'Sun 29';

      /** Its day stands above a row, or beside its time. */
      const expectRow = async (start: Date, name: string, above?: string) => {
        const { tab: ownTab, date: ownDate, time: ownTime } = shown(start);
        const row = await screen.findByRole('button', { name: new RegExp(name) });
        // Under a heading of its own day a row begins '01:00 Tides'. Under another day's, or with
        // none given, it has to say '30 Mar 01:00 Tides'.
        const when = above === ownTab ? ownTime : `${ownDate} ${ownTime}`;
        expect(row).toHaveAccessibleName(new RegExp(`^${when} ${name}`));
      };
      const expectHeading = async () =>
        expect(await screen.findByRole('tab', { selected: true })).toHaveAccessibleName(heading);

      const programme = { filter: { typeId: 'days' }, groupedByTimeframe: 'yes' };
      await draw(store, <DailyProgram pageData={page({ ...programme, mobileLayout: 'list' })} />);
      await expectRow(TALK, 'Tides', heading);
      await expectHeading();

      await draw(store, <DailyProgram pageData={page(programme)} />);
      // The hours at the side have no leading zero: '08:00' is expected as '8:00'.
      const hour = `${Number(time.slice(0, 2))}:00`;
      // The label below is read without waiting, so the talk has to be on the screen first.
      await screen.findByRole('button', { name: /Tides/ });
      const [label] = screen.getAllByText(/^\d+:00$/);
      expect(label).toHaveTextContent(hour);
      // True in one combination: wall times shown in Auckland's zone. The heading says 'Sun 29',
      // the talk is on 'Mon 30', and so '30 Mar' must appear as well.
      if (tab !== heading) expect(screen.getByText(date)).toBeOnTheScreen();

      await draw(store, <MyProgrammeContainer />);
      await expectRow(TALK, 'Tides', heading);
      await expectRow(MEETING, 'Tea', heading);
      await expectHeading();

      await draw(store, <GeneralList items={[talk]} groupBy="day" opensGroups />);
      await expectRow(TALK, 'Tides');
      expect(screen.getByText(date.toUpperCase())).toBeOnTheScreen();

      await draw(store, <MyNotesContainer />);
      expect(await screen.findByText(time)).toBeOnTheScreen();
      expect(screen.getByText(tab)).toBeOnTheScreen();

      // The offset is 26 hours in minutes, and the talk starts 24 hours after `NOW`.
      const soon = { sections: [{ typeId: 'talk' }], offset: 26 * 60 };
      await draw(store, <HappeningNowNext data={page(soon)} />);
      // Today is never the talk's day, so the row carries its date. In Auckland `NOW` is already
      // Sunday the 29th, but the talk is on Monday.
      await expectRow(TALK, 'Tides', shown(NOW).tab);

      await draw(store, <VirtualHeader item={talk as never} dateFormat="D MMM" />);
      expect(await screen.findByText(times)).toBeOnTheScreen();
      expect(screen.getByText(date)).toBeOnTheScreen();

      // Here start and end are `Date` objects, not the text that the database holds.
      const notice = { ...meeting, start: MEETING, end: anHourAfter(MEETING) };
      await draw(store, <AppointmentCard appointment={notice as never} />);
      expect(await screen.findByText(shown(MEETING).time)).toBeOnTheScreen();
      expect(screen.getByText(shown(MEETING).tab)).toBeOnTheScreen();

      const { data } = await loadMyProgrammeScreenData();
      const html = getMyProgrammeSharingMessage({ data, dayFormat: 'ddd D' });
      // A talk on another day than its heading names the day in its line: 'Mon 30, 01:00' below
      // 'SUN 29'.
      const start = tab === heading ? time : `${tab}, ${time}`;
      expect(toSharedText(html).split('\n')).toEqual(
        expect.arrayContaining([heading.toUpperCase(), start]),
      );

      // The calendar's entries outlive a case, and the comparison below takes in all of them.
      entries.clear();
      for (const item of [talk, meeting]) {
        await saveItemToCalendar(item);
        void store.dispatch(addReminder(item));
      }
      // A calendar needs the true moment whatever is shown: the stored wall time 14:00Z has to
      // come out as 12:00Z again.
      expect([...entries.values()].map(({ startDate }) => startDate)).toEqual([TALK, MEETING]);
      const rings = [...(await getWaiting()).values()].map(({ time: ring }) => new Date(ring));
      // 11:50Z and 13:50Z, ten minutes ahead of the real starts.
      expect(rings).toEqual([TALK, MEETING].map(tenMinutesBefore));

      // While another event is open, a reminder and a chat say the same.
      await cleanup();
      // The other event has the opposite flag and a zone of its own. Read by its settings, the
      // meeting would come out as 19:30 in Kolkata, not as 16:00 in Amsterdam.
      store.dispatch(setEventInfo({ id: 'another', hasStudioReleases: !options.storesInstants }));
      const other = { settings: { timezone: 'Asia/Kolkata' }, tabBarNav: [] };
      store.dispatch(updateFinished({ config: other, eventId: 'another', currentRelease: 1 }));
      await draw(store, <AppointmentCard appointment={notice as never} />);
      expect(await screen.findByText(shown(MEETING).time)).toBeOnTheScreen();
      // The message names the event it belongs to, which is no longer the open one.
      const message = { _id: '1', subject: 'Soon', body: '', date: '', event: EVENT };
      await draw(store, <NotificationModal />, { message, timedItem: talk });
      expect(await screen.findByText(new RegExp(`^${date} 2026, ${time}$`))).toBeOnTheScreen();
    });
  },
);
