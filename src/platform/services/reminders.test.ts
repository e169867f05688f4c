/*
 * Checks which reminders reach the system's scheduler, using a mocked expo-notifications that
 * exposes its scheduled map and its permission switches. A test changes reminders, permissions or
 * the clock, lets the queued work finish, then reads that map. The module under test keeps its
 * state from one test to the next, so its reminders are cancelled before each.
 */
import * as Notifications from 'expo-notifications';
import { AppState } from 'react-native';

import { reminders } from './reminders';

type Device = {
  scheduled: Map<string, { trigger: { date: string } }>;
  setAccess(access: { mayShow: boolean; mayAlarm: boolean }): void;
};
const { scheduled, setAccess } = Notifications as unknown as Device;

const NOW = Date.parse('2027-03-27T08:00:00.000Z');
const HOUR = 60 * 60_000;

/**
 * The real setImmediate runs after pending promise callbacks, so two rounds let queued updates
 * finish without moving the fake clock.
 */
const settled = () => new Promise((resolve) => setImmediate(() => setImmediate(resolve)));
const schedule = (id: string, hours: number) =>
  reminders.schedule({ id, text: id, date: new Date(NOW + hours * HOUR), data: {} });

/** As the system does when its time has come. */
function ring(until: number) {
  jest.setSystemTime(until);
  for (const [id, { trigger }] of scheduled)
    if (Date.parse(trigger.date) <= until) scheduled.delete(id);
}

async function comeToFront() {
  for (const [name, listener] of jest.mocked(AppState.addEventListener).mock.calls)
    if (name === 'change') listener('active');
  await settled();
}

beforeEach(async () => {
  jest.useFakeTimers({ now: NOW, doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
  setAccess({ mayShow: true, mayAlarm: true });
  reminders.cancelAll();
  await settled();
});
afterEach(() => jest.useRealTimers());

it('gives the system the next ones, and the others as these have rung', async () => {
  for (let hours = 100; hours > 0; hours -= 1) schedule(`at ${hours}`, hours);
  await settled();
  expect([scheduled.size, scheduled.has('at 1'), scheduled.has('at 61')]).toEqual([
    60,
    true,
    false,
  ]);

  // Half an hour comes before all the others, so "at 60" becomes the sixty-first and is taken
  // back.
  schedule('sooner', 0.5);
  await settled();
  expect([scheduled.size, scheduled.has('sooner'), scheduled.has('at 60')]).toEqual([
    60,
    true,
    false,
  ]);

  // Eleven have rung, "sooner" and "at 1" to "at 10"; "at 60" to "at 70" fill up the 49 that are
  // left.
  ring(NOW + 10 * HOUR);
  await comeToFront();
  expect([scheduled.size, scheduled.has('at 70'), scheduled.has('at 71')]).toEqual([
    60,
    true,
    false,
  ]);
});

it('rings what was saved before the user allowed it', async () => {
  setAccess({ mayShow: false, mayAlarm: true });
  schedule('kept', 1);
  schedule('given up', 2);
  reminders.cancel('given up');
  await settled();
  expect(scheduled.size).toBe(0);
  setAccess({ mayShow: true, mayAlarm: true });
  await comeToFront();
  expect([...scheduled.keys()]).toEqual(['kept']);
});

it('sets all anew once alarms are allowed: Android delays those from before', async () => {
  setAccess({ mayShow: true, mayAlarm: false });
  schedule('late', 1);
  expect(await reminders.mayBeLate()).toBe(true);
  await settled();
  // Plays the system dropping its alarms: "late" comes back only because the changed alarm access
  // empties the record of what was given.
  scheduled.clear();
  reminders.allowAlarms();
  await settled();
  expect([...scheduled.keys(), await reminders.mayBeLate()]).toEqual(['late', false]);
});
