/*
 * Runs the session and attendee actions against the demo server and reads the results from a real
 * store. The cases are mostly about order: answers that overtake each other, pages loaded twice,
 * and live messages that arrive before the answer to a load.
 */
import { demo, runDemoServer } from '../app/testing/demoServer';

import { createTestStore } from '../root/testing/createTestStore';
import { signIn } from '../root/testing/signIn';
import {
  getVirtualEventSession,
  getVirtualRoomAttendees,
  updateCurrentVirtualSession,
} from './virtualActions';
import { getCurrentVirtualSession } from './virtualState';

runDemoServer();

let store = createTestStore();
/**
 * Reads the variable at each call, because beforeEach replaces the store.
 */
const virtual = () => store.getState().virtual;

beforeEach(async () => {
  store = createTestStore();
  await signIn();
});

test('an answer that a later one has overtaken changes nothing', async () => {
  const { table = '' } = await demo.rooms();
  const load = () => store.dispatch(getVirtualEventSession(table));
  const status = () => getCurrentVirtualSession(store.getState()).status;
  // Applies to one answer only, so the load that starts second can finish first.
  await demo.misbehave({ path: table, late: 200, times: 1 });
  const early = load();
  // Gives the early request time to reach the server before the status changes there.
  await new Promise((wait) => setTimeout(wait, 100));
  await demo.changeSession(table, { status: 'paused' });
  await load();
  expect(status()).toBe('paused');
  // The early load took the lower order number, so its answer must not replace the newer status
  // although it arrives last.
  await early;
  expect(status()).toBe('paused');
});

test('attendees of a page that is loaded again stay where they are', async () => {
  const { stage: timeslotId = '' } = await demo.rooms();
  const load = (page: number, clearState = false) =>
    store.dispatch(getVirtualRoomAttendees({ timeslotId, page, limit: 12, clearState }));
  // Page 1 comes twice, yet two pages of 12 must give 24 rows, without duplicates and still in
  // order.
  for (const page of [1, 2, 1]) await load(page);
  const { rows } = virtual().virtualAttendees;
  expect(rows.map(({ userId }) => userId)).toEqual(rows.map((_, index) => 7000 + index));
  expect(rows).toHaveLength(24);
  // With clearState the earlier rows go, which leaves just the third page: 31 - 24 = 7.
  await load(3, true);
  expect(virtual().virtualAttendees).toMatchObject({ count: 31, rows: { length: 7 } });
});

test('the live channel has two ways to say the same, and sometimes says nothing', async () => {
  const { stage: id = '' } = await demo.rooms();
  await store.dispatch(getVirtualEventSession(id));
  const status = () => getCurrentVirtualSession(store.getState()).status;
  // The order matters: the last two messages carry no changes, so the status set by the second one
  // has to stay.
  const cases = [
    [{ virtualEventSession: { status: 'closed' } }, 'closed'],
    [{ newState: { virtualEventSession: { data: { status: 'broadcasting' } } } }, 'broadcasting'],
    [{ objectId: id }, 'broadcasting'],
    [null, 'broadcasting'],
  ] as const;
  for (const [message, expected] of cases) {
    store.dispatch(updateCurrentVirtualSession(message));
    expect(status()).toBe(expected);
  }
});

test('what the live channel says while a session loads is newer than the answer', async () => {
  const { stage: id = '' } = await demo.rooms();
  const loaded = store.dispatch(getVirtualEventSession(id));
  // Sent before the load is awaited. The message names no session, so it goes to currentId, which
  // the start of the load must have set by then.
  store.dispatch(updateCurrentVirtualSession({ virtualEventSession: { status: 'closed' } }));
  await loaded;
  // The status comes from the message, the reference from the answer: the two are merged.
  const expected = { status: 'closed', ExternalObject: { reference: id } };
  expect(getCurrentVirtualSession(store.getState())).toMatchObject(expected);
});
