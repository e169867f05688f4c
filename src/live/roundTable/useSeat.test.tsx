/*
 * Runs the seat code against a demo server and checks that no seat outlives its visit and that a
 * freed one is replaced. `sitDown` mounts the hook with a store, a signed-in member and an event
 * emitter as the socket. The tests then delay or lose the answer to a registration, or empty the
 * table, and ask the server who sits there. Giving back goes on after the hook is gone, so they
 * also wait for `giveAllBack`.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { act, renderHook, waitFor } from '@testing-library/react-native';
import { EventEmitter } from 'node:events';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import { SocketContext, type LiveSocket } from '../../app/requests/SocketProvider';
import { storeData } from '../../app/storage/storage';
import { ROUND_TABLE_SEAT } from '../../app/storage/storageKeys';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { giveAllBack } from '../video/giveBack';
import { getVirtualEventSession } from '../virtualActions';
import { virtualApi } from '../virtualApi';
import { getVirtualSessionById } from '../virtualState';
import type { VirtualEventUser } from '../virtualTypes';
import { leaveSeatOfLastRun } from './takeSeat';
import { useSeat } from './useSeat';

runDemoServer();

/**
 * The user id by which the tests look for the signed-in member at the table.
 */
const INES = 4711;

async function sitDown() {
  const { table = '' } = await demo.rooms();
  const store = createTestStore();
  await signIn();
  const socket = new EventEmitter() as unknown as LiveSocket;
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>
      <SocketContext value={{ socket }}>{children}</SocketContext>
    </Provider>
  );
  // The hook starts with an empty list and gets another only through `refresh`, so a test decides
  // when it hears who is seated.
  const { result, rerender, unmount } = await renderHook(
    ({ users }: { users: VirtualEventUser[] }) => useSeat(table, users),
    { wrapper, initialProps: { users: [] } },
  );
  // Goes through the store's action and selector, so the list has the form in which the room reads
  // it.
  const load = async () => {
    await store.dispatch(getVirtualEventSession(table));
    return getVirtualSessionById(store.getState(), table)!.VirtualEventUsers!;
  };
  return {
    table,
    result,
    unmount,
    // Loads the list without a rerender, so the hook learns nothing from this check.
    isSeated: async () => (await load()).some(({ UserId }) => UserId === INES),
    /** As the screen beneath the room does. */
    refresh: async () => {
      const users = await load();
      await rerender({ users });
    },
  };
}

test('the seat of an app that was killed at the table is free before the next entry', async () => {
  const { table: sessionId = '' } = await demo.rooms();
  const store = createTestStore();
  await signIn();
  const seat = { sessionId, role: 'roundTableParticipant', userId: INES };
  // Registered without the hook and stored under the key that `takeSeat` uses, which is what a run
  // leaves behind when it ends without leaving its seat.
  await storeData(
    ROUND_TABLE_SEAT,
    JSON.stringify(await virtualApi.registerVirtualEventUser(seat)),
  );
  // The search runs once while the module is loaded, and its promise is kept. This test must
  // therefore come before those that take a seat, or the stored one would no longer be looked for.
  await store.dispatch(leaveSeatOfLastRun());
  // The search only starts the removal and doesn't wait for it.
  await giveAllBack();
  const { VirtualEventUsers } = await virtualApi.getVirtualEventSession(sessionId);
  expect(VirtualEventUsers!.some(({ UserId }) => UserId === INES)).toBe(false);
});

/**
 * `times: 1` limits the disturbance to one registration, so a later one can succeed.
 */
const register = { path: 'virtualEventUser', method: 'POST', times: 1 };

// In the first case the seat arrives after the unmount. In the second the answer never comes, and
// the seat is found by searching the session's users.
test.each([
  ['is answered late', { late: 100 }],
  ['has lost its answer', { how: 'loseAnswer' }],
])('who leaves before the registration %s keeps no seat', async (_, how) => {
  await demo.misbehave({ ...register, ...how });
  const { isSeated, unmount } = await sitDown();
  await unmount();
  // The removal starts only after the registration has settled, so `giveAllBack` straight after
  // the unmount could come too early to see it.
  await waitFor(async () => {
    const done = (await demo.requests()).some(
      ({ method, status }) => method === 'DELETE' && status === 200,
    );
    expect(done).toBe(true);
  });
  await giveAllBack();
  expect(await isSeated()).toBe(false);
});

test('a seat that the platform has freed is taken again', async () => {
  await demo.misbehave({ ...register, how: 'loseAnswer' });
  const { table, result, refresh, isSeated, unmount } = await sitDown();
  await waitFor(() => expect(result.current.seat).toBeDefined());
  const { id } = result.current.seat!;
  // This list contains the seat and marks it as seen. Without this step the empty list below
  // wouldn't count as a loss.
  await act(refresh);

  // The present state is read first so that the spreads can keep the other rooms and fields while
  // one table is emptied.
  const { virtualSessions } = (await demo.state()) as { virtualSessions: Record<string, object> };
  await demo.has({
    virtualSessions: {
      ...virtualSessions,
      [table]: { ...virtualSessions[table], VirtualEventUsers: [] },
    },
  });
  await act(refresh);
  // A greater id shows that a new registration took place and that the old seat wasn't merely
  // kept.
  await waitFor(() => expect(result.current.seat?.id).toBeGreaterThan(id));
  expect(await isSeated()).toBe(true);

  // What is not given back would be tried again for ever.
  await unmount();
  await waitFor(async () => expect(await isSeated()).toBe(false));
  await giveAllBack();
});
