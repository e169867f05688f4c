/*
 * Tests that seats and tokens go back to the platform although the connection breaks, the member
 * is signed out or the token comes late. They run against the demo server, whose request log shows
 * which removals were sent and how they ended. `giveBack` starts the first attempt itself, and
 * each `giveAllBack` then waits for a running attempt or starts the next one.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import type { AppStore } from '../../app/store';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { virtualApi } from '../virtualApi';
import { giveAllBack, giveBack } from './giveBack';
import { useRoomToken } from './useRoomToken';

runDemoServer();

let store: AppStore;
const wrapper = ({ children }: { children: ReactNode }) => (
  <Provider store={store}>{children}</Provider>
);

beforeEach(async () => {
  store = createTestStore();
  await signIn();
});

/**
 * The status of each DELETE request in the log.
 */
const removals = async () =>
  (await demo.requests()).filter(({ method }) => method === 'DELETE').map(({ status }) => status);

test('a seat whose removal was lost is free before the next entry, and asked for no more', async () => {
  const { table: sessionId = '' } = await demo.rooms();
  const seat = { sessionId, role: 'roundTableParticipant', userId: 4711 };
  const taken = await virtualApi.registerVirtualEventUser(seat);
  const remove = () => virtualApi.removeVirtualEventUser(taken);
  const isTaken = async () =>
    (await virtualApi.getVirtualEventSession(sessionId)).VirtualEventUsers!.some(
      ({ UserId }) => UserId === 4711,
    );
  // Cuts the connection for the first removal alone, so the second attempt gets through.
  await demo.misbehave({
    path: 'virtualEventUser',
    how: 'cutConnection',
    method: 'DELETE',
    times: 1,
  });
  giveBack(remove);
  // Joins the attempt that `giveBack` has just started rather than sending a second removal. That
  // attempt is the one cut off, so the seat is still taken afterwards.
  await giveAllBack();
  expect(await isTaken()).toBe(true);
  await giveAllBack();
  expect(await isTaken()).toBe(false);
  // Twice is once too often, which the platform says with an error.
  giveBack(remove);
  await giveAllBack();
  await giveAllBack();
  // The 404 is a refusal, after which the removal is no longer held. Had the last call sent it
  // once more, the end of the list would be two times 404.
  expect((await removals()).slice(-2)).toEqual([200, 404]);
});

test('a member who was signed out at a table finds the seat free after the next sign-in', async () => {
  const { table: sessionId = '' } = await demo.rooms();
  const seat = { sessionId, role: 'roundTableParticipant', userId: 4711 };
  const taken = await virtualApi.registerVirtualEventUser(seat);
  // Stands for the sign-out: the state has no member from here on.
  createTestStore();
  // The owner is named, since the default would be read from a state without a member. The attempt
  // sends nothing now but keeps the removal for member 4711.
  giveBack(() => virtualApi.removeVirtualEventUser(taken), 4711);
  await giveAllBack();
  await signIn();
  await giveAllBack();
  // A single removal in the log shows that none was sent while signed out.
  expect(await removals()).toEqual([200]);
});

test('a token that comes after the room was closed goes back', async () => {
  const { stage: sessionId = '' } = await demo.rooms();
  await demo.misbehave({ path: 'virtualEventToken', method: 'POST', delay: 200, times: 1 });
  const late = await renderHook(() => useRoomToken({ sessionId }), { wrapper });
  // The token is held up for 200 ms, so the hook is gone when it arrives and has to return it from
  // the answer itself.
  await late.unmount();
  await waitFor(async () => expect(await removals()).toEqual([200]));

  const { result, unmount } = await renderHook(() => useRoomToken({ sessionId }), { wrapper });
  await waitFor(() => expect(result.current.token).toBeDefined());
  // This time the token is there already, and the hook's cleanup returns it.
  await unmount();
  await waitFor(async () => expect(await removals()).toEqual([200, 200]));
});
