/*
 * Renders rows through `ListItem` inside a real store and checks what a user would see: times in
 * the right zone, the mark of a running session, places, bookmarks, pictures and presses. The
 * first group moves the device to New York and sets the event in Kolkata, so that a mix-up of
 * zones changes the text. The second fills an event database once, and its tests share it. Tests
 * that render twice unmount in between, so that the first row cannot satisfy the second check.
 */
import { act, fireEvent, render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { Profiler, type ReactElement } from 'react';
import { Provider } from 'react-redux';
import { runInThisContext } from 'node:vm';
import { serveFeatureCalls } from '../../app/testing/serveFeatureCalls';
import { storeTimezoneSettings } from '../../app/uiState';
import { DatabaseManager } from '../../content/DatabaseManager';
import { setEventInfo, updateFinished } from '../../content/eventConfigurationState';
import type { EventDatabase, Timeslot } from '../../content/schemas';
import { flipFavoriteFlag } from '../../personal/flipFlag';
import { DialogHost } from '../prompts/DialogHost';
import { createTestStore } from '../../root/testing/createTestStore';
import { ThemeProvider } from '../theme/ThemeProvider';
import type { ContentItem } from './contentItem';
import { ListItem } from './ListItem';

const EVENT = 'rows-event';

/** Jest gives tests a copy of the environment; the engine follows the real one. */
const realEnvironment = runInThisContext('process.env') as NodeJS.ProcessEnv;
/**
 * Kept so that the zone can be put back after the tests that change it.
 */
const ownZone = realEnvironment.TZ;

type Settings = { studio?: boolean; deviceTime?: boolean; timezone?: string; locale?: string };

function openEvent({ studio = false, deviceTime = false, timezone, locale }: Settings = {}) {
  const store = createTestStore();
  store.dispatch(setEventInfo({ id: EVENT, hasStudioReleases: studio }));
  // The offset is in minutes and has to do when no zone is named: 20:00 UTC plus 330 minutes is
  // 01:30 on the next day.
  const settings = { timezone, offsetTimezone: 330 };
  const strings = { datetime: { default: { timeFormat: 'HH:mm', locale } } };
  const config = { settings, strings, tabBarNav: [] };
  store.dispatch(updateFinished({ config, eventId: EVENT, currentRelease: 1 }));
  store.dispatch(storeTimezoneSettings({ eventId: EVENT, useLocalTimezone: deviceTime }));
  return store;
}

/**
 * Each call opens a new store, so no setting carries over from an earlier rendering.
 */
const show = (content: ReactElement, settings?: Settings) =>
  render(
    <Provider store={openEvent(settings)}>
      <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>{content}</ThemeProvider>
      <DialogHost />
    </Provider>,
  );

/**
 * The `Z` counts only with `studio`. Without it, 20:00 is what a clock at the event shows.
 */
const session: ContentItem = {
  id: 'tides',
  kind: 'Timeslot',
  name: 'Tides',
  start: '2027-03-04T20:00:00.000Z',
  end: '2027-03-04T21:30:00.000Z',
};
/**
 * Its times are true ones even without `studio`, unlike those of the session it copies.
 */
const appointment = { ...session, kind: 'Appointment', title: 'Ada' };

// Here and not at the end of a test, so that a failing test does not leave the clock faked.
afterEach(() => jest.useRealTimers());

describe('on a device in New York, at an event in Kolkata', () => {
  beforeAll(() => {
    realEnvironment.TZ = 'America/New_York';
  });
  afterAll(() => {
    // Assigning undefined to an environment variable would store the text "undefined", so an unset
    // zone has to be deleted.
    if (ownZone) realEnvironment.TZ = ownZone;
    else delete realEnvironment.TZ;
  });

  describe.each(['Asia/Kolkata', undefined])('whose zone is called %s', (timezone) => {
    // 20:00 on a wall in Kolkata is 14:30 UTC, which is 09:30 in New York. A true 20:00 UTC is
    // 01:30 the next day in Kolkata and 15:00 in New York.
    it.each([
      ['a session with a wall time', session, false, ['4 Mar', '20:00'], ['4 Mar', '09:30']],
      ['a session with a true time', session, true, ['5 Mar', '01:30'], ['4 Mar', '15:00']],
      ['an appointment', appointment, false, ['5 Mar', '01:30'], ['4 Mar', '15:00']],
    ])('shows when %s starts', async (_, item, studio, atEvent, onDevice) => {
      const { unmount } = await show(<ListItem item={item} />, { studio, timezone });
      for (const text of atEvent) expect(screen.getByText(text)).toBeOnTheScreen();
      await unmount();
      await show(<ListItem item={item} />, { studio, timezone, deviceTime: true });
      for (const text of onDevice) expect(screen.getByText(text)).toBeOnTheScreen();
    });
  });

  it.each([
    // At 20:00 in Kolkata it is 14:30 in London.
    ['a session with a wall time', session, false, '2027-03-04T14:30:00Z', '2027-03-04T16:00:00Z'],
    ['a session with a true time', session, true, '2027-03-04T20:00:00Z', '2027-03-04T21:30:00Z'],
    ['an appointment', appointment, false, '2027-03-04T20:00:00Z', '2027-03-04T21:30:00Z'],
  ])('marks %s from its first second to its last', async (_, item, studio, first, last) => {
    const isMarkedAt = async (time: number) => {
      // The two named functions stay real, so work queued through them runs without the clock
      // being moved.
      jest.useFakeTimers({ now: time, doNotFake: ['setImmediate', 'queueMicrotask'] });
      const { unmount } = await show(<ListItem item={item} />, { studio });
      const isMarked = screen.queryByText('NOW') !== null;
      await unmount();
      return isMarked;
    };
    const [start, end] = [Date.parse(first), Date.parse(last)];
    // The start belongs to the session and the end does not: the mark is there at the start and
    // one second before the end, but gone at the end itself.
    expect(await isMarkedAt(start - 1000)).toBe(false);
    expect(await isMarkedAt(start)).toBe(true);
    expect(await isMarkedAt(end - 1000)).toBe(true);
    expect(await isMarkedAt(end)).toBe(false);
  });

  it('takes the mark away as the session ends', async () => {
    // Half a minute before the true end at 21:30 UTC, so advancing by 30 seconds lands exactly on
    // it. No new props are passed: the row has to notice by itself.
    const now = Date.parse('2027-03-04T21:29:30Z');
    jest.useFakeTimers({ now, doNotFake: ['setImmediate', 'queueMicrotask'] });
    await show(<ListItem item={session} />, { studio: true });
    expect(screen.getByText('NOW')).toBeOnTheScreen();
    await act(() => jest.advanceTimersByTimeAsync(30_000));
    expect(screen.queryByText('NOW')).toBeNull();
  });
});

describe('with an installed event', () => {
  let database: EventDatabase;
  const sessions = () => database.objects('Timeslot', undefined, undefined, ['id']);

  beforeAll(async () => {
    createTestStore();
    await DatabaseManager.setEventId(EVENT);
    database = await DatabaseManager.getInstance();
    database.write(() => {
      // The slice gives session 1 one room and session 2 both, while `place` is the same for each.
      // A difference in the text therefore comes from `locations`.
      for (const id of ['1', '2']) {
        database.create('Place', { id: `room ${id}`, event: EVENT, name: `Room ${id}` });
        database.create('Timeslot', {
          id,
          event: EVENT,
          kind: 'Timeslot',
          name: `Session ${id}`,
          start: session.start!,
          end: session.end!,
          locations: [{ _id: 'room 1' }, { _id: 'room 2' }].slice(0, Number(id)),
          place: { id: 'room 1' },
        });
      }
    });
  });

  // Both sessions last from 20:00 to 21:30; only the way of writing 90 minutes depends on the
  // locale.
  it.each([
    ['en-GB', '1:30h - Room 1', '1:30h - Room 1, Room 2'],
    ['fr', '1h30 - Room 1', '1h30 - Room 1, Room 2'],
    ['nl', '1:30u - Room 1', '1:30u - Room 1, Room 2'],
  ])('tells in %s how long and where', async (locale, first, second) => {
    await show(
      sessions().map((item) => <ListItem key={item.id} item={item} locationVisible />) as never,
      { locale },
    );
    expect(screen.getByText(first)).toBeOnTheScreen();
    expect(screen.getByText(second)).toBeOnTheScreen();
  });

  it('fills a bookmark in every list, and draws no other row again', async () => {
    // The press reaches the real flag in the database, so the rows must learn of the change from
    // there.
    serveFeatureCalls({
      toggleFavoriteItem: async ({ item }) => (await flipFavoriteFlag(item))?.newFlag,
    });
    const drawn: string[] = [];
    const list = (name: string, items: Timeslot[]) =>
      items.map((item) => (
        <Profiler key={item.id} id={`${name} ${item.id}`} onRender={(id) => drawn.push(id)}>
          <ListItem item={item} />
        </Profiler>
      ));
    await show(
      <>
        {list('programme', sessions())}
        {list('favourites', sessions())}
      </>,
    );
    // Forgets the first drawing, so that only what the press causes is left.
    drawn.length = 0;
    await userEvent.press(screen.getAllByLabelText('Save')[0]);
    // Waits for both lists, though only the first row of the programme was pressed.
    await waitFor(() => expect(screen.getAllByLabelText('Saved')).toHaveLength(2));
    // A set, since a row may be drawn more than once; what counts is that neither row of session 2
    // appears.
    expect(new Set(drawn)).toEqual(new Set(['programme 1', 'favourites 1']));
  });

  it('draws no logo that the organiser hides, nor its placeholder', async () => {
    const company: ContentItem = { id: 'c', kind: 'Institution', name: 'Harbour' };
    const { unmount } = await show(<ListItem item={company} />);
    // The placeholder's icon adds to the button's text, so the name alone matches only when the
    // icon is gone.
    expect(screen.getByRole('button')).not.toHaveTextContent(/^Harbour$/);
    await unmount();
    await show(<ListItem item={{ ...company, params: { hideLogoFromList: true } }} />);
    expect(screen.getByRole('button')).toHaveTextContent(/^Harbour$/);
  });

  it('has an icon in place of a logo that the organiser has removed', async () => {
    const company: ContentItem = { id: 'c', kind: 'Institution', name: 'Harbour' };
    const { unmount } = await show(<ListItem item={company} />);
    const withoutLogo = JSON.stringify(screen.toJSON());
    await unmount();
    // No image has this id, so the lookup finds nothing. The tree must end up the same as for a
    // company that never had a logo.
    await show(<ListItem item={{ ...company, image: 'removed' }} />);
    await waitFor(() => expect(JSON.stringify(screen.toJSON())).toBe(withoutLogo));
  });

  it("shows a person's photo at once, not an icon before it", async () => {
    const imageUrl = 'https://example.org/ada.jpg';
    // Stored before the row is drawn, so that its address can be read during the first rendering.
    database.write(() => database.create('Image', { id: 'portrait', event: EVENT, imageUrl }));
    const ada: ContentItem = { id: 'ada', kind: 'Person', name: 'Ada', image: 'portrait' };
    const drawn: string[] = [];
    await show(
      <Profiler id="row" onRender={(_, phase) => drawn.push(phase)}>
        <ListItem item={ada} />
      </Profiler>,
    );
    expect(JSON.stringify(screen.toJSON())).toContain(imageUrl);
    // A second entry would mean that the row was first drawn without the photo and then updated.
    expect(drawn).toEqual(['mount']);
  });

  it('is one button when the list says what a press does', async () => {
    const pressed: ContentItem[] = [];
    const [item] = sessions();
    await show(<ListItem item={item} onPress={(one) => pressed.push(one)} />);
    await userEvent.press(screen.getByLabelText('Session 1'));
    expect(pressed).toEqual([item]);
    // The save button would be a button within a button, so it must be absent here.
    expect(screen.queryByRole('button', { name: /save/i })).toBeNull();
  });
});

test('who has no photo, or one that does not come, has an icon in its place', async () => {
  const ada: ContentItem = { id: 'ada', kind: 'Person', name: 'Ada' };
  await show(<ListItem item={ada} />);
  const withoutPhoto = JSON.stringify(screen.toJSON());
  await screen.unmount();
  await show(<ListItem item={{ ...ada, imageUrl: 'https://example.org/ada.jpg' }} />);
  // Makes sure that a photo was drawn at first; otherwise the last comparison would hold without
  // any error.
  expect(JSON.stringify(screen.toJSON())).not.toBe(withoutPhoto);
  // The first element with a `source` is the photo. Its error is fired by hand, so the test does
  // not depend on the network.
  const photo = screen.container.queryAll(({ props }) => !!props.source)[0]!;
  await fireEvent(photo, 'error', { nativeEvent: { error: 'offline' } });
  expect(JSON.stringify(screen.toJSON())).toBe(withoutPhoto);
});
