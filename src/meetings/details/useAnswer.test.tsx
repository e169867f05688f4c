import { demo, runDemoServer } from '../../app/testing/demoServer';

import { renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import { dialogQueue } from '../../platform/dialogs/dialogQueue';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import type { AppointmentDetails } from './appointmentDetails';
import { useAnswer } from './useAnswer';

runDemoServer();

const invitation = {
  ...{ id: 7, reference: 'ap-7', UserId: 4712, buddyId: 4711, ownerId: 'event', name: 'Walk' },
  ...{ start: 1804248000, end: 1804251600 },
};

test('an answer that comes too late shows the meeting as called off; a refusal is told', async () => {
  const store = createTestStore();
  await signIn();
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{children}</Provider>
  );
  let shown: AppointmentDetails = { pravikId: 7, status: 0 };
  const { result } = await renderHook(
    () => useAnswer({ pravikId: 7, status: 0 }, (change) => (shown = change(shown))),
    { wrapper },
  );
  await demo.has({ meetings: [invitation] });
  await demo.misbehave({ path: '/accept', how: 'status', times: 1 });
  await result.current(1);
  expect(shown).toMatchObject({ status: 0, isCalledOff: false });
  await waitFor(() => expect(dialogQueue.first()).toBeDefined());
  dialogQueue.remove(dialogQueue.first()!.id);

  await demo.has({ meetings: [{ ...invitation, deleted: true }] });
  await result.current(1);
  expect(shown).toMatchObject({ status: 0, isCalledOff: true });
  expect(dialogQueue.first()).toBeUndefined();
});
