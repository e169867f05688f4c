/*
 * Runs the answering hook against a demo server with a test store, once together with the hook
 * that loads the details and once alone. The first test holds the details back until an answer has
 * been given, then checks that both end up on screen. The second has the backend turn an answer
 * down in two ways, which must end in different things shown and told.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import { dialogQueue } from '../../platform/dialogs/dialogQueue';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import type { AppointmentDetails } from './appointmentDetails';
import { useAnswer } from './useAnswer';
import { useAppointment } from './useAppointment';

runDemoServer();

/**
 * Start and end are in seconds: 1804251600 less 1804248000 is 3600, a meeting of one hour.
 */
const invitation = {
  ...{ id: 7, reference: 'ap-7', UserId: 4712, buddyId: 4711, ownerId: 'event', name: 'Walk' },
  ...{ start: 1804248000, end: 1804251600 },
};

async function prepare() {
  const store = createTestStore();
  await signIn();
  return ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
}

test('details that come after the answer leave it as it is', async () => {
  const wrapper = await prepare();
  await demo.has({ meetings: [invitation] });
  // The wait of 1.5 seconds keeps the details under way while the answer is given.
  await demo.misbehave({ path: '/appointments/7', delay: 1500, times: 1 });
  const use = () => {
    const { appointment, setAppointment } = useAppointment({ appointment: { pravikId: 7 } });
    return { appointment, answer: useAnswer(appointment, setAppointment) };
  };
  const { result } = await renderHook(use, { wrapper });
  await act(() => result.current.answer(2));
  // Without this check the details could have come before the answer, and the test would prove
  // nothing about late ones.
  expect(result.current.appointment.participants).toBeUndefined();
  // As it was when the details were asked for.
  await demo.has({ meetings: [invitation] });
  await waitFor(() => expect(result.current.appointment.participants).toBeDefined(), {
    timeout: 5000,
  });
  expect(result.current.appointment.status).toBe(2);
});

test('an answer that comes too late shows the meeting as called off; a refusal is told', async () => {
  const wrapper = await prepare();
  // Takes the place of the component's state: each change is applied to what the one before it
  // left.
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
  // Taken away so that the last check sees just what the second answer brings up.
  dialogQueue.remove(dialogQueue.first()!.id);

  await demo.has({ meetings: [{ ...invitation, deleted: true }] });
  await result.current(1);
  expect(shown).toMatchObject({ status: 0, isCalledOff: true });
  expect(dialogQueue.first()).toBeUndefined();
});
