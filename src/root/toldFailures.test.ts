/*
 * Runs requests that the demo server is told to fail, and checks that the member hears of the
 * failure, but only while it still concerns them. Each test builds a fresh store, connects the
 * features and signs in before it asks for the misbehaviour, so that this first sign-in is not hit
 * by it. What the member would see is read from the shared `dialogQueue`.
 */
import { demo, runDemoServer } from '../app/testing/demoServer';

import { waitFor } from '@testing-library/react-native';

import type { AppThunk } from '../app/store';
import { loggedOut, updateTerms } from '../auth/authState';
import { updateUserPolicy } from '../auth/settingsActions';
import { claimReward } from '../gamification/gamificationActions';
import { checkAttendance } from '../installing/details/installActions';
import type { KnownEvent } from '../installing/opening/eventEntry';
import { toggleQuestionLike } from '../live/questions/questionActions';
import { dialogQueue } from '../platform/dialogs/dialogQueue';
import { connectFeatures } from './connectFeatures';
import { createTestStore } from './testing/createTestStore';
import { signIn } from './testing/signIn';

runDemoServer();

/**
 * The cast lets two fields pass for a whole event: a check that reads another field finds it
 * undefined.
 */
const forAttendees = { id: '6a11c0a57e00000000000002', attendingOnly: true } as KnownEvent;

// Each row holds a name, the server path that fails and the thunk that asks for it. The thunks are
// made before there is a store, which works because they get it on dispatch.
test.each<[string, string, AppThunk<Promise<unknown>>]>([
  ['a new privacy policy', '/users/policy', updateUserPolicy(2)],
  ['an event for attendees', 'getAccountWithEmail', checkAttendance(forAttendees)],
  ['a reward', 'achievementUser', claimReward(1)],
  ['a like of a question', 'questionLikes', toggleQuestionLike('talk', 1)],
])('who asks a failing server for something hears of it: %s', async (_, path, goOn) => {
  const store = createTestStore();
  connectFeatures();
  await signIn();
  // Set in all rows, not just the one about the policy, so that the last expectation holds for
  // each of them.
  store.dispatch(updateTerms({ data: { newVersionModalVisible: true } }));
  await demo.misbehave({ path, how: 'status' });
  await store.dispatch(goOn);
  await waitFor(() => expect(dialogQueue.first()).toMatchObject({ title: 'Error' }));
  const dialog = dialogQueue.first()!;
  // The queue outlives the store: a dialog left in it would be the first one that the next row
  // finds.
  dialogQueue.remove(dialog.id);
  if (dialog.kind === 'alert') dialog.buttons[0].onPress?.();
  // The policy can be accepted again.
  expect(store.getState().auth.terms).toMatchObject({
    newVersionModalVisible: true,
    loading: false,
  });
});

test('a failure that comes after the next member has signed in says nothing to them', async () => {
  const store = createTestStore();
  connectFeatures();
  await signIn();
  await demo.misbehave({ path: 'achievementUser', how: 'status', delay: 300 });
  // Not awaited here: the delayed answer has to arrive after the sign-out and the next sign-in.
  const late = store.dispatch(claimReward(1));
  store.dispatch(loggedOut());
  await signIn(4712);
  // Without this wait the queue could be empty merely because the failure had not come yet.
  await late;
  expect(dialogQueue.first()).toBeUndefined();
});
