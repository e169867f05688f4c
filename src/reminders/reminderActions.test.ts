/*
 * Runs the reminder actions against a real store and event databases, with expo-notifications
 * mocked. A reminder lives in two places, as a notification in the mock's `scheduled` map and as a
 * record in the store, and the tests compare both. `openEvent` gives the open event its clock,
 * `fill` writes what an evaluation reminder needs, and `waiting` lets pending work finish before
 * it reads the map. Marks of evaluated sessions stay in storage from one test to the next, so the
 * order of the tests matters.
 */
import * as Notifications from 'expo-notifications';

import { store } from '../app/store';
import { DatabaseManager } from '../content/DatabaseManager';
import {
  setEventInfo,
  updateFinished,
  type EventSettings,
} from '../content/eventConfigurationState';
import { importText, textOf } from '../content/testing/importText';
import {
  addReminderToUpdate,
  reminderRemoved,
  REMINDERS,
  type RemindedItem,
} from '../news/centre/notificationState';
import { toggleFavoriteItem } from '../personal/favoriteActions';
import { reminders } from '../platform/services/reminders';
import { dialogQueue } from '../platform/dialogs/dialogQueue';
import { createTestStore } from '../root/testing/createTestStore';
import { addMissingReminders } from './addMissingReminders';
import { forgetEvaluated, rememberEvaluated } from './evaluated';
import {
  removeReminder,
  removeAllReminders,
  removeReminders,
  updateReminders,
  addReminder,
} from './reminderActions';

const EVENT = 'reminded-event';
const OTHER = 'other-event';
const NOW = Date.parse('2027-03-27T08:00:00.000Z');

type Scheduled = { content: { body: string }; trigger: { date: string } };
const { scheduled } = Notifications as unknown as { scheduled: Map<string, Scheduled> };

/**
 * Actions are often dispatched without being awaited. Two turns of the event loop let their
 * promises and database reads finish.
 */
const settled = () => new Promise((resolve) => setImmediate(() => setImmediate(resolve)));

/** Minutes of the day, in UTC, and texts of what the system will ring. */
async function waiting() {
  await settled();
  // The ids are left out, so lists from before and after a rescheduling can be compared. Sorting
  // makes the order of scheduling irrelevant.
  return [...scheduled.values()]
    .map(({ content, trigger }) => `${trigger.date.slice(0, 16)} ${content.body}`)
    .sort();
}

function openEvent(settings: EventSettings, hasStudioReleases = false) {
  store.dispatch(setEventInfo({ id: EVENT, name: 'Dunes', hasStudioReleases }));
  const config = { settings, tabBarNav: [] };
  store.dispatch(updateFinished({ config, eventId: EVENT, currentRelease: 1 }));
}

const session = { id: 's1', kind: 'Timeslot', name: 'Tides', event: EVENT };
const at = (start: string, end?: string): RemindedItem => ({ ...session, start, end });

beforeEach(async () => {
  // `settled` waits on `setImmediate` and would hang if that were faked; here it is mainly the
  // date that has to stand still.
  jest.useFakeTimers({ now: NOW, doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
  createTestStore();
  // The mock's map is not part of the store, so a new store alone would leave the notifications of
  // the last test.
  reminders.cancelAll();
  await settled();
  for (const id of [OTHER, EVENT]) {
    const database = await DatabaseManager.getInstanceByEventId(id);
    database.write(() => database.removeAll());
  }
  await DatabaseManager.setEventId(EVENT);
});
afterEach(() => jest.useRealTimers());

/**
 * Lagos is one hour ahead of UTC all year: noon there is 11:00 UTC, and the reminder rings at
 * 10:50.
 */
const LAGOS = { timezone: 'Africa/Lagos' };
const PARIS = { timezone: 'Europe/Paris' };

// Each start becomes an instant, less ten minutes. In Paris 10:00 is 09:00 UTC on the 27th but
// 08:00 on the 28th. New York's 04:10 is 08:10 UTC, so it rings at this very minute, the latest
// start still allowed. Minus 330 minutes adds five and a half hours, an unknown zone gives way to
// the offset, and a meeting's start may also be seconds since 1970.
test.each([
  // The clocks of Paris change in the night before.
  [PARIS, false, 'Timeslot', '2027-03-28T10:00:00.000Z', '2027-03-28T07:50'],
  [PARIS, false, 'Timeslot', '2027-03-27T10:00:00.000Z', '2027-03-27T08:50'],
  [PARIS, true, 'Timeslot', '2027-03-28T10:00:00.000Z', '2027-03-28T09:50'],
  [PARIS, false, 'Appointment', '2027-03-28T10:00:00.000Z', '2027-03-28T09:50'],
  [PARIS, true, 'Appointment', String(Date.UTC(2027, 2, 28, 10) / 1000), '2027-03-28T09:50'],
  [
    { timezone: 'America/New_York' },
    false,
    'Timeslot',
    '2027-03-27T04:10:00.000Z',
    '2027-03-27T08:00',
  ],
  [{ offsetTimezone: -330 }, false, 'Timeslot', '2027-03-27T10:00:00.000Z', '2027-03-27T15:20'],
  [
    { timezone: 'Mars/Base', offsetTimezone: 60 },
    false,
    'Timeslot',
    '2027-03-27T10:00:00.000Z',
    '2027-03-27T08:50',
  ],
  [{}, false, 'Timeslot', '2027-03-27T10:00:00.000Z', '2027-03-27T09:50'],
])('%j, instants %s: a %s at %s rings at %s', async (zone, isStudio, kind, start, rings) => {
  openEvent(zone, isStudio);
  void store.dispatch(addReminder({ ...at(start), kind }));
  expect(await waiting()).toEqual([`${rings} "Tides" is about to begin!`]);
});

test('what a session tells takes no room with its reminder', async () => {
  openEvent(LAGOS);
  // `remindedSession` has to drop this text, or each notification and each record in the store
  // would carry 100 kB.
  const info = `<img src="data:image/png;base64,${'A'.repeat(100_000)}">`;
  void store.dispatch(addReminder({ ...at('2027-03-27T12:00:00.000Z'), info }));
  await settled();
  const kept = [[...scheduled.values()], store.getState().notification.reminders];
  expect(kept.map(({ length }) => length)).toEqual([1, 1]);
  expect(JSON.stringify(kept).length).toBeLessThan(2000);
});

test('only what is ten minutes away rings, and once', async () => {
  openEvent(LAGOS);
  // In Lagos this is 9 minutes and 59 seconds away, one second too few. The next one has no start
  // at all, and the comparison in `isAhead` fails for it, too.
  void store.dispatch(addReminder(at('2027-03-27T09:09:59.000Z')));
  void store.dispatch(addReminder({ ...session }));
  expect(await waiting()).toEqual([]);
  // Exactly ten minutes away is enough. The second `a` finds a record of its id in the store and
  // adds nothing.
  for (const id of ['a', 'b', 'a'])
    void store.dispatch(addReminder({ ...at('2027-03-27T09:10:00.000Z'), id }));
  expect(await waiting()).toHaveLength(2);
});

/**
 * Writes an event's zone settings, a session type whose evaluation form asks for a reminder, and a
 * session of that type. Without the type `wantsEvaluation` answers false and only the start rings.
 */
async function fill(eventId: string, start: string, settings = {}) {
  const database = await DatabaseManager.getInstanceByEventId(eventId);
  database.write(() => {
    const value = JSON.stringify({ [eventId]: { argument: { all: settings } } });
    database.create('Configuration', { id: 'zone', name: 'zone', event: eventId, value });
    const query = { typeId: 'form', setReminder: true };
    const sections = [{ id: 'form', kind: 'evaluations', query }];
    const names = { singular: 'Talk', plural: 'Talks' };
    database.create('Type', { id: 'talk', event: eventId, ...names, sections });
    // Replaces the first `:00:` only, so 12:00 ends at 12:30. The start has to be on the full
    // hour.
    const end = start.replace(':00:', ':30:');
    database.create('Timeslot', { ...session, event: eventId, type: 'talk', start, end });
  });
  return database;
}

/**
 * `session` has no times of its own; those expected below are of the Timeslot that `fill` wrote.
 */
const toggle = () => store.dispatch(toggleFavoriteItem({ item: session }));

// The three cases lose both halves, the notifications, or the records. In the last one the
// notifications without a record must go as well, or each would ring twice.
test.each([
  ['nothing of them', () => store.dispatch(removeAllReminders())],
  ['only their records', () => reminders.cancelAll()],
  [
    'them without a record',
    () =>
      store
        .getState()
        .notification.reminders.forEach(({ id }) => store.dispatch(reminderRemoved({ id }))),
  ],
])('a killed app had kept %s: opening the event mends it', async (_, lose) => {
  openEvent(LAGOS);
  await fill(EVENT, '2027-03-27T12:00:00.000Z');
  await toggle();
  await settled();
  const before = await waiting();
  lose();
  await store.dispatch(addMissingReminders());
  await settled();
  expect(await waiting()).toEqual(before);
  expect(store.getState().notification.reminders).toHaveLength(2);
});

test('a corrected time zone moves all reminders of its event', async () => {
  openEvent(LAGOS);
  await fill(EVENT, '2027-03-27T12:00:00.000Z');
  await toggle();
  await settled();
  // Noon in Tokyo is 03:00 UTC, and even the evaluation at 03:40 lies before the present 08:00.
  openEvent({ timezone: 'Asia/Tokyo' });
  await store.dispatch(addMissingReminders());
  // At noon in Tokyo the session has long begun.
  expect(await waiting()).toEqual([]);
  // Abidjan keeps UTC: the start at 12:00 rings at 11:50, the end at 12:30 at 12:40.
  openEvent({ timezone: 'Africa/Abidjan' });
  await store.dispatch(addMissingReminders());
  await settled();
  expect(await waiting()).toEqual([
    '2027-03-27T11:50 "Tides" is about to begin!',
    '2027-03-27T12:40 Don\'t forget to evaluate "Tides"',
  ]);
});

test('a meeting that was called off rings no more when its event opens', async () => {
  openEvent(LAGOS);
  const start = '2027-03-27T12:00:00.000Z';
  const database = await fill(EVENT, start);
  const meeting = { id: 'm1', title: 'Lunch', event: EVENT, start, deleted: true };
  database.write(() => database.create('Appointment', meeting));
  await store.dispatch(addMissingReminders());
  // The session from `fill` was not saved as a favourite, so it adds nothing to the list either.
  expect(await waiting()).toEqual([]);
});

test('a session rings as long as it is saved, and once more for its evaluation', async () => {
  openEvent(LAGOS);
  await fill(EVENT, '2027-03-27T12:00:00.000Z');
  await toggle();
  await settled();
  expect(await waiting()).toEqual([
    '2027-03-27T10:50 "Tides" is about to begin!',
    '2027-03-27T11:40 Don\'t forget to evaluate "Tides"',
  ]);
  await toggle();
  expect(await waiting()).toEqual([]);

  // The mark outlasts this test: a later one counts on it for three reminders instead of four, and
  // another clears it with `forgetEvaluated`.
  await rememberEvaluated(session.id);
  await toggle();
  await settled();
  expect(await waiting()).toHaveLength(1);
});

test('who sets the first reminder hears that it may be late, once', async () => {
  const { setAccess } = Notifications as unknown as { setAccess(access: object): void };
  setAccess({ mayShow: true, mayAlarm: false });
  openEvent(LAGOS);
  await fill(EVENT, '2027-03-27T12:00:00.000Z');
  const isAsked = async () => {
    // The calls save, give up and save the session again, so the third sets a reminder anew and
    // still must not ask.
    await toggle();
    await settled();
    const alert = dialogQueue.first();
    // Left in the queue, the first alert would be found again by the next call.
    if (alert) dialogQueue.remove(alert.id);
    return alert && 'title' in alert ? alert.title : undefined;
  };
  expect([await isAsked(), await isAsked(), await isAsked()]).toEqual([
    'Reminders on time',
    undefined,
    undefined,
  ]);
  // The mock keeps its access beyond this test, and the later ones would be asked, too.
  setAccess({ mayShow: true, mayAlarm: true });
});

test('an update moves the reminders, also of an event that is not open', async () => {
  openEvent(LAGOS);
  void store.dispatch(addReminder(at('2027-03-27T12:00:00.000Z')));
  const elsewhere = { ...at('2027-03-27T12:00:00.000Z'), id: 's2', event: OTHER };
  // An offset of minus 60 puts noon at 13:00 UTC. The open event's 14:00 in Lagos is the same
  // instant, so both ring at 12:50; with the wrong clock the second would ring at 10:50.
  await fill(OTHER, elsewhere.start!, { offsetTimezone: -60 });
  for (const data of [at('2027-03-27T14:00:00.000Z'), elsewhere])
    store.dispatch(addReminderToUpdate({ data }));
  await store.dispatch(updateReminders());
  expect((await waiting()).map((text) => text.slice(11, 16))).toEqual(['12:50', '12:50']);
  expect(store.getState().notification.remindersToUpdate).toEqual([]);

  store.dispatch(removeReminders(OTHER));
  expect(store.getState().notification.reminders.map(({ eventId }) => eventId)).toEqual([EVENT]);
  store.dispatch(removeAllReminders());
  expect([await waiting(), store.getState().notification.reminders]).toEqual([[], []]);
});

test('what an update cancels or moves to the next minutes rings no more', async () => {
  openEvent(LAGOS);
  const database = await fill(EVENT, '2027-03-27T12:00:00.000Z');
  const times = at('2027-03-27T12:00:00.000Z', '2027-03-27T12:30:00.000Z');
  const moved = { ...times, id: 's2', name: 'Dunes', type: 'talk' };
  // `wantsEvaluation` looks the session up by id, so the second one needs a Timeslot with a type
  // of its own.
  database.write(() => database.create('Timeslot', { ...moved, event: EVENT }));
  await toggle();
  await store.dispatch(toggleFavoriteItem({ item: moved }));
  await settled();
  // The other one was evaluated above.
  expect(await waiting()).toHaveLength(3);

  // At five past nine in Lagos, in five minutes.
  const soon = { start: '2027-03-27T09:05:00.000Z', end: '2027-03-27T10:00:00.000Z' };
  const changes = [
    { _id: session.id, op: 'remove' as const, objectClass: 'Timeslot', data: {} },
    { _id: 's2', op: 'update' as const, objectClass: 'Timeslot', data: { ...moved, ...soon } },
  ];
  await importText(database, textOf(changes), { isWhole: false });
  await store.dispatch(updateReminders());
  // The end, 10:00 in Lagos, is 09:00 UTC, and ten minutes later the evaluation rings. It is kept
  // because `takeBack` found one among the old reminders.
  expect(await waiting()).toEqual(['2027-03-27T09:10 Don\'t forget to evaluate "Dunes"']);
  expect(store.getState().notification.reminders).toHaveLength(1);
});

test('who has evaluated a session while it runs is not asked to', async () => {
  openEvent(LAGOS);
  await fill(EVENT, '2027-03-27T12:00:00.000Z');
  await forgetEvaluated();
  await toggle();
  await settled();
  expect(await waiting()).toHaveLength(2);
  jest.setSystemTime(Date.parse('2027-03-27T11:20:00.000Z'));
  // With a type the notification is cancelled although the session runs; without one only its
  // record would go. The start's reminder is still in the map because the mock rings nothing as
  // time moves on.
  store.dispatch(removeReminder({ id: session.id }, REMINDERS.EVALUATION));
  expect(await waiting()).toEqual([expect.stringContaining('about to begin')]);
});

test('who gives up a session that has begun may evaluate it all the same', async () => {
  openEvent(LAGOS);
  const item = at('2027-03-27T12:00:00.000Z');
  void store.dispatch(addReminder(item));
  await settled();
  // Five minutes before the start `isAhead` is false, so the record goes and the notification
  // stays. With no type in the database, the one left is that of the start.
  jest.setSystemTime(Date.parse('2027-03-27T10:55:00.000Z'));
  store.dispatch(removeReminder(item));
  expect([(await waiting()).length, store.getState().notification.reminders]).toEqual([1, []]);
});
