/*
 * Runs `useRetry` under fake timers and counts its loads in a stretch of seconds, once for a load
 * that rejects and once for one that clears its failure for a moment.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useState, type ReactNode } from 'react';
import { Provider } from 'react-redux';

import { createTestStore } from '../../root/testing/createTestStore';
import { setNetworkInfo } from '../requests/networkState';
import { useRetry } from './useRetry';

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(Math, 'random').mockReturnValue(0);
});
afterEach(() => jest.useRealTimers());

let tries = 0;
const countIn = async (seconds: number) => {
  const before = tries;
  // Steps of one second, each in its own `act`: the timer for the next try is set by an effect, so
  // React has to render in between.
  for (let passed = 0; passed < seconds; passed++)
    await act(() => jest.advanceTimersByTimeAsync(1000));
  return tries - before;
};

function begin() {
  const store = createTestStore();
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{children}</Provider>
  );
  return { store, wrapper };
}

test('what keeps failing is asked for less and less often, until something changes', async () => {
  const { store, wrapper } = begin();
  const load = async () => {
    tries += 1;
    throw new Error('Still down');
  };
  const use = (hasFailed: boolean) => useRetry(hasFailed, load);
  const { rerender } = await renderHook(use, { wrapper, initialProps: true });
  expect(await countIn(11)).toBe(2);
  // Nominal delays go 5, 5, 10, 20, 40 and then 60 s, about eleven tries here; at a steady 5 s it
  // would be 120.
  expect(await countIn(600)).toBeLessThan(15);

  for (const isConnected of [false, true])
    await act(async () => void store.dispatch(setNetworkInfo({ type: 'WIFI', isConnected })));
  // Coming back counts as a first try: one after 0.5 s, the next 5 s later.
  expect(await countIn(7)).toBe(2);

  await countIn(100);
  await rerender(false);
  // Just past the 60 s without failure that set the count back to 0.
  await countIn(61);
  await rerender(true);
  expect(await countIn(11)).toBe(2);
});

test('so is what begins anew each time, and fails a moment later', async () => {
  const { wrapper } = begin();
  const usePage = () => {
    const [hasFailed, setHasFailed] = useState(true);
    useRetry(hasFailed, () => {
      tries += 1;
      setHasFailed(false);
      setTimeout(() => setHasFailed(true), 500);
    });
  };
  await renderHook(usePage, { wrapper });
  expect(await countIn(600)).toBeLessThan(15);
});
