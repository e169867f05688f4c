/*
 * Checks with fake timers that a redraw neither restarts the interval nor leaves it calling the
 * old callback.
 */
import { act, render } from '@testing-library/react-native';

import { useInterval } from './useInterval';

const beats: string[] = [];

function Clock({ name }: { name: string }) {
  useInterval(() => beats.push(name), 300_000);
  return null;
}

test('an interval keeps its beat however often its screen is drawn anew', async () => {
  jest.useFakeTimers();
  const { rerender } = await render(<Clock name="first" />);
  await act(() => jest.advanceTimersByTimeAsync(299_000));
  await rerender(<Clock name="second" />);
  // 299 s and 601 s make 900 s, so three beats. Had the redraw restarted the timer, only two would
  // fit.
  await act(() => jest.advanceTimersByTimeAsync(601_000));
  expect(beats).toEqual(['second', 'second', 'second']);
  jest.useRealTimers();
});
