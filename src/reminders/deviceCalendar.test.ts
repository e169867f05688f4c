/*
 * Saves and removes calendar items, then checks what stands in the `entries` map of the mocked
 * expo-calendar. The zone comes by way of the store: `openEvent` has to dispatch the settings
 * before an item is saved, since each save reads the clock from the state. The last test needs
 * neither store nor mock and checks the text of a calendar file directly.
 */
import * as ExpoCalendar from 'expo-calendar';

import { store } from '../app/store';
import {
  setEventInfo,
  updateFinished,
  type EventSettings,
} from '../content/eventConfigurationState';
import { dialogQueue } from '../platform/dialogs/dialogQueue';
import { toCalendarFile } from '../platform/services/calendarFile';
import { createTestStore } from '../root/testing/createTestStore';
import { removeItemFromCalendar, saveItemToCalendar } from './deviceCalendar';

type Entry = { title: string; startDate: Date; endDate: Date; notes: string };
const { entries, setAccess } = ExpoCalendar as unknown as {
  entries: Map<string, Entry>;
  setAccess(status: string): void;
};

function openEvent(settings: EventSettings, hasStudioReleases = false) {
  store.dispatch(setEventInfo({ id: 'event', name: 'Dunes', hasStudioReleases }));
  const config = { settings, tabBarNav: [] };
  store.dispatch(updateFinished({ config, eventId: 'event', currentRelease: 1 }));
}

const item = {
  id: 's1',
  event: 'event',
  name: 'Tides',
  info: '<p>Bring <b>boots</b></p>',
  start: '2027-07-01T10:00:00.000Z',
  end: '2027-07-01T11:30:00.000Z',
};

// The day lies four months before `item`, so its start counts as ahead. The map belongs to the
// mock and outlives a new store, hence the clearing.
beforeEach(() => {
  jest.useFakeTimers({ now: Date.parse('2027-03-01T08:00:00.000Z') });
  createTestStore();
  entries.clear();
  setAccess('granted');
});
afterEach(() => jest.useRealTimers());

// Session times are stored as the event's wall clock: 10:00 in Paris in July is 08:00 UTC, and
// with no zone London's summer time makes it 09:00. An offset is in minutes, so 180 takes off
// three hours. With `hasStudioReleases`, or for a meeting, the stored time is the instant itself.
test.each([
  // Their clocks change between now and then.
  ['Timeslot', { timezone: 'Europe/Paris' }, false, '08:00'],
  ['Timeslot', {}, false, '09:00'],
  ['Timeslot', { offsetTimezone: 180 }, false, '07:00'],
  ['Timeslot', { timezone: 'Europe/Paris' }, true, '10:00'],
  ['Appointment', { timezone: 'Europe/Paris' }, false, '10:00'],
])('a %s at 10:00 in %j, instants %s, begins at %s UTC', async (kind, zone, isStudio, begins) => {
  openEvent(zone, isStudio);
  const id = await saveItemToCalendar({ ...item, kind });
  const { startDate, endDate, ...entry } = entries.get(id!)!;
  expect(startDate.toISOString().slice(11, 16)).toBe(begins);
  expect(endDate.getTime() - startDate.getTime()).toBe(90 * 60_000);
  expect(entry.title).toBe('Tides');
});

test('what a member has typed keeps its lines', async () => {
  openEvent({});
  // Stripping HTML could join these lines or take `<3` for a tag, so a meeting's description goes
  // into the notes as typed.
  const description = 'Bring:\n- boots\n- <3';
  const id = await saveItemToCalendar({ ...item, kind: 'Appointment', description });
  expect(entries.get(id!)!.notes).toContain(description);
});

test('an entry is rewritten and removed, and written anew when the user has deleted it', async () => {
  openEvent({});
  const calendarEventId = await saveItemToCalendar(item);
  expect(entries.get(calendarEventId!)!.notes).toMatch(/^Bring boots/);
  const saved = { ...item, name: 'High tides', calendarEventId };
  expect(await saveItemToCalendar(saved)).toBe(calendarEventId);
  expect([...entries.values()].map(({ title }) => title)).toEqual(['High tides']);
  await removeItemFromCalendar(saved);
  expect(entries.size).toBe(0);
  // `saved` still carries the removed entry's id; as there is nothing to change under it, the save
  // adds a new entry.
  await saveItemToCalendar(saved);
  expect(entries.size).toBe(1);
});

test('the user is told why there is no entry', async () => {
  openEvent({ timezone: 'America/New_York' });
  setAccess('denied');
  await expect(saveItemToCalendar(item)).rejects.toThrow("check your calendar's permissions");
  setAccess('granted');
  // In New York it is 03:00 only.
  expect(await saveItemToCalendar({ ...item, start: '2027-03-01T03:30:00.000Z' })).not.toBeNull();
  // That is 07:30 UTC, half an hour ago, while 03:30 is 08:30 UTC and still ahead.
  expect(await saveItemToCalendar({ ...item, start: '2027-03-01T02:30:00.000Z' })).toBeNull();
  expect(dialogQueue.first()).toMatchObject({ title: 'Calendar' });
});

test('a calendar file holds any text, in lines that every calendar reads', () => {
  const [startDate, endDate] = [item.start, item.end].map((time) => new Date(time));
  const entry = {
    itemId: 's1',
    title: 'Salt; sand, silt',
    notes: 'Änderung 🌊 '.repeat(20) + '\nEND:VEVENT',
  };
  const file = toCalendarFile({ ...entry, startDate, endDate }, 's1@app', startDate);
  const lines = file.split('\r\n');
  // The limit counts bytes, not characters: `Ä` takes two and the wave four.
  expect(Math.max(...lines.map((line) => Buffer.byteLength(line)))).toBeLessThanOrEqual(75);
  expect(lines).toContain('DTSTART:20270701T100000Z');
  expect(lines).toContain('SUMMARY:Salt\\; sand\\, silt');
  // The line break in the notes is escaped, so their END:VEVENT cannot close the event early.
  expect(lines.filter((line) => line === 'END:VEVENT')).toHaveLength(1);
  // A line break followed by a space only folds a long line; without these the notes are whole
  // again.
  expect(file.replaceAll('\r\n ', '')).toContain(`${entry.notes.replace('\n', '\\n')}\r\n`);
});
