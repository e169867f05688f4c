/*
 * Plays a virtual session of one hour minute by minute and checks when its achievement is
 * reported. The hook's one-minute timer is caught rather than run, so the test calls its ticks by
 * hand. Sign-in and the gamification setting are loaded first, because the hook starts no timer
 * without them.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import { store } from '../../app/store';
import { setEventInfo } from '../../content/eventConfigurationState';
import { loadIsGamificationEnabled } from '../../gamification/gamificationActions';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { loadSocietyData } from '../../society/societyActions';
import { useExpertAchievementTimeTracking } from './useExpertAchievementTimeTracking';

runDemoServer();
afterEach(() => jest.restoreAllMocks());

const reports = async () =>
  (await demo.requests())
    .filter(({ path }) => path.startsWith('/api/entities/achievementUser'))
    .map(({ body }) => body);

test('who sees 54 minutes of an hour is told of once', async () => {
  const testStore = createTestStore();
  store.dispatch(setEventInfo({ id: '6a11c0a57e00000000000002', name: 'Wetlands' }));
  await signIn();
  await store.dispatch(loadSocietyData());
  await store.dispatch(loadIsGamificationEnabled());

  const minutes: (() => void)[] = [];
  const every = global.setInterval;
  // Catches one-minute timers alone; other lengths get a real timer, so that code waiting on those
  // goes on working.
  jest.spyOn(global, 'setInterval').mockImplementation(((tick: () => void, length: number) => {
    if (length !== 60_000) return every(tick, length);
    minutes.push(tick);
  }) as typeof every);
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={testStore}>{children}</Provider>
  );
  // Sixty minutes, of which nine tenths are 54.
  const session = { id: 'session', start: '2027-03-04T09:00:00', end: '2027-03-04T10:00:00' };
  const { rerender } = await renderHook(useExpertAchievementTimeTracking, {
    initialProps: session,
    wrapper,
  });
  // Ticks the timer that was started last. Had the hook begun anew, this would be the new one,
  // with its count at zero.
  const pass = (count: number) =>
    act(async () => Array.from({ length: count }).forEach(() => minutes.at(-1)!()));
  await pass(30);
  // A new object with the same values must not restart the count. After it 30 + 23 = 53 minutes
  // have passed, one short of the report; a restarted count would stand at 24 after the last tick.
  await rerender({ ...session });
  await pass(23);
  expect(await reports()).toEqual([]);
  await pass(1);
  const report = expect.objectContaining({ type: 'complete-virtual-session', itemId: 'session' });
  await waitFor(async () => expect(await reports()).toEqual([report]));
});
