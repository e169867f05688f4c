/*
 * Follows `leaveForms` through its outcomes by counting calls of `leave`: it goes on at once when
 * nothing would be lost, and otherwise only after the question's first button.
 */
import { renderHook } from '@testing-library/react-native';

import { dialogQueue } from '../platform/dialogs/dialogQueue';
import { useKeepTyped } from './keepTyped';
import { leaveForms, useTypedForm } from './typedForms';

test('who has changed a form is asked before a banner closes it', async () => {
  const leave = jest.fn();
  const form = await renderHook(
    ({ hasChanges }: { hasChanges: boolean }) => useTypedForm(hasChanges),
    {
      initialProps: { hasChanges: false },
    },
  );
  await leaveForms(leave);
  expect(leave).toHaveBeenCalledTimes(1);

  await form.rerender({ hasChanges: true });
  // A stack that opens over it closes nothing.
  await leaveForms(leave, 'PersonalScreenStack');
  // No stack of that name is open, so `leaveForms` goes on before it looks at any form.
  expect(leave).toHaveBeenCalledTimes(2);
  await leaveForms(leave);
  expect(leave).toHaveBeenCalledTimes(2);
  const question = dialogQueue.first();
  if (question?.kind !== 'alert') throw new Error('Nobody was asked.');
  question.buttons[0].onPress?.();
  expect(leave).toHaveBeenCalledTimes(3);
  // Calling `onPress` directly leaves the question in the queue, where the next `first()` would
  // find it.
  dialogQueue.remove(question.id);

  await form.rerender({ hasChanges: false });
  // The form is unchanged by now: only the failed keeping makes `leaveForms` ask.
  const editor = await renderHook(() => useKeepTyped(() => Promise.reject(new Error('Full'))));
  await leaveForms(leave);
  expect(leave).toHaveBeenCalledTimes(3);
  dialogQueue.remove(dialogQueue.first()!.id);
  await editor.unmount();

  await form.unmount();
  await leaveForms(leave);
  expect(leave).toHaveBeenCalledTimes(4);
});
