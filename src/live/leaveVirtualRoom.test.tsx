/*
 * Tests the question asked before leaving a video room by rendering the dialog host and pressing
 * its buttons by label. The first test records events in an array to prove their order; the second
 * counts the calls of a mock that stands for going elsewhere.
 */
import { act, render, screen, userEvent, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { DialogHost } from '../components/prompts/DialogHost';
import { leaveVirtualRoomRequest, registerRoomVideo } from './leaveVirtualRoom';
import { leaveForms } from '../app/typedForms';
import { ThemeProvider } from '../components/theme/ThemeProvider';

const Themed = ({ children }: { children: ReactNode }) => (
  <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>{children}</ThemeProvider>
);

test('the camera is off before the screen behind the question opens, also when that fails', async () => {
  const happened: string[] = [];
  const ask = () => leaveVirtualRoomRequest((leaves) => happened.push(leaves ? 'left' : 'stayed'));
  const user = userEvent.setup();
  await render(<DialogHost />, { wrapper: Themed });
  // It rejects on purpose: a failing stop must not keep the member in the room.
  registerRoomVideo(async () => {
    happened.push('video off');
    throw new Error('The engine is gone.');
  });

  // The stop is taken out before it runs, so the second 'Leave room' has no video to end and
  // 'video off' is recorded once.
  for (const answer of ['Cancel', 'Leave room', 'Leave room']) {
    await act(async () => ask());
    await user.press(await screen.findByRole('button', { name: answer }));
    // The next question has the same labels, so the old dialog must be gone before a button is
    // looked for.
    await waitFor(() => expect(screen.queryByRole('button')).toBeNull());
  }
  await waitFor(() => expect(happened).toEqual(['stayed', 'video off', 'left', 'left']));
});

test('a banner or link that leads out of a room asks first', async () => {
  const leave = jest.fn();
  const forget = registerRoomVideo(async () => undefined);
  const user = userEvent.setup();
  await render(<DialogHost />, { wrapper: Themed });
  for (const [answer, times] of [
    ['Cancel', 0],
    ['Leave room', 1],
  ] as const) {
    await act(() => leaveForms(leave));
    await user.press(await screen.findByRole('button', { name: answer }));
    await waitFor(() => expect(leave).toHaveBeenCalledTimes(times));
    await waitFor(() => expect(screen.queryByRole('button')).toBeNull());
  }
  // With the room forgotten there is no question: `leave` runs at once and the count goes from 1
  // to 2.
  forget();
  await act(() => leaveForms(leave));
  expect(leave).toHaveBeenCalledTimes(2);
});
