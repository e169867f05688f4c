/*
 * Renders the hook for a newly registered seat against the demo server, holds one update back and
 * flips the microphone meanwhile. The hook's answer and the reloaded session in the store must
 * both end at the last value.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { getVirtualEventSession, registerVirtualEventUser } from '../virtualActions';
import { getCurrentVirtualSession } from '../virtualState';
import { useToldSwitches } from './useToldSwitches';

runDemoServer();

test('the others believe the last of many presses, however slow the first one was', async () => {
  const { table: itemId = '' } = await demo.rooms();
  const store = createTestStore();
  await signIn();
  // Makes this session the current one; otherwise loadIfCurrent would return without reloading it.
  await store.dispatch(getVirtualEventSession(itemId));
  const role = 'roundTableParticipant';
  const seat = await store.dispatch(
    registerVirtualEventUser({ sessionId: itemId, role, userId: 4711 }),
  );
  // Kept outside the render callback: tellOthers is a dependency of the hook's effect, and a new
  // function on each render would start the effect again.
  const tellOthers = () => undefined;
  const { result, rerender } = await renderHook(
    ({ isMicrophoneOn }: { isMicrophoneOn: boolean }) =>
      useToldSwitches({ itemId, seatId: seat!.id, isMicrophoneOn, isVideoOn: true, tellOthers }),
    {
      initialProps: { isMicrophoneOn: false },
      wrapper: ({ children }: { children: ReactNode }) => (
        <Provider store={store}>{children}</Provider>
      ),
    },
  );
  // The camera is on, so the hook tells even with the microphone off. Once this first update is
  // through, the delay below hits the next one.
  await waitFor(() => expect(result.current).toBe(false));

  await demo.misbehave({ path: 'virtualEventUser/', method: 'PUT', delay: 1000, times: 1 });
  for (const isMicrophoneOn of [true, false, true]) await rerender({ isMicrophoneOn });
  // Each flip's cleanup clears the answer, and the delayed update still holds up the queue.
  expect(result.current).toBeUndefined();
  await waitFor(() => expect(result.current).toBe(true));
  const { VirtualEventUsers } = getCurrentVirtualSession(store.getState());
  const own = VirtualEventUsers?.find(({ id }) => id === seat!.id);
  expect(own).toMatchObject({ isMicrophoneOn: true, isVideoOn: true });
});
